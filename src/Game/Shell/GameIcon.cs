using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What stands for the game in a taskbar: a die before the sea.</summary>
public static class GameIcon
{
    private const int Size = 128;

    public static SKImage Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size));
        using var tile = Shape.Round(SKRect.Create(Size, Size).Grow(-4), Size / 4);
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Fill(tile, Theme.Sea, Theme.SeaDeep);
        Things.Die.Paint(surface.Canvas, Size / 2, Size / 2, Size * 0.82f);
        return surface.Snapshot();
    }
}
