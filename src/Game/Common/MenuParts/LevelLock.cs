using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Beside a <see cref="TileButton"/>: puts its picture in the shade and names the level from which it opens. It can still be tapped.
/// </summary>
public sealed class LevelLock : Component
{
    private static readonly TextStyle Letters = Theme.Strong(Theme.SmallestLetters, SKColors.White);
    private static readonly SKColor Shade = Theme.Shadow.Tint(0.78f);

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

    private ScreenObject Mark => field ??= new("Lock")
    {
        Active = false, Place = (At.Top, 0, -44, 140, 24), Components = [new Painted { Draw = Paint, Reach = 8, TakesPointer = false }],
    };

    protected override void OnCreated() => this.Hang(Mark);

    private void Paint(SKCanvas canvas, SKSize size)
    {
        const float sign = 30, end = 12;
        string text = Translator.LocalizedToUpper(Translator.T(LocKey.REQUIRED_ROOM_LEVEL, Level));
        float room = size.Width - sign - end, width = sign + Writing.WidthOf(text, Letters, room) + end, left = (size.Width - width) / 2;
        using var pill = Shape.Round(Shape.Box(left, 0, width, size.Height), size.Height / 2);
        canvas.Drop(pill, 2, 2, Theme.Shadow.Alpha(0.35f));
        canvas.Fill(pill, Theme.Aegean.Tint(0.12f), Theme.Aegean);
        canvas.Sign(Signs.Lock, left + 17, size.Height / 2, SKColors.White, 17);
        canvas.Write(text, left + sign, size.Height / 2, Letters, SKTextAlign.Left, room);
    }
}
