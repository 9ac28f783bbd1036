/*
 * A click on the button beside it runs Show, which scales TargetImage up and puts a blocker with a
 * button of its own under the canvas. A click on that blocker runs Hide. The blocker is also the
 * state: the picture counts as enlarged while it is not null.
 */
using Engine;

namespace Externals;

/// <summary>On a button: a tap enlarges a picture, and the next tap, anywhere, puts it back.</summary>
public sealed class ImagePreviewButton : Component
{
    private const float Seconds = 0.25f;

    private SceneObject? blocker;

    public required RectTransform TargetImage { get; init; }

    public float EnlargedScale { get; init; } = 4;

    public void Show()
    {
        if (blocker is not null) return;
        var anywhere = new Button { TakesFocus = false };
        anywhere.Clicked += Hide;
        blocker = new ScreenObject("Blocker")
        {
            Fill = new(0), Components = [new Painted { Live = true }, anywhere, new PlayButtonSoundOnClick()],
        };
        blocker.Transform.SetParent(SceneObject.GetComponentInParent<ScreenCanvas>()!.Transform, keepWorldPlace: false);
        ScaleTo(EnlargedScale);
    }

    public void Hide()
    {
        if (blocker is null) return;
        blocker.Destroy();
        blocker = null;
        // Goes to 1, whatever the scale was before Show.
        ScaleTo(1);
    }

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () =>
    {
        if (blocker is null) Show();
        else Hide();
    };

    /// <summary>
    /// The blocker hangs under the canvas, so it would outlive this object.
    /// </summary>
    protected override void OnDestroyed() => blocker.OrNull()?.Destroy();

    private void ScaleTo(float scale)
    {
        Tweens.Kill(TargetImage);
        TargetImage.ScaleTo(scale, Seconds).Ease(Ease.InOutSine);
    }
}
