using Engine;
using Externals;

namespace Game;

/// <summary>Says at the foot of the screen what a tap will do.</summary>
public sealed class BottomPrompt : Component
{
    private const float FadeSeconds = 0.35f;

    public required Label Text { get; init; }

    public required ImageFadeOutFadeIn Fade { get; init; }

    public static BottomPrompt Build()
    {
        var prompt = new BottomPrompt { Text = Writing.Line("", Theme.Round(20, SkiaSharp.SKColors.White), At.Center), Fade = new() };
        var slip = StallLook.Slip("Prompt", prompt.Text, Theme.SeaDeep).Placed(At.Center, 0, -322, 320, 42);
        slip.Active = false;
        slip.AddComponent(prompt.Fade);
        return slip.AddComponent(prompt);
    }

    /// <summary>Takes the taps of the whole screen, and the keys that press a button.</summary>
    public static Button TapArea() =>
        new ScreenObject("TapArea") { Fill = new(0), Components = [new Painted { Live = true }, new DontAddUISoundsToChildren()] }
            .AddComponent(new Button());

    public void ShowBottomText(string text)
    {
        Text.Text = text;
        Fade.Show(0, FadeSeconds);
    }

    public void HideBottomText() => Fade.Hide(FadeSeconds);
}
