using Engine;
using SkiaSharp;

namespace Game;

/// <summary>Any item of a collection, sharp at any size and as large as fits. What takes long to paint appears when it is ready.</summary>
public sealed class ItemGraphic : GrownGraphic
{
    private Collectable? item;
    private Picture? ownIcon;

    /// <summary>Held, so that a board's picture isn't given up while it is shown.</summary>
    private IReadOnlyList<IPrepared>? needs;

    public Collectable? Item
    {
        get => item;
        set
        {
            ownIcon = value is null || ItemPainter.CanPaint(value) ? null : value.Icon;
            needs = null;
            ChangeContent(ref item, value);
            Grow();
        }
    }

    protected override IReadOnlyList<IPrepared> Materials => item is null ? [] : needs ??= ItemPainter.Needs(item, IsLarge);

    protected override object? Likeness => (item?.CollectionId, item?.Id, IsLarge, IsGrown);

    protected override float Overhang => 6;

    /// <summary>For a board that is the hero of its screen: it is painted finely, and with checkers.</summary>
    public bool IsLarge { get; init; }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (ownIcon is not null) ownIcon.Paint(canvas, SKRect.Create(size).AspectFit(new SKSize(ownIcon.Size.X, ownIcon.Size.Y)));
        else if (item is not null) ItemPainter.Paint(canvas, item, size, IsLarge);
    }
}
