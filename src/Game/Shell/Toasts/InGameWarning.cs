/*
 * Shows a single warning line that removes itself. Create clears the warnings still alive, makes a
 * new one from the template under Path and fills in its text, colour and optional duration.
 * OnStarted then reads those values to time the growth and the two fades, and destroys the object
 * when the sequence ends.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// One line that pops up at the top of the screen, where no dialog has its names and sums, swells a little and fades. A new one takes
/// the place of the last.
/// </summary>
public sealed class InGameWarning : ZuvoBehaviourList<InGameWarning>
{
    public const string Path = "InGameWarning";

    public static readonly SKColor ColorErrorTextDark = Theme.TerracottaDeep;

    private const float AboveDialogs = 1400, FadeIn = 0.3f, FadeOut = 0.5f;

    private readonly Label text = new() { Style = Theme.Round(24), Alignment = At.Center, MaxLines = 1 };
    private readonly GroupAlpha group = new() { Alpha = 0, BlocksPointer = false };
    private float? totalTimeOverride;

    public static void Create(string textStr, SKColor color, float? totalTimeOverride = null)
    {
        KillAll();
        // The values are set only after the object exists, yet OnStarted reads them, so this
        // relies on OnStarted running after this method has filled them in.
        var warning = Resources.Load<Template<InGameWarning>>(Path)!.Create(World.Current.Scenes!.Current!.Container.Home!.Transform);
        (warning.text.Text, warning.text.Style, warning.totalTimeOverride) = (textStr, Theme.Round(24, color), totalTimeOverride);
    }

    public static void KillAll()
    {
        // Loops over a copy, since destroying a warning may take it out of All.
        foreach (var warning in All.ToArray()) warning.SceneObject.Destroy();
    }

    public static ScreenObject Build()
    {
        var warning = new InGameWarning();
        var slip = new ScreenObject("Slip")
        {
            Place = (At.Top, 0, -7, 400, 48), Rect = { Hub = At.Top },
            Components = [new Panel { Radius = 24 }, new RowLayout { Padding = new(28, 10) }, new SizeFitter { Width = FitMode.Preferred }],
            Children = [new ScreenObject("Text") { Components = [warning.text] }],
        };
        return new ScreenObject("Warning")
        {
            Components = [new ScreenCanvas { Depth = AboveDialogs }, warning.group, warning], Children = [slip],
        };
    }

    protected override void OnStarted()
    {
        // Longer texts stay longer: up to 15 characters 1.8 s, 24 characters 1.8 + 1.2 * 0.6 =
        // 2.52 s, from 30 on 3 s.
        float seconds = totalTimeOverride ?? 1.8f + (1.2f * Math.Clamp((text.Text.Length - 15) / 15f, 0, 1));
        text.Transform.Parent!.ScaleTo(1.2f, seconds).Ease(Ease.Linear);
        // The fade out is placed to end exactly at seconds; with an override below 0.8 s it would
        // overlap the fade in.
        Tweens.Sequence().For(group)
            .Append(group.FadeTo(1, FadeIn).Ease(Ease.Linear))
            .Insert(seconds - FadeOut, group.FadeTo(0, FadeOut).Ease(Ease.Linear))
            .OnComplete(SceneObject.Destroy);
    }
}
