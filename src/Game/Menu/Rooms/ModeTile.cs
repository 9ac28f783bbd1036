/*
 * Builds one mode tile from a picture and two lines of words. Build states the usual arrangement,
 * with the picture above the words, and the InLowMenu callbacks replace it part by part with one
 * side by side. The labels exist from construction on, so Header and Footer can be set before
 * Build runs.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>A way to play, on page 0: its picture, its name and a few words. One cell is about 228 × 184.</summary>
public sealed class ModeTile(ModePicture picture) : MenuButton(Theme.PanelRadius)
{
    private const float LowPicture = 92, LowScale = 0.48f;

    private readonly Label header = Writing.Line("", Theme.Heading, At.Center), footer = Writing.Line("", Theme.Plain(15), At.Center);

    public string Header { get => header.Text; set => header.Text = value; }

    public string Footer { get => footer.Text; set => footer.Text = value; }

    protected override SceneObject[] Build() =>
    [
        new ScreenObject("Ground") { Fill = new(0), Components = [new Panel()] },
        new ScreenObject("Picture")
        {
            Fill = new(10, 10, 10, 66), Components = [new Vignette { Draw = picture.Paint, Of = ModePicture.Needs }],
        }.InLowMenu(static picture =>
        {
            // Laid out large and then shrunk: 92 / 0.48 is about 192 wide and shows as 92, and 110
            // high shows as about 53. At 110 the picture also keeps its small layout.
            picture.Place(At.Left, 8, 0, LowPicture / LowScale, 110);
            picture.LocalScale = new(LowScale);
        }),
        Across("Header", header, fromBottom: 32, height: 28, margin: 12).InLowMenu(static words => PutBeside(words, 11)),
        Across("Footer", footer, fromBottom: 10, height: 24, margin: 12).InLowMenu(static words => PutBeside(words, -14)),
    ];

    /// <summary>In a low menu the picture stands beside the words.</summary>
    private static void PutBeside(RectTransform words, float y)
    {
        (words.AnchorMin, words.AnchorMax, words.Pivot) = (At.Left, At.Right, At.Center);
        (words.OffsetMin, words.OffsetMax) = (new(LowPicture + 18, y - 13), new(-8, y + 13));
    }
}
