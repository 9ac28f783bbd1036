using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class PerfectTimingPiggyDialog
{
    public static ScreenObject Build()
    {
        var (dialog, buy) = (new DialogFadeTo(), new GlazedButton { Kind = ButtonKind.Lemon });
        var offer = new PerfectTimingPiggyDialog
        {
            TimerToEnd = new DateTimeTimer(),
            BuyButton = new PiggyBankBreakButton { Button = buy, AnalyticsOfferName = "PerfectTiming" },
            CoinsWithExtraBonus = BonusLook.Sum(),
            CoinsWithoutExtraBonus = new Label { Style = Theme.Round(22, Theme.InkSoft), Alignment = At.Center, Wrap = false },
            WinExtraCoinsText = Notice.Text(),
        };
        var panel = Notice.Panel(
            "PerfectTimingPiggy",
            BonusLook.Hero(new ShowCase { Thing = Piggies.Full, Tone = Theme.Leaf }).With(BonusLook.Clock(offer.TimerToEnd)),
            Notice.Row(Notice.Title(LocText.PIGGY_PERFECT_TIMING_TITLE)),
            BonusLook.Line(46, offer.CoinsWithoutExtraBonus, offer.CoinsWithExtraBonus),
            Notice.Row(offer.WinExtraCoinsText),
            Notice.Buttons(buy),
            Notice.Close(dialog));
        offer.CoinsWithoutExtraBonus.Hang(
            new ScreenObject("Stroke") { Fill = new(0), Components = [new Painted { Draw = Strike, Reach = 6 }] });
        panel.AddComponent(offer);
        panel.AddComponent(offer.BuyButton);
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return DialogScreen.Around(dialog, panel);
    }

    private static void Strike(SKCanvas canvas, SKSize size)
    {
        using var stroke = Shape.Polygon(new(-3, (size.Height / 2) + 5), new(size.Width + 3, (size.Height / 2) - 5));
        canvas.Line(stroke, 2.5f, Theme.Terracotta);
    }
}
