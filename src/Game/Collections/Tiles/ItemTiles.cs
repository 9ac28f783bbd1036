using Engine;

namespace Game;

/// <param name="IsLarge">For the hero of a dialog: a board is painted finely.</param>
/// <param name="Margin">Round the niche; the edge of a chosen item needs it.</param>
public sealed record TileStyle(bool HasName = true, bool HasNiche = true, bool IsLarge = false, float Margin = 8)
{
    public static readonly TileStyle Named = new();

    /// <summary>The niche alone, filling the tile.</summary>
    public static readonly TileStyle Bare = new(HasName: false, Margin: 0);

    public static readonly TileStyle Hero = Bare with { IsLarge = true };
}

/// <summary>
/// Builds the views of items. Each fills its parent until it is placed; with its name it should be a third higher than wide.
/// </summary>
public static class ItemTiles
{
    public static readonly Template<CollectableMenuItem> Template = new(static () => Tile());

    /// <summary>For items of any kind.</summary>
    public static ScreenObject Tile(TileStyle? style = null) => new CollectableMenuItem().Build(style ?? TileStyle.Named);

    /// <summary>For items of any kind; emotes move in it.</summary>
    public static ScreenObject Lively(TileStyle? style = null) => new EmoteCollectableMenuItem().Build(style ?? TileStyle.Named);

    public static ScreenObject Dice(TileStyle? style = null) => new DiceMenuItem().Build(style ?? TileStyle.Named);

    /// <summary>Puts a tile into a list that lays it out.</summary>
    public static T Add<T>(Transform list, ScreenObject tile) where T : CollectableMenuItem
    {
        tile.Transform.SetParent(list, keepWorldPlace: false);
        return tile.GetComponent<T>()!;
    }
}
