using Engine;
using Externals;

namespace Game;

/// <summary>A picture and a few words that lie on the chart for two seconds. Taps go through it.</summary>
public sealed class PassingNotice(float fadeSeconds) : Component
{
    private const float StaySeconds = 2, DismissSeconds = 0.2f;

    private readonly GroupAlpha group = new() { Alpha = 0, BlocksPointer = false };

    public ScreenObject Build(string words, Graphic picture, TextStyle style, float width, float height) => new("Notice")
    {
        Active = false,
        Place = (At.Center, 0, 0, width, height),
        Components = [this, group, new Panel { IsHighlighted = true }],
        Children =
        [
            new ScreenObject("Picture") { Place = (At.Left, 20, 0, height - 32, height - 32), Components = [picture] },
            new ScreenObject("Words")
            {
                Fill = new(height, 10, 20, 10),
                Components = [new Label { Text = words, Style = style, Alignment = At.Left, BestFit = true }],
            },
        ],
    };

    /// <summary>Not while it is showing: the tap that asks for it once more has dismissed it.</summary>
    /// <param name="onSeen">When it has stayed its time, and was not dismissed.</param>
    public void Show(Action? onSeen = null)
    {
        if (SceneObject.Active) return;
        SceneObject.Active = true;
        var stay = Restart().Append(group.FadeTo(1, fadeSeconds).Ease(Ease.OutSine)).Interval(StaySeconds);
        FadeOutAfter(stay.Call(() => onSeen?.Invoke()), fadeSeconds);
    }

    public void Dismiss()
    {
        if (group.Alpha > 0) FadeOutAfter(Restart(), DismissSeconds);
    }

    private Sequence Restart()
    {
        Tweens.Kill(this);
        return Tweens.Sequence().For(this);
    }

    private void FadeOutAfter(Sequence line, float seconds) =>
        line.Append(group.FadeTo(0, seconds).Ease(Ease.OutSine)).Call(() => SceneObject.Active = false);
}
