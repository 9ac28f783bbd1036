using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A lock, and beside it a small card for each that opens it: those that the player holds are gold.</summary>
public sealed class CardLock : Graphic
{
    public const float Width = 92, Height = 28;

    private const int Cards = CollectableManager.CARDS_TO_UNLOCK;

    private int missing;
    private bool showsCards = true;

    public int Missing { get => missing; set => ChangeContent(ref missing, value); }

    /// <summary>False for an item that no card opens.</summary>
    public bool ShowsCards { get => showsCards; set => ChangeContent(ref showsCards, value); }

    protected override object? Likeness => (missing, showsCards);

    protected override float Overhang => 8;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float width = showsCards ? Width : Height;
        canvas.Save();
        canvas.Translate((size.Width - width) / 2, (size.Height - Height) / 2);
        using var pill = Shape.Round(SKRect.Create(width, Height), Height / 2);
        canvas.Drop(pill, 2, 2, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(pill, Theme.Plaster, Theme.PlasterLow);
        canvas.Sign(Signs.Lock, showsCards ? 16 : Height / 2, Height / 2, Theme.InkSoft, 17, weight: 2.8f);
        for (int i = 0; showsCards && i < Cards; i++)
        {
            using var card = Shape.Round(Shape.Box(29 + (i * 13.5f), 6.5f, 11, 15), 2.5f);
            if (i < Cards - missing) canvas.Fill(card, Theme.Lemon, Theme.LemonDeep);
            else canvas.Fill(card, Theme.Well.Shade(0.12f));
        }
        canvas.Restore();
    }
}
