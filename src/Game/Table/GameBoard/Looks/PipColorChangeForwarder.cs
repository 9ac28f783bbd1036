using SkiaSharp;

namespace Game;

/// <summary>Tells the pip counts that another board wants them in another colour.</summary>
public sealed class PipColorChangeForwarder
{
    public event Action<SKColor>? OnColorChangeRequested;

    public void Forward(SKColor color) => OnColorChangeRequested?.Invoke(color);
}
