using Engine;
using Externals;
using Zuvo.Localization;
using static Game.GiftboxLook;

namespace Game;

public sealed partial class GiftboxRewardSummaryView
{
    private const float WideCard = 220, NarrowCard = 162, Spacing = 20;

    public static GiftboxRewardSummaryView Build(GiftboxViews views)
    {
        ScreenObject central = Row("CentralRow", 36), top = Row("TopRow", 158), bottom = Row("BottomRow", -78);
        var view = new GiftboxRewardSummaryView
        {
            Views = views, Whole = new GroupAlpha { Alpha = 0 }, CentralRow = central.Rect, TopRow = top.Rect, BottomRow = bottom.Rect,
            TotalCoins = Total("TotalCoins", Things.Coin), TotalCharges = Total("TotalCharges", Things.Bolt),
            TotalFragments = Total("TotalCards", SmallCard(GiftboxCardRarity.Tier2)),
        };
        return new ScreenObject("Summary")
        {
            Active = false, Fill = new(0), Components = [view.Whole],
            Children =
            [
                Centred("Title", 0, 314, 500, 56, Bright(LocText.GIFTBOX_YOUR_REWARDS, 40)), central, top, bottom,
                Row("Totals", -Floor - 42, view.TotalCoins.SceneObject, view.TotalFragments.SceneObject, view.TotalCharges.SceneObject),
            ],
        }.AddComponent(view);
    }

    private static ScreenObject Row(string name, float y, params SceneObject[] content) => new(name)
    {
        Place = (At.Center, 0, y, 1200, 320), Components = [new RowLayout { Spacing = Spacing, Alignment = At.Center }], Children = content,
    };

    private static CurrencyRewardItem Total(string name, Thing thing)
    {
        var amount = Writing.Line("", Theme.Round(26), At.Center);
        return new ScreenObject(name)
        {
            Components = [new Panel(), new LayoutElement { PreferredWidth = 176, PreferredHeight = 52 }],
            Children =
            [
                new ScreenObject("Thing") { Place = (At.Left, 8, 1, 42, 42), Components = [new ThingGraphic { Thing = thing }] },
                new ScreenObject("Amount") { Fill = new(50, 0, 14, 0), Components = [amount] },
            ],
        }.AddComponent(new CurrencyRewardItem { AmountText = amount });
    }
}
