using Engine;
using Externals;

namespace Game;

/// <summary>Faces roll past a window, until the opponent's comes and stays.</summary>
public sealed class AvatarStrip : Component
{
    private const float TilesPerSecond = 3, GlideSeconds = 2;

    /// <summary>The newcomer joins this far from the window, so that the glide begins about as fast as the strip rolls.</summary>
    private const int GlideTiles = 3;

    /// <summary>In tiles.</summary>
    private float position;
    private int? newcomerPlace;

    public required IReadOnlyList<PlayerPicture> Tiles { get; init; }

    /// <summary>Out of sight until the strip stops on it.</summary>
    public required PlayerPicture Newcomer { get; init; }

    /// <summary>From tile to tile.</summary>
    public required float Step { get; init; }

    public bool IsRolling => newcomerPlace is null;

    public void Roll()
    {
        Tweens.Kill(this);
        newcomerPlace = null;
    }

    public void StopOnNewcomer()
    {
        if (!IsRolling) return;
        newcomerPlace = (int)position + GlideTiles;
        Tweens.Value(position, newcomerPlace.Value, GlideSeconds, MoveTo).Ease(Ease.OutCubic).For(this)
            .OnComplete(static () => GameSounds.Named("MatchAccept").Play());
    }

    protected override void OnStarted()
    {
        var faces = AvatarFaces.All.OrderBy(static _ => SharedRandom.Value);
        foreach (var (tile, face) in Tiles.Zip(faces)) tile.Portrait = face.FaceSprite;
        MoveTo(0);
    }

    protected override void OnUpdated()
    {
        if (IsRolling) MoveTo(position + (TilesPerSecond * World.Time.Delta));
    }

    private void MoveTo(float tiles)
    {
        if ((int)tiles > (int)position) GameSounds.Named("StripStep").Play();
        position = tiles;
        foreach (var tile in Tiles) tile.Alpha = 0;
        Newcomer.Alpha = 0;
        for (int place = (int)position; place <= position + 1; place++)
        {
            var tile = place == newcomerPlace ? Newcomer : Tiles[place % Tiles.Count];
            tile.Alpha = 1;
            tile.Rect.AnchoredPosition = new(0, (place - position) * Step);
        }
    }
}
