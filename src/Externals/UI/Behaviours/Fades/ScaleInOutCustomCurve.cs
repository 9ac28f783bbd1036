using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Grows and shrinks along a curve of its own.</summary>
public sealed class ScaleInOutCustomCurve : ShowHideAnimator
{
    private float progress;

    /// <summary>The scale, from hidden (at 0) to shown (at 1).</summary>
    public Curve ScaleCurve { get; set; } = Curve.Line;

    /// <summary>Switches the object off while it is hidden.</summary>
    public bool AllowDisablingSceneObject { get; set; } = true;

    private float Progress
    {
        get => progress;
        set
        {
            progress = value;
            Rect.LocalScale = new Vector3(ScaleCurve.At(value));
        }
    }

    protected override void SetUp()
    {
        if (!DisableByDefault)
        {
            progress = 1;
            return;
        }
        Progress = 0;
        if (AllowDisablingSceneObject) SceneObject.Active = false;
    }

    protected override void Show(float duration, Action onDone) => GoTo(1, duration).OnComplete(onDone);

    protected override void Hide(float duration, Action onDone) => GoTo(0, duration).OnComplete(() =>
    {
        if (AllowDisablingSceneObject) SceneObject.Active = false;
        onDone();
    });

    private Tween GoTo(float goal, float duration) =>
        Tweens.To(this, static a => a.Progress, static (a, v) => a.Progress = v, goal, duration).Ease(Ease.Linear);
}
