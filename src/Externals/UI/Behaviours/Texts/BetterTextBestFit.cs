using Engine;

namespace Externals;

/// <summary>
/// Writes the text beside it as large as its rectangle allows, in whole sizes, and lets its shadow grow with it. It looks
/// again when the text changes, not when the rectangle does.
/// </summary>
public sealed class BetterTextBestFit : Component
{
    private readonly TextPainter ruler = new();
    private Label text = null!;
    private string? lastText;
    private TextStyle initialStyle = TextStyle.Default;

    public int MaxSize { get; set; } = 100;

    public int MinSize { get; set; } = 10;

    protected override void OnCreated()
    {
        text = GetComponent<Label>() ?? throw new InvalidOperationException($"{Name} has no text to fit.");
        initialStyle = text.Style;
    }

    protected override void OnLateUpdated()
    {
        if (text.Text == lastText) return;
        lastText = text.Text;
        text.Style = Resized(LargestSize());
    }

    private int LargestSize()
    {
        int fits = MinSize, tooLarge = Math.Max(MinSize, MaxSize) + 1;
        while (tooLarge - fits > 1)
        {
            int size = (fits + tooLarge) / 2;
            if (Fits(size)) fits = size;
            else tooLarge = size;
        }
        return fits;
    }

    private bool Fits(int size)
    {
        ruler.Text = text.Text;
        ruler.Style = Resized(size);
        return ruler.Size.X <= Rect.Width && ruler.Size.Y <= Rect.Height;
    }

    private TextStyle Resized(int size)
    {
        float by = size / initialStyle.Size;
        var shadow = initialStyle.Shadow;
        return initialStyle with { Size = size, Shadow = shadow is null ? null : shadow with { X = shadow.X * by, Y = shadow.Y * by } };
    }
}
