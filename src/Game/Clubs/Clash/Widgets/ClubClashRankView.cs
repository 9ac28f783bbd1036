using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The medal of a club's rank in the clash, as large as fits.</summary>
public sealed class ClubClashRankView : Graphic
{
    private Thing medal = ClubClashRankImages.Get(0);

    public int Rank { get; private set; }

    protected override object? Likeness => medal;

    protected override float Overhang => 4 + (Rect.Width * 0.2f);

    public void Set(int rank)
    {
        Rank = rank;
        ChangeContent(ref medal, ClubClashRankImages.Get(rank));
    }

    protected override void Paint(SKCanvas canvas, SKSize size) =>
        medal.Paint(canvas, size.Width / 2, size.Height / 2, MathF.Min(size.Width, size.Height));
}
