using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A few words on a small slab that floats above everything: tooltips, hints. It is as large as its text, up to a width.</summary>
public sealed class Bubble : Component, ILayoutSource
{
    private const float Side = 18, Above = 12, Raggedness = 1.25f;

    private readonly Label label = new()
    {
        Style = Theme.Body with { Color = Theme.Ink },
        Alignment = At.Center,
        BestFit = true,
        SmallestSize = Theme.SmallestLetters,
    };
    private readonly ScreenObject content;

    public Bubble() => content = new ScreenObject("Text") { Fill = new(Side, Above), Components = [label] };

    public string Text { get => label.Text; set => label.Text = value; }

    public TextStyle Style { get => label.Style; init => label.Style = value; }

    public float MaxWidth { get; set; } = 320;

    /// <summary>What the words stand on.</summary>
    public Graphic Ground { get; init; } = new Panel { Radius = Theme.WellRadius };

    public Vector2 PreferredSize
    {
        get
        {
            float wanted = label.PreferredWidth, room = MaxWidth - (2 * Side);
            // Lines of about the same length, so that no word stands alone in the last one.
            if (wanted > room) wanted = MathF.Min(room, Raggedness * wanted / MathF.Ceiling(wanted / room));
            return new Vector2(wanted + (2 * Side), label.PreferredHeight + (2 * Above));
        }
    }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(Ground);
        SceneObject.AddComponent(new SizeFitter { Width = FitMode.Preferred, Height = FitMode.Preferred });
        this.Hang(content);
    }
}
