namespace Game;

/// <summary>A dialog beside which the player sees the whole board, and his turn.</summary>
public interface ILeavesBoardFree;
