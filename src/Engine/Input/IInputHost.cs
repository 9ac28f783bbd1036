using SkiaSharp;

namespace Engine;

/// <summary>What input needs of the window it comes from. A world without a window has one that only remembers.</summary>
public interface IInputHost
{
    string ClipboardText { get; set; }

    /// <summary>
    /// Text is typed from now on, at this caret; called again when the caret moves. In window pixels, so that the
    /// lists of input methods open beside it.
    /// </summary>
    void StartTextInput(SKRect caret);

    void StopTextInput();
}

internal sealed class DetachedInputHost : IInputHost
{
    public string ClipboardText { get; set; } = "";

    public void StartTextInput(SKRect caret) { }

    public void StopTextInput() { }
}
