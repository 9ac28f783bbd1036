using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>One of several that the sender of a gift picks from: a well that is ringed while it is the chosen one.</summary>
public abstract class GiftChoice : Component
{
    private readonly Painted selectionMark = new()
    {
        Draw = static (canvas, size) => Surfaces.ActiveEdge(canvas, SKRect.Create(size), Theme.WellRadius), Reach = 6, TakesPointer = false,
    };

    public Button Button { get; } = new();

    public bool Selected { get => selectionMark.SceneObject.Active; set => selectionMark.SceneObject.Active = value; }

    protected ScreenObject Tile(string name, params SceneObject[] content) => new(name)
    {
        Components =
        [
            new Well { Tone = Theme.Sea }, Button, this, new LayoutElement { PreferredWidth = 0, FlexibleWidth = 1, FlexibleHeight = 1 },
        ],
        Children = [new ScreenObject("Selected") { Active = false, Fill = new(0), Components = [selectionMark] }, .. content],
    };
}

public sealed class GiftPackagingItem(int packageType) : GiftChoice
{
    [Inject] private readonly GiftSpriteList sprites = null!;
    private readonly ThingGraphic image = new();

    public int PackageType => packageType;

    public ScreenObject Build() =>
        Tile($"Wrapping {packageType}", new ScreenObject("Picture") { Place = (At.Center, 0, 1, 58, 58), Components = [image] });

    protected override void OnCreated() => image.Thing = sprites.Get(packageType);
}

/// <summary>What a gift holds, and its price.</summary>
public sealed class GiftItem(string productId, Thing picture) : GiftChoice
{
    [Inject] private readonly IAPStore store = null!;
    private readonly Label contentText = Writing.Line("", Theme.Round(19), At.Center);

    public string ProductId => productId;

    public ScreenObject Build()
    {
        var price = Writing.Line("", Theme.Note, At.Center);
        return Tile(
            productId,
            new ScreenObject("Picture") { Place = (At.Top, 0, -10, 76, 76), Components = [new ThingGraphic { Thing = picture }] },
            new ScreenObject("Content") { Place = (At.Bottom, 0, 32, 116, 26), Components = [contentText] },
            new ScreenObject("Price")
            {
                Place = (At.Bottom, 0, 9, 116, 22), Components = [price, new PriceTag { ProductId = productId, Label = price }],
            });
    }

    /// <summary>What the server doesn't sell isn't offered.</summary>
    protected override void OnCreated()
    {
        var gift = store.GetPurchaseItemInfo(productId)?.Gift;
        SceneObject.Active = gift is not null;
        contentText.Text =
            gift is { Coins: > 0 } ? GameUtil.FormatChips(gift.Coins) : $"×{gift?.GiftboxTier2Tickets + gift?.GiftboxTier3Tickets}";
    }
}
