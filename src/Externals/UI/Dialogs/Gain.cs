using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Something that was gained: a thing, how many, and its name, in a well of its colour. About 200 × 92.</summary>
public sealed class Gain : Component
{
    private readonly Well well = new();
    private readonly ThingGraphic thing = new();
    private readonly Label
        amount = Writing.Line("", Theme.Round(26)),
        what = new()
        {
            Style = Theme.Note with { LineHeight = 0.85f },
            Alignment = At.Left,
            MaxLines = 2,
            BestFit = true,
            SmallestSize = 12,
        };
    private readonly ScreenObject content;

    public Gain() => content = new ScreenObject("Content")
    {
        Fill = new(0),
        Children =
        [
            new ScreenObject("Thing") { Place = (At.Left, 18, 0, 56, 56), Components = [thing] },
            new ScreenObject("Amount")
            {
                Rect = { AnchorMin = At.Left, AnchorMax = At.Right, AnchoredPosition = new(38, 10), SizeDelta = new(-96, 36) },
                Components = [amount],
            },
            new ScreenObject("What")
            {
                Rect = { AnchorMin = At.Left, AnchorMax = At.Right, AnchoredPosition = new(38, -20), SizeDelta = new(-96, 34) },
                Components = [what],
            },
        ],
    };

    public Thing Thing { get => thing.Thing; set => thing.Thing = value; }

    public SKColor Tone { get => well.Tone; set => well.Tone = value; }

    public string Amount { get => amount.Text; set => amount.Text = value; }

    public string What { get => what.Text; set => what.Text = value; }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(well);
        this.Hang(content);
        Reading.Arrange(content);
    }
}
