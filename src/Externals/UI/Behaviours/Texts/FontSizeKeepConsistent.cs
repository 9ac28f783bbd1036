using Engine;

namespace Externals;

/// <summary>Writes several texts in one size: the largest at which each of them fits into its own rectangle.</summary>
public sealed class FontSizeKeepConsistent : ZuvoBehaviour
{
    public IReadOnlyList<Label> Texts { get; init; } = [];

    /// <summary>Never smaller than this, even if a text is then cut.</summary>
    public int SmallestSize { get; init; } = 20;

    public int LargestSize { get; init; } = 200;

    /// <summary>To be called when a text or a rectangle changed.</summary>
    public void SetSizes()
    {
        if (Texts.Count == 0) return;
        foreach (var text in Texts) ResizeFont(text, LargestSize);
        float size = Math.Clamp(MathF.Floor(Texts.Min(static text => text.ShownSize)), SmallestSize, LargestSize);
        foreach (var text in Texts) ResizeFont(text, size);
    }

    /// <summary>The texts have their rectangles only after the first layout.</summary>
    protected override void OnStarted() => RunNextFrame(SetSizes);

    private static void ResizeFont(Label text, float size)
    {
        text.BestFit = true;
        text.Style = text.Style with { Size = size };
    }
}
