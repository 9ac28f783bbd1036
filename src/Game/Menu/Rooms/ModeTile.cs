using Engine;
using Externals;

namespace Game;

/// <summary>A way to play, on page 0: its picture, its name and a few words. One cell is about 228 × 184.</summary>
public sealed class ModeTile(ModePicture picture) : MenuButton(Theme.PanelRadius)
{
    private readonly Label header = Writing.Line("", Theme.Heading, At.Center), footer = Writing.Line("", Theme.Plain(15), At.Center);

    public string Header { get => header.Text; set => header.Text = value; }

    public string Footer { get => footer.Text; set => footer.Text = value; }

    protected override SceneObject[] Build() =>
    [
        new ScreenObject("Ground") { Fill = new(0), Components = [new Panel()] },
        new ScreenObject("Picture")
        {
            Fill = new(10, 10, 10, 66), Components = [new Vignette { Draw = picture.Paint, Of = ModePicture.Needs }],
        },
        Across("Header", header, fromBottom: 32, height: 28, margin: 12),
        Across("Footer", footer, fromBottom: 10, height: 24, margin: 12),
    ];
}
