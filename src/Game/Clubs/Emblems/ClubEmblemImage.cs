using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A club's pennant, as large as fits.</summary>
public sealed class ClubEmblemImage : Graphic
{
    private Thing picture = ClubEmblemProvider.Default;

    public long Data { get; private set; }

    protected override object? Likeness => picture;

    protected override float Overhang => 4 + (Rect.Width * 0.2f);

    public void Set(long emblemData)
    {
        Data = emblemData;
        ChangeContent(ref picture, ClubEmblemProvider.GetMainSprite(emblemData));
    }

    public void SetRandom(string seed) => Set(ClubEmblemProvider.GetRandomData(seed));

    protected override void Paint(SKCanvas canvas, SKSize size) =>
        picture.Paint(canvas, size.Width / 2, size.Height / 2, MathF.Min(size.Width, size.Height));
}
