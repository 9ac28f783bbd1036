using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A part of a dialog that pops in.</summary>
/// <param name="AffectedTransform">What grows.</param>
/// <param name="StartTime">Seconds after the dialog has come.</param>
/// <param name="PlayPopSound">Those that come together share one sound.</param>
public sealed record TransformTransitionSetup(Transform AffectedTransform, float StartTime, bool PlayPopSound = true);

/// <summary>Lets the parts of a dialog pop in one after the other, and shrink away together when it goes.</summary>
public sealed class DialogFlowAnimator : ZuvoBehaviour
{
    public DialogSimpleFade? Dialog { get; init; }

    public float FadeDuration { get; init; } = 0.25f;

    public IReadOnlyList<TransformTransitionSetup> TransformFades { get; init; } = [];

    public AudioClip? SoundFadePop { get; init; }

    public void ShowPredefined(bool instant = false) => Show(TransformFades, instant);

    public void HidePredefined(bool instant = false) => Hide(TransformFades, instant);

    public void Show(IReadOnlyList<TransformTransitionSetup> parts, bool instant = false)
    {
        foreach (var (part, startTime, _) in parts) Scale(part, from: 0, to: 1, instant)?.Ease(Ease.OutBack).Delay(startTime);
        if (SoundFadePop is not { } pop) return;
        foreach (float startTime in parts.Where(static part => part.PlayPopSound).Select(static part => part.StartTime).Distinct())
            RunAfter(startTime, () => SoundManager2D.playOneShotSound(pop));
    }

    public void Hide(IReadOnlyList<TransformTransitionSetup> parts, bool instant = false)
    {
        foreach (var (part, _, _) in parts) Scale(part, from: null, to: 0, instant)?.Ease(Ease.InBack);
    }

    protected override void OnStarted()
    {
        if (Dialog is null) return;
        Dialog.OnFadingOut += HideWithDialog;
        ShowPredefined();
    }

    protected override void OnDestroyed()
    {
        if (Dialog is not null) Dialog.OnFadingOut -= HideWithDialog;
    }

    private void HideWithDialog() => HidePredefined();

    private Tween<Vector3>? Scale(Transform part, float? from, float to, bool instant)
    {
        Tweens.Kill(part);
        if (instant || !part.SceneObject.ActiveInHierarchy)
        {
            part.LocalScale = new(to);
            return null;
        }
        if (from is { } start) part.LocalScale = new(start);
        return part.ScaleTo(to, FadeDuration);
    }
}
