using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Pops up, a little too large at first, and pops away again.</summary>
public sealed class ScaleInOut : ShowHideAnimator
{
    /// <summary>The largest scale on the way.</summary>
    public float MaxScale { get; set; } = 1.2f;

    protected override void SetUp()
    {
        if (!DisableByDefault) return;
        Rect.LocalScale = Vector3.Zero;
        SceneObject.Active = false;
    }

    protected override void Show(float duration, Action onDone)
    {
        if (IsInstant(duration, 1, onDone)) return;
        Swell(duration).Append(Rect.ScaleTo(1, duration / 2)).OnComplete(onDone);
    }

    /// <summary>Reports at its largest, not at its smallest: what follows overlaps with the shrinking.</summary>
    protected override void Hide(float duration, Action onDone)
    {
        if (IsInstant(duration, 0, onDone)) return;
        Swell(duration).Call(onDone).Append(Rect.ScaleTo(0, duration / 2));
    }

    private Sequence Swell(float duration) => Tweens.Sequence().Named(this).Append(Rect.ScaleTo(MaxScale, duration / 2));

    private bool IsInstant(float duration, float scale, Action onDone)
    {
        if (duration > 0) return false;
        Rect.LocalScale = new Vector3(scale);
        onDone();
        return true;
    }
}
