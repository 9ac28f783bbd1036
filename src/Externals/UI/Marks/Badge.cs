using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Something new or unread, with its number or a word. It grows from the middle of its rectangle.</summary>
public sealed class Badge : Graphic
{
    private const float Height = 26;
    private static readonly TextStyle Letters = Theme.Round(15, SKColors.White);
    private string text = "";

    public string Text { get => text; set => ChangeContent(ref text, value); }

    protected override object? Likeness => text;

    protected override float Overhang => 40;

    /// <summary>Above 99 nobody counts.</summary>
    public static string Count(int number) => number > 99 ? "99+" : number.ToString();

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float width = MathF.Max(Height, Writing.WidthOf(text, Letters) + 16), x = size.Width / 2, y = size.Height / 2;
        using var pill = Shape.Round(Shape.Box(x - (width / 2), y - (Height / 2), width, Height), Height / 2);
        canvas.Drop(pill, 2, 2, Theme.Shadow.Alpha(0.35f));
        canvas.Line(pill, 4, SKColors.White);
        canvas.Fill(pill, Theme.Bloom);
        if (text == "!") PaintCall(canvas, x, y);
        else canvas.Write(text, x, y, Letters);
    }

    /// <summary>In letters this small and round, stroke and dot would run together.</summary>
    private static void PaintCall(SKCanvas canvas, float x, float y)
    {
        using var stroke = Shape.Round(Shape.Box(x - 1.8f, y - 7.5f, 3.6f, 9.5f), 1.8f);
        using var dot = Shape.Circle(x, y + 5.8f, 2);
        canvas.Fill(stroke, Letters.Color);
        canvas.Fill(dot, Letters.Color);
    }
}
