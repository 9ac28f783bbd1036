using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Tells of a level that the game has brought, once the gains have arrived.</summary>
public sealed class GameEndLevelUp : ZuvoBehaviour
{
    private const float Delay = 4, FreshSeconds = 10;

    [Inject] private readonly UserExpRepresentation userExpRepresentation = null!;

    /// <summary>Switched off at first.</summary>
    public required SceneObject Content { get; init; }

    public required LevelSeal Level { get; init; }

    protected override void OnStarted() => SceneObject.GetComponentInParent<GreatMoment>()!.Bring(Delay, () =>
    {
        if (userExpRepresentation.LastLevelUpTime is not { } reached || (TimeGetter.UtcNow - reached).TotalSeconds >= FreshSeconds) return;
        (Level.Level, Content.Active, Content.Rect.LocalScale) = (userExpRepresentation.Level, true, Vector3.Zero);
        GameSounds.Named("LevelGlint").Play();
        Content.Rect.ScaleTo(1, 0.4f).Ease(Ease.OutBack).OnComplete(static () => GameSounds.Named("LevelReached").Play());
    });
}
