using System.Numerics;
using Engine;

namespace Externals;

/// <summary>An animator that moves its object between a hidden and a shown place.</summary>
public abstract class MovingAnimator : ShowHideAnimator
{
    private Vector2 hiddenPos;

    /// <summary>From the hidden place to the shown one.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>The object was placed where it is shown, and hides at the offset from there; otherwise the other way round.</summary>
    public bool IsPlacedAsShown { get; set; }

    /// <summary>Switches the object off while it is hidden.</summary>
    public bool AllowDisablingSceneObject { get; set; } = true;

    protected Vector2 HiddenPos => hiddenPos;

    protected Vector2 ShownPos => hiddenPos + Offset;

    /// <summary>The shown place follows at the same offset.</summary>
    public void OverrideHiddenPos(Vector2 position) => hiddenPos = position;

    protected override void SetUp()
    {
        if (IsPlacedAsShown) Offset = -Offset;
        hiddenPos = IsPlacedAsShown ? Rect.AnchoredPosition - Offset : Rect.AnchoredPosition;
    }

    protected Tween MoveTo(Vector2 place, float duration, Ease ease) => Rect.AnchorTo(place, duration).Ease(ease).Named(this);

    /// <summary>The last step of hiding.</summary>
    protected void FinishHiding(Action onDone)
    {
        if (AllowDisablingSceneObject) SceneObject.Active = false;
        onDone();
    }
}
