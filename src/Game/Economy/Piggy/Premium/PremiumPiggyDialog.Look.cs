using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class PremiumPiggyDialog
{
    public static ScreenObject Build(PremiumPiggyTier tier)
    {
        var (dialog, buy) = (new DialogFadeTo(), new GlazedButton { Kind = ButtonKind.Lemon });
        var offer = new PremiumPiggyDialog(tier) { BuyButton = buy, Coins = BonusLook.Sum(), Timer = new DateTimeTimer() };
        var panel = Notice.Panel(
            tier.OfferName,
            BonusLook.Hero(new ShowCase { Thing = tier.Piggy, Tone = tier.Tone, Place = IslandPlace.Chapel, Wealth = 0.8f + (0.2f * tier.Tier) })
                .With(BonusLook.Clock(offer.Timer)),
            Notice.Row(Notice.Title(Translator.T(tier.TitleKey))),
            BonusLook.Line(46, offer.Coins),
            Notice.Row(Notice.Text(tier.Tier == 0 ? LocText.GOLDEN_PIGGY_TEXT_1 : LocText.PREMIUM_PIGGY_NEXT_TEXT)),
            Notice.Buttons(buy),
            Notice.Close(dialog));
        panel.AddComponent(offer);
        panel.AddComponent(new PriceTag { ProductId = tier.ProductId, Button = buy });
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return DialogScreen.Around(dialog, panel);
    }
}
