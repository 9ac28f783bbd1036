using Engine;

namespace Externals;

/// <summary>Held for a moment, the label on its object lights up and goes to the clipboard.</summary>
public sealed class CopyTextOnLongPress : ZuvoBehaviour, IPointerDown, IPointerUp
{
    private const float FlashTime = 0.5f;

    private Routine? pressed;

    /// <summary>In real seconds.</summary>
    public float TimeBeforeAction { get; set; } = 0.5f;

    public void OnPointerDown(PointerEvent e)
    {
        pressed?.Stop();
        pressed = RunAfterIndependent(TimeBeforeAction, Copy);
    }

    public void OnPointerUp(PointerEvent e) => pressed?.Stop();

    private void Copy()
    {
        var text = GetComponent<Label>()!;
        World.Input.Host.ClipboardText = text.Shown;
        // The ink itself changes: dyed green, dark letters would stay dark.
        Tweens.Complete(this);
        var style = text.Style;
        Tweens.Value(0f, 1f, FlashTime, share => text.Style = style with { Color = Theme.Leaf.Mix(style.Color, share) })
            .For(this).Ease(Ease.InSine).Unscaled().OnComplete(() => text.Style = style);
    }
}
