using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>The wheels, each with what stands on its card.</summary>
public static class SpinTheWheelTemplates
{
    private const float Inner = WheelLook.CardWidth - (2 * Notice.Side);

    /// <summary>A tall window's card is broad and low: words to begin with, buttons beside them.</summary>
    private const float TallSide = 24, TallWords = 262, TallButtons = 270, TallButtonsLeft = TallSheet.Width - TallSide - TallButtons;

    public static readonly Template<BasicRewardWheel> Basic = new(static () => Free(
        static button => new WatchAdDoubleSpinButton(button),
        static (look, plain, doubled) => new BasicRewardWheel { Look = look, NormalSpinButton = plain, DoubleSpinButton = doubled }));

    public static readonly Template<BasicNonHourlyRewardWheel> BasicNonHourly = new(static () => Free(
        static button => new WatchAdDoubleSpinNonHourlyButton(button),
        static (look, plain, doubled) =>
            new BasicNonHourlyRewardWheel { Look = look, NormalSpinButton = plain, DoubleSpinButton = doubled }));

    /// <summary>A tier without a plate of its own takes the nearest.</summary>
    public static Template<PremiumRewardWheel> GetPremiumWheel(int tier) => new(() =>
    {
        var buy = new GlazedButton { Kind = ButtonKind.Lemon };
        var best = new Price { Style = Theme.Round(40), IsCentred = true };
        Label sentence = Sentence(""), multiplier = Writing.Line("", Theme.Round(32, SKColors.White), At.Center);
        var look = new WheelLook(Plates.Paid(tier),
        [
            Title(LocText.SPINTHEWHEEL_DELUXE_HEADER),
            Row("Sentence", 92, 66, sentence).InTallDialog(TallSide, 102, TallWords, 76),
            BesideWords(Row("Well", 170, 108, new Well { Tone = Theme.Lemon }), 30, 88),
            BesideWords(Row("BestPrizeTitle", 180, 28, Writing.Line(LocText.SPINTHEWHEEL_BEST_PRIZE, Theme.Strong(16, Theme.InkSoft), At.Center)), 36, 26),
            BesideWords(Row("BestPrize", 210, 56, best), 62, 50),
            BesideWords(Row("BuySpin", 298, 66, buy), 128, 62),
        ], multiplier);
        return look.Build($"PremiumWheel{tier}", new PremiumRewardWheel
        {
            Look = look, BuyButton = buy, CallToActionText = sentence, MultiplierText = multiplier, BestPrize = best,
        });
    });

    private static ScreenObject Free(Func<Button, Component> doubling, Func<WheelLook, Button, Button, GenericRewardWheel> kind)
    {
        var plain = new GlazedButton { Text = LocText.SPIN_BUTTON, Kind = ButtonKind.Lemon };
        var doubled = new GlazedButton { Text = LocText.SPINTHEWHEEL_DOUBLE_COINS, Sign = Signs.Play, Kind = ButtonKind.Sea };
        var advert = BesideWords(Row("Advert", 252, 112, doubling(doubled)), 94, 98);
        advert.With(
            new ScreenObject("Hint")
            {
                Place = (At.Top, 0, 0, Inner, 44),
                Components =
                    [new Label { Text = LocText.SPINTHEWHEEL_DOUBLE_HINT, Style = Theme.Note, Alignment = At.Center, MaxLines = 2 }],
            }.InTallDialog(static place => place.Place(At.Top, 0, 0, TallButtons, 36)),
            new ScreenObject("DoubleSpin") { Place = (At.Bottom, 0, 0, Inner, 62), Components = [doubled] }
                .InTallDialog(static place => place.Place(At.Bottom, 0, 0, TallButtons, 62)));
        var look = new WheelLook(Plates.Free,
        [
            Title(LocText.SPINTHEWHEEL_NORMAL_SPIN),
            Row("Sentence", 92, 66, Sentence(LocText.SPINTHEWHEEL_FREE_TEXT)).InTallDialog(TallSide, 102, TallWords, 76),
            BesideWords(Row("NormalSpin", 170, 66, plain), 30, 62),
            advert,
        ]);
        return look.Build("BasicWheel", kind(look, plain, doubled));
    }

    private static ScreenObject Title(string text) =>
        Row("Title", 36, 50, Writing.Line(text, Theme.Title, At.Center)).InTallDialog(TallSide, 46, TallWords, 50);

    private static ScreenObject BesideWords(ScreenObject row, float top, float height) =>
        row.InTallDialog(TallButtonsLeft, top, TallButtons, height);

    private static Label Sentence(string text) => new() { Text = text, Style = Theme.Plain(18), Alignment = At.Center, BestFit = true };

    private static ScreenObject Row(string name, float top, float height, Component part) =>
        new(name) { Box = (Notice.Side, top, Inner, height), Components = [part] };
}
