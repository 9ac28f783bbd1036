using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// Beside a <see cref="TileButton"/>: a small lock at its corner with the level from which it opens. The tile stays what it is, only
/// paler, and can still be tapped.
/// </summary>
public sealed class LevelLock : Component
{
    private static readonly TextStyle Letters = Theme.Round(Theme.SmallestLetters, SKColors.White);
    private static readonly SKColor Shade = Theme.Shadow.Tint(0.86f);

    public required int Level { get; init; }

    public bool IsLocked
    {
        get => Mark.Active;
        set
        {
            Mark.Active = value;
            SceneObject.GetComponentInChildren<ThingGraphic>()?.Color = value ? Shade : SKColors.White;
        }
    }

    private ScreenObject Mark => field ??= new ScreenObject("Lock")
    {
        Active = false, Place = (At.TopRight, 3, 6, 62, 28), Components = [new Painted { Draw = Paint, Reach = 8, TakesPointer = false }],
    }.InTallMenu(static (mark, tall) =>
    {
        if (!tall.HasNarrowTiles) return;
        // The thing below it is not much larger.
        mark.AnchoredPosition = new(4, 13);
        mark.LocalScale = new(0.85f);
    });

    protected override void OnCreated()
    {
        this.Hang(Mark);
        Reading.Arrange(Mark);
    }

    private void Paint(SKCanvas canvas, SKSize size)
    {
        const float sign = 26, end = 10;
        string level = $"{Level}";
        float width = sign + Writing.WidthOf(level, Letters) + end, left = Reading.IsFromRight ? 0 : size.Width - width;
        using var pill = Shape.Round(Shape.Box(left, 0, width, size.Height), size.Height / 2);
        canvas.Drop(pill, 2, 2, Theme.Shadow.Alpha(0.35f));
        canvas.Line(pill, 4, SKColors.White);
        canvas.Fill(pill, Theme.Aegean.Tint(0.12f), Theme.Aegean);
        canvas.Sign(Signs.Lock, left + 15, size.Height / 2, SKColors.White, 16);
        canvas.Write(level, left + sign, size.Height / 2, Letters, SKTextAlign.Left, size.Width);
    }
}
