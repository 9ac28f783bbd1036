/*
 * Builds the scene objects of the lucky box dialog and switches between its two views. Build makes
 * the buttons, labels and gains first, hands them to the dialog component, and then puts the same
 * instances into the panel. The offer and the rewards share one room below the table, and Show
 * makes one of them active at a time. The logic in the other half of the class calls only
 * ShowOffer and ShowRewards for this.
 */
using System.Numerics;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class LuckyBoxDialog
{
    private const float Width = 900;

    private ScreenObject Offer { get; init; } = null!;

    private ScreenObject Rewards { get; init; } = null!;

    /// <summary>The question, which is answered once a prize flies across it.</summary>
    private Label Question { get; init; } = null!;

    /// <summary>
    /// Made with the component, but hung into the scene only at the end of Build.
    /// </summary>
    private ScreenObject Fireworks { get; } = FireworksLook.Build();

    public static ScreenObject Build()
    {
        var dialog = new DialogFadeTo();
        // In order of place: buttons 0, 1 and 2 are put at x = -264, 0 and 264, right below the
        // pots, which use the same distance.
        GlazedButton[] buy = [.. Enumerable.Range(0, LuckyBoxDeal.Boxes).Select(static _ => new GlazedButton { Kind = ButtonKind.Sea })];
        var next = new GlazedButton { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };
        var total = Writing.Line("", Theme.Round(42), At.Center);
        Gain clover = Clover(), jackpot = Jackpot(), basic = Part(Things.Coin, Theme.Sea, LocText.MATCH_GAIN_COINS);
        // The rewards need gains of their own: a scene object has one parent, and those above
        // already hang in the offer.
        Gain cloverWon = Clover(), jackpotWon = Jackpot();
        var game = new LuckyBoxDialog
        {
            Table = LuckyBoxTable.Build(), PurchaseButtons = buy, RewardsShownButton = next, GuaranteedSumText = Notice.Text(" "),
            CloverOffer = clover, JackpotOffer = jackpot, BasicReward = basic, CloverReward = cloverWon, JackpotReward = jackpotWon,
            TotalRewardText = total, Question = Notice.Title(LocText.LUCKY_BOX_FIND),
            Offer = new ScreenObject("Offer")
            {
                Fill = new(0),
                Children =
                [
                    .. buy.Select(static (button, place) => new ScreenObject($"BuyBox{place}")
                    {
                        Place = (At.Top, (place - 1) * LuckyBoxTable.Apart, 0, 200, 60), Components = [button],
                    }),
                    Parts(At.Bottom, clover, jackpot),
                ],
            },
            Rewards = new ScreenObject("Rewards")
            {
                Active = false, Fill = new(0),
                Children =
                [
                    Parts(At.Top, basic, cloverWon, jackpotWon),
                    new ScreenObject("Total") { Place = (At.Bottom, -150, 0, 340, 60), Components = [total] },
                    new ScreenObject("NextBox") { Place = (At.Bottom, 170, 0, 260, 60), Components = [next] },
                ],
            },
        };
        var panel = Notice.Panel(nameof(LuckyBoxDialog), Width,
            Notice.Row(game.Question), Notice.Row(game.GuaranteedSumText),
            Notice.Room("Table", LuckyBoxTable.Height, (ScreenObject)game.Table.SceneObject),
            Notice.Room("Below", 160, game.Offer, game.Rewards),
            Notice.Close(dialog));
        panel.AddComponent(game);
        // This must sit on the same object as the game, which looks it up with GetComponent to
        // switch it off while a paid box is being opened.
        panel.AddComponent(new CloseWhenEventEnds(GameEventId.LUCKY_BOX));
        var whole = DialogScreen.Around(dialog, panel);
        // Hung on the whole screen and not on the panel, so the fireworks are not tied to the
        // panel's place or layout.
        game.Fireworks.Transform.SetParent(whole.Transform, keepWorldPlace: false);
        return whole;

        static Gain Clover() => Part(Emblems.Clover, Theme.Leaf, LocText.LUCKY_BOX_CLOVER);

        static Gain Jackpot() => Part(Wares.Chest, Theme.Bloom, LocText.LUCKY_BOX_JACKPOT);
    }

    /// <summary>
    /// The layout element gives each part a fixed wish of 264 by 84. Three of them with two gaps of
    /// 16 take 3 * 264 + 2 * 16 = 824 of the panel's 900.
    /// </summary>
    private static Gain Part(Thing thing, SKColor tone, string what) =>
        new ScreenObject("Part") { Components = [new LayoutElement { PreferredWidth = 264, PreferredHeight = 84 }] }
            .AddComponent(new Gain { Thing = thing, Tone = tone, What = what });

    /// <summary>
    /// Takes the gains themselves and finds their scene objects, so each gain must already be
    /// attached to one, as Part does.
    /// </summary>
    private static ScreenObject Parts(Vector2 at, params Gain[] parts) => new("Parts")
    {
        Place = (at, 0, 0, Width - (2 * Notice.Side), 84), Components = [new RowLayout { Spacing = 16, Alignment = At.Center }],
        Children = [.. parts.Select(static part => part.SceneObject)],
    };

    private void ShowOffer() => Show(offer: true);

    private void ShowRewards(bool isGreat) => Show(offer: false, isGreat);

    /// <summary>
    /// Fireworks follow isGreat alone, so going back to the offer also puts them out.
    /// </summary>
    private void Show(bool offer, bool isGreat = false)
    {
        (Offer.Active, Rewards.Active, Fireworks.Active) = (offer, !offer, isGreat);
        // The two lines are faded and not deactivated, so their rows keep their room and the table
        // does not jump.
        foreach (var words in new[] { Question, GuaranteedSumText }) words.FadeTo(offer ? 1 : 0, Theme.Release);
    }
}
