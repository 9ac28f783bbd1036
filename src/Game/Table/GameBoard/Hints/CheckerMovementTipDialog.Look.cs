/*
 * Builds the tip dialog and paints its two pictures. Build stacks a heading, a text, two columns
 * and an OK button, and wraps the panel in a dialog screen. The columns, one for dragging and one
 * for tapping, come from the same method and differ in their words and in the flag given to Move.
 * Move paints a strip of five points, a target ring, a dotted way, and a checker with a pointer.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class CheckerMovementTipDialog
{
    private const float WayWidth = 312, PictureHeight = 176;

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var ok = new GlazedButton { Text = LocText.OK_BUTTON, Kind = ButtonKind.Lemon };
        ok.Clicked += dialog.UI_Quit;
        var panel = Notice.Panel(
            "CheckerMovementTip", 720,
            Notice.Room("Air", 0),
            Notice.Row(Notice.Title(LocText.DID_YOU_KNOW_TEXT)),
            Notice.Row(Notice.Text(LocText.CHECKER_MOVE_TIP)),
            Notice.Room(
                "Ways", 290,
                Way(At.TopLeft, isDragged: true, LocText.DRAG_AND_DROP_TITLE, LocText.DRAG_AND_DROP_TIP),
                Way(At.TopRight, isDragged: false, LocText.TAP_TO_MOVE_TITLE, LocText.TAP_TO_MOVE_TIP)).InReadingOrder(),
            Notice.Buttons(ok));
        // Adding this component is what records the tip as shown: its OnStarted sets the flag that
        // ShouldShow reads.
        panel.AddComponent(new CheckerMovementTipDialog());
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>
    /// The parts are placed downwards from the top: the picture takes 176, the title starts at 186
    /// after a gap of 10, and the text at 218, right below the title's 32.
    /// </summary>
    private static ScreenObject Way(System.Numerics.Vector2 side, bool isDragged, string title, string text) => new("Way")
    {
        Place = (side, 0, -8, WayWidth, 280),
        Children =
        [
            new ScreenObject("Picture") { Place = (At.Top, 0, 0, WayWidth, PictureHeight), Components = [new Move(isDragged)] },
            new ScreenObject("Title")
            {
                Place = (At.Top, 0, -186, WayWidth, 32), Components = [Writing.Line(title, Theme.Heading, At.Center)],
            },
            new ScreenObject("Text")
            {
                Place = (At.Top, 0, -218, WayWidth - 24, 68),
                Components = [new Label { Text = text, Style = Theme.Body, Alignment = At.Top, MaxLines = 3 }],
            },
        ],
    };

    /// <summary>A checker on its way along five points: carried by the pointer, or hopping by itself after a tap.</summary>
    private sealed class Move(bool isDragged) : GrownGraphic
    {
        /// <summary>
        /// With a width of 312 a point is 62.4 wide, so the first centre lies at 31.2, the last at
        /// 280.8, and checkers rest at a height of 142.
        /// </summary>
        private const float Point = WayWidth / 5, From = Point / 2, To = WayWidth - From, Rest = PictureHeight - 34;

        protected override IReadOnlyList<IPrepared> Materials { get; } = [Engine.Materials.Lemonwood];

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            PaintPoints(canvas, size);
            using (var target = Shape.Circle(To, Rest, 24)) canvas.Line(target, 4, SKColors.White);
            // The dragged way starts at the first point's resting place and ends in mid-air, near
            // the lifted checker; the tapped one arches from the first point to the last.
            using (var way = Shape.Svg(isDragged ? "M31 142 C50 80 110 56 176 62" : "M40 108 C80 24 232 24 272 108"))
            using (var dots = SKPathEffect.CreateDash([0.1f, 11], 0))
            using (var pen = ShapeLayers.Pen(5, Theme.Ink.Alpha(0.75f)))
            {
                (pen.PathEffect, pen.StrokeCap) = (dots, SKStrokeCap.Round);
                // Dashes of 0.1 with round caps come out as dots, 11.1 apart from start to start.
                canvas.DrawPath(way, pen);
            }
            canvas.Save();
            // Ripple, checker and pointer share this moved and scaled origin until Restore, so
            // their coordinates are relative to the checker's place.
            canvas.Translate(isDragged ? 204 : From + 2, isDragged ? 70 : Rest);
            canvas.Scale(0.9f);
            if (!isDragged)
            {
                using var ripple = Shape.Circle(0, 0, 32);
                canvas.Line(ripple, 5, Theme.Lemon);
            }
            CheckerPainter.Paint(canvas, CheckerSkin.Aegean, lift: isDragged ? 1 : 0);
            using var pointer = Shape.Svg("M2 -4 V30 L10 23 L16 35 L22 32 L17 21 H27 Z");
            canvas.Line(pointer, 4, Theme.Ink);
            canvas.Fill(pointer, SKColors.White);
            canvas.Restore();
        }

        private static void PaintPoints(SKCanvas canvas, SKSize size)
        {
            using var field = Shape.Round(SKRect.Create(size), Theme.WellRadius);
            using var wood = Engine.Materials.Lemonwood.Paint();
            canvas.Save();
            canvas.ClipPath(field, antialias: true);
            canvas.Fill(field, wood);
            for (int i = 0; i < 5; i++)
            {
                var tone = i % 2 == 0 ? Theme.Sea : Theme.Terracotta;
                // The half width of 28.2 leaves a gap of 6 between neighbouring points at the
                // foot.
                SKPoint tip = new(From + (i * Point), 30), foot = new(tip.X, size.Height), half = new(From - 3, 0);
                using var whole = Shape.Polygon(foot - half, tip, foot + half);
                // Covers only the right half of the point, over the full one, to give it a shaded
                // side.
                using var shaded = Shape.Polygon(foot, tip, foot + half);
                canvas.Fill(whole, tone);
                canvas.Fill(shaded, tone.Shade(0.12f));
            }
            canvas.Restore();
            canvas.Hollow(field, 3, 4, Theme.Shadow.Alpha(0.35f));
        }
    }
}
