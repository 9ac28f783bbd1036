using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class GiftboxChancesItem
{
    public const float Width = 272, Height = 164;

    private const float Line = 37, Shown = 224;

    /// <summary>The four lines alone, in a well.</summary>
    public static GiftboxChancesItem Build(Giftbox giftbox)
    {
        string[] names = [LocText.COMMON_CARD_LABEL, LocText.RARE_CARD_LABEL, LocText.LEGENDARY_CARD_LABEL];
        var item = new GiftboxChancesItem { CoinsRangeText = Figure(), CardChanceTexts = [.. names.Select(static _ => Figure())] };
        return new ScreenObject("Chances")
        {
            Components = [new Well { Tone = giftbox.Tone }, new LayoutElement { PreferredWidth = Width, PreferredHeight = Height }],
            Children =
            [
                Row(0, Things.Coin, "", item.CoinsRangeText),
                .. names.Select((name, i) => Row(i + 1, GiftboxLook.SmallCard(GiftboxCardRarity.Tier1 + i), name, item.CardChanceTexts[i])),
            ],
        }.AddComponent(item);

        static Label Figure() => Writing.Line("", Theme.Round(19), At.Right);
    }

    /// <summary>The box in its niche, its name, these lines, and below them what else there is.</summary>
    public ScreenObject UnderBox(Giftbox giftbox, GlazedButton? buy = null) => new(giftbox.NameKey)
    {
        Components = [new LayoutElement { PreferredWidth = Width, PreferredHeight = Shown + Height + (buy is null ? 0 : 70) }],
        Children =
        [
            new ScreenObject("Niche")
            {
                Place = (At.Top, 0, 0, 216, 176),
                Components = [new Niche { Tone = giftbox.Tone.Tint(0.3f), Depth = giftbox.Tone.Shade(0.4f) }],
            },
            new ScreenObject("Box")
            {
                Place = (At.Top, 0, -30, 150, 150), Components = [new ThingGraphic { Thing = giftbox.Art.Closed, HasShadow = false }],
            },
            new ScreenObject("Name")
            {
                Place = (At.Top, 0, -182, Width, 36),
                Components = [Writing.Line(giftbox.LocalizedNameWithoutGiftbox, Theme.Round(24), At.Center)],
            },
            ((ScreenObject)SceneObject).Placed(At.Top, 0, -Shown, Width, Height),
            new ScreenObject($"Buy{giftbox.NameKey}") { Place = (At.Bottom, 0, 0, Width, 58), Components = buy is null ? [] : [buy] },
        ],
    };

    private static ScreenObject Row(int index, Thing thing, string name, Label figure)
    {
        var words = Writing.Line(name, Theme.Plain(16));
        return new ScreenObject("Line")
        {
            Box = (0, 8 + (index * Line), Width, Line), Components = [new ReadingOrder()],
            Children =
            [
                new ScreenObject("Thing") { Place = (At.Left, 12, 1, 30, 30), Components = [new ThingGraphic { Thing = thing }] },
                new ScreenObject("Name") { Fill = new(50, 0, 68, 0), Components = [words, TallDialog.Letters(words, 18.5f)] },
                new ScreenObject("Figure") { Fill = new(50, 0, 16, 0), Components = [figure] },
            ],
        };
    }
}
