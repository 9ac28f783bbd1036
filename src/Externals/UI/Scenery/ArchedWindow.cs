/*
 * Paints a window from back to front: the wall's thickness, then shutters or the open view with
 * its plants, then the rim and the sill. Two arches do the work: the outer one clips everything up
 * to the rim, and a second, shifted right and down, clips what lies beyond the wall. Plants come
 * as a delegate such as the painters in Garden, and are called only while the window is open.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// A window in the terrace wall: a way to somewhere. The wall is thick, so its inner side shows left and above, in blue
/// shade; beyond it the sea, or closed shutters. Its rectangle ends on the sill. Drawn for 214 × 252.
/// </summary>
public sealed class ArchedWindow : GrownGraphic
{
    private const float Depth = 12, UsualWidth = 214;
    private static readonly SKColor
        RevealTop = SKColor.Parse("#9DBFCD"), RevealLow = SKColor.Parse("#D9E7EA"), SillLow = SKColor.Parse("#DCE7EA"),
        Blue = SKColor.Parse("#2463B0"), Slit = SKColor.Parse("#0A2350");

    private bool isShut;
    private Action<SKCanvas, float, float>? garden;

    /// <summary>Closed for now.</summary>
    public bool IsShut { get => isShut; set => ChangeContent(ref isShut, value); }

    /// <summary>What grows into the window; see <see cref="Externals.Garden"/>.</summary>
    public Action<SKCanvas, float, float>? Garden { get => garden; set => ChangeContent(ref garden, value); }

    /// <summary>False leaves the opening clear for a view of one's own, which lies below it.</summary>
    public bool ShowsSea { get; init; } = true;

    public SKColor ShutterColor { get; init; } = Blue;

    protected override IReadOnlyList<IPrepared> Materials => ShowsSea ? [SeaView.Picture] : [];

    /// <summary>
    /// The sill reaches 10 past either side and 14 below the rectangle, and its shadow further
    /// still.
    /// </summary>
    protected override float Overhang => 40;

    /// <summary>
    /// Holds what the painting depends on besides the size; a new property that alters the picture
    /// belongs here too. The last value turns true when the sea's picture is ready, and stays false
    /// for a window without sea.
    /// </summary>
    protected override object? Likeness => (isShut, garden, ShutterColor, ShowsSea, ShowsSea && SeaView.Picture.IsReady);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var arch = Shape.Arch(SKRect.Create(size), 4);
        canvas.Save();
        canvas.ClipPath(arch, antialias: true);
        PaintReveal(canvas, arch, size);
        // The clip must be lifted first, or the arch would cut off the sill's ends.
        canvas.Restore();
        canvas.Line(arch, 1.5f, Theme.Shadow.Alpha(0.22f), SKColors.White);
        PaintSill(canvas, size);
    }

    private void PaintReveal(SKCanvas canvas, SKPath arch, SKSize size)
    {
        canvas.Fill(arch, RevealTop, RevealLow);
        // As wide as the window but moved by 12 and 10, it runs out of the outer arch on the right
        // and below. So the reveal stays visible only left and above.
        using var beyond = Shape.Arch(Shape.Box(Depth, Depth - 2, size.Width, size.Height + 20), 4);
        canvas.Save();
        canvas.ClipPath(beyond, antialias: true);
        if (isShut)
        {
            // At a width of 214 each wing is 100 wide, from 12 to 112 and from 113 to 213, which
            // leaves a slit of 1 between them.
            PaintShutter(canvas, Shape.Box(Depth, Depth - 2, ((size.Width - Depth) / 2) - 1, size.Height));
            PaintShutter(canvas, Shape.Box(Depth + ((size.Width - Depth) / 2), Depth - 2, ((size.Width - Depth) / 2) - 1, size.Height));
        }
        else
        {
            // The reveal's colour already fills the whole arch, so a clear opening has to be
            // erased; painting nothing would leave it covered.
            if (ShowsSea) SeaView.Paint(canvas, Shape.Box(0, 0, size.Width, size.Height + 10), 0, size.Height * 0.41f);
            else canvas.DrawColor(SKColors.Transparent, SKBlendMode.Clear);
            canvas.Save();
            // Plants shrink with a narrow window but never grow: 107 gives 0.5, and 300 still
            // gives 1.
            canvas.Scale(MathF.Min(1, size.Width / UsualWidth));
            garden?.Invoke(canvas, 0, 0);
            canvas.Restore();
        }
        canvas.Restore();
        canvas.Hollow(beyond, 3, 4, Theme.Shadow.Alpha(0.5f), 3);
    }

    private void PaintShutter(SKCanvas canvas, SKRect r)
    {
        using var wing = Shape.Rectangle(r);
        canvas.Fill(wing, ShutterColor.Tint(0.12f), ShutterColor.Tint(-0.10f));
        // Slats are 9 high with gaps of 4. In a wing from 10 to 262 they begin at 22 and the last
        // at 230, which makes 17.
        for (float y = r.Top + 12; y < r.Bottom - 20; y += 13)
        {
            using var slat = Shape.Round(Shape.Box(r.Left + 14, y, r.Width - 28, 9), 3);
            canvas.Drop(slat, 3, 1.5f, Slit.Alpha(0.6f));
            canvas.Fill(slat, ShutterColor.Tint(0.34f), ShutterColor.Tint(0.08f));
        }
        canvas.Rim(wing, 2, SKColors.White.Alpha(0.35f), SKColors.White.Alpha(0.10f));
    }

    private static void PaintSill(SKCanvas canvas, SKSize size)
    {
        using var sill = Shape.Round(Shape.Box(-10, size.Height - 6, size.Width + 20, 20), 7);
        canvas.Drop(sill, 8, 6, Theme.Shadow.Alpha(0.30f));
        canvas.Fill(sill, SKColors.White, SillLow);
        canvas.Rim(sill, 1.5f, SKColors.White, Theme.Shadow.Alpha(0.12f));
    }
}
