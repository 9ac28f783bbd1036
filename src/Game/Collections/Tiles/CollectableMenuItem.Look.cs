using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public partial class CollectableMenuItem
{
    public const float NameHeight = 48;

    private const float LockedAlpha = 0.8f;

    private readonly ItemNiche niche = new();
    private readonly CardLock cardLock = new() { TakesPointer = false };
    private readonly GroupAlpha pictureFade = new();
    private readonly Label nameText = new()
    {
        Style = Theme.Strong(16) with { LineHeight = 0.8f }, Alignment = At.Top, MaxLines = 2, BestFit = true,
        SmallestSize = Theme.SmallestLetters,
    };
    private ItemGraphic picture = null!;
    private UIImageHighlighterV2 highlighter = null!;
    private ScreenObject picturePlace = null!, lockPlace = null!, newMark = null!;

    /// <summary>Holds the item's picture, and is as large as that may be.</summary>
    public RectTransform PicturePlace => picturePlace.Rect;

    protected ItemGraphic Picture => picture;

    internal ScreenObject Build(TileStyle style)
    {
        picture = new ItemGraphic { IsLarge = style.IsLarge, TakesPointer = false };
        highlighter = new UIImageHighlighterV2 { Image = niche, Enabled = false };
        picturePlace = new ScreenObject("Item")
        {
            Fill = new(0), Rect = { Hub = At.Center }, Components = [pictureFade],
            Children = [new ScreenObject("Picture") { Fill = new(0), Components = [picture] }],
        };
        lockPlace = new ScreenObject("Lock")
        {
            Active = false, Place = (At.Bottom, 0, -6, CardLock.Width, CardLock.Height), Components = [cardLock],
        };
        newMark = new ScreenObject("New")
        {
            Active = false, Place = (At.TopRight, -8, -8, 26, 26),
            Components = [new Badge { Text = LocText.DICE_NEW, TakesPointer = false }],
        };
        niche.Enabled = style.HasNiche;
        return new ScreenObject("Tile")
        {
            Fill = new(0), Rect = { Hub = At.Center }, Components = [this, new Painted { Live = true }, SelectableButton],
            Children =
            [
                new ScreenObject("Niche")
                {
                    Fill = new(style.Margin, style.Margin, style.Margin, style.HasName ? NameHeight : style.Margin),
                    Components = [niche, highlighter], Children = [picturePlace, lockPlace, newMark],
                },
                new ScreenObject("Name")
                {
                    Active = style.HasName, Components = [nameText],
                    Rect =
                    {
                        AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, SizeDelta = new(0, NameHeight - 12),
                    },
                },
            ],
        };
    }

    protected void ShowNiche(bool isShown) => niche.Enabled = isShown;

    private void Dress(Collectable item, bool isKnown, bool isDefault)
    {
        (picture.Item, nameText.Text, cardLock.ShowsCards) = (item, item.LocalizedName, true);
        niche.Tone = isDefault ? Theme.Sea : isKnown ? Rarity.ColorOf(item.Tier) : Theme.InkSoft;
        niche.IsGilded = isKnown && !isDefault && item.Tier == SelectableItemTier.Legendary;
        var (side, foot, top) = item switch
        {
            _ when !niche.Enabled => (0, 0, 1),
            SelectableBoard => (0.05f, 0.06f, 0.74f),
            Dice => (0.14f, 0.06f, 0.84f),
            // The lock lies on the niche's foot, and nothing of a wreath may be missing.
            _ => (0.1f, 0.16f, 0.92f),
        };
        (PicturePlace.AnchorMin, PicturePlace.AnchorMax) = (new(side, foot), new(1 - side, top));
    }

    private void Dim(bool isLocked)
    {
        pictureFade.Alpha = isLocked ? LockedAlpha : 1;
        nameText.Style = nameText.Style with { Color = isLocked ? Theme.InkSoft : Theme.Ink };
    }
}
