namespace Game;

/// <summary>A dialog with somebody's own words, which may open by itself. A friend's challenge waits until the player has closed it.</summary>
public interface IBringsWords;
