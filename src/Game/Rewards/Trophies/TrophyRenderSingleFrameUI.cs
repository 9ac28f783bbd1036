using Engine;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>A trophy that stands still, for lists: all views of one trophy and size share a picture.</summary>
public sealed class TrophyRenderSingleFrameUI : Graphic
{
    /// <summary>Degrees: enough to show that it has a thickness.</summary>
    private const float Pose = 10;

    [Inject] private readonly TrophyRenderManager trophyRenderManager = null!;
    private Trophy? trophy;

    /// <summary>Lies over a trophy that is not won yet.</summary>
    public SceneObject? LockObj { get; init; }

    protected override object? Likeness => trophy;

    public void SetTrophy(string? trophyId)
    {
        ChangeContent(ref trophy, trophyRenderManager.Get(trophyId));
        if (!trophyRenderManager.IsKnown(trophyId)) SceneObject.GetComponentInParent<TrophyPreviewButton>()?.ChangeText(LocText.UNKNOWN_TROPHY);
    }

    public void ShowLock() => LockObj?.Active = true;

    protected override void Paint(SKCanvas canvas, SKSize size) => trophy?.Paint(canvas, size, Pose);
}
