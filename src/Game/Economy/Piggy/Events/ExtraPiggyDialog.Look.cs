using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public abstract partial class ExtraPiggyDialog
{
    public DateTimeTimer TimerToEnd { get; } = new();

    public PiggyBankBreakButton BuyButton { get; private set; } = null!;

    public Price CoinsWithExtraBonus { get; } = BonusLook.Sum();

    public Label CoinsWithoutExtraBonus { get; } = new() { Style = Theme.Round(22, Theme.InkSoft), Alignment = At.Center, Wrap = false };

    public Label WinExtraCoinsText { get; } = Notice.Text();

    protected ScreenObject Build(string name, string title, SKColor tone, string analyticsOfferName)
    {
        var (fading, buy) = (new DialogFadeTo(), new GlazedButton { Kind = ButtonKind.Lemon });
        BuyButton = new PiggyBankBreakButton { Button = buy, AnalyticsOfferName = analyticsOfferName };
        var panel = Notice.Panel(
            name,
            BonusLook.Hero(new ShowCase { Thing = Piggies.Full, Tone = tone, Place = IslandPlace.Quay }).With(BonusLook.Clock(TimerToEnd)),
            Notice.Row(Notice.Title(title)),
            BonusLook.Line(46, CoinsWithoutExtraBonus, CoinsWithExtraBonus),
            Notice.Row(WinExtraCoinsText),
            Notice.Buttons(buy),
            Notice.Close(fading));
        CoinsWithoutExtraBonus.Hang(
            new ScreenObject("Stroke") { Fill = new(0), Components = [new Painted { Draw = Strike, Reach = 6 }] });
        panel.AddComponent(this);
        panel.AddComponent(BuyButton);
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return DialogScreen.Around(fading, panel);
    }

    private static void Strike(SKCanvas canvas, SKSize size)
    {
        using var stroke = Shape.Polygon(new(-3, (size.Height / 2) + 5), new(size.Width + 3, (size.Height / 2) - 5));
        canvas.Line(stroke, 2.5f, Theme.Terracotta);
    }
}
