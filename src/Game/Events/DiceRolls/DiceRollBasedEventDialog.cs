using DataMainServer.CollectForRewardsEvent;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>A track of rewards along which rolls carry the player. Spins, cards and boxes are handed on to their own dialogs.</summary>
public abstract class DiceRollBasedEventDialog(EventTheme theme, UniversalEventManager.ConstructorArg declared)
    : UniversalEventDialog(theme, declared), IGiftboxTicketHandler
{
    private const int GiftboxPriority = 4;

    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly GiftboxManager giftboxManager = null!;
    [Inject] private readonly MainMenuGiftboxTicketHandler menuGiftboxes = null!;
    [Inject] private readonly ScratchCardRepresentation scratchCards = null!;
    [Inject] private readonly ScratchCardClaim scratchCardClaim = null!;

    protected override bool ClaimsInOrder => true;

    /// <summary>The box is opened next in the start sequence, so this dialog makes way.</summary>
    public bool OnTicketReceived()
    {
        if (!menuGiftboxes.ShowGiftboxOpeningForTicket(showPostOpeningDialogs: true)) return false;
        Dialog.CloseDialog();
        return true;
    }

    protected override void OnCreated() => giftboxManager.AddHandler(this, GiftboxPriority);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        giftboxManager.RemoveHandler(this);
    }

    protected override void HandOver(UniversalEventTier tier, ExtraEventRewards? extra)
    {
        // No push tells of a free spin: without its wheel it would wait for the next sign-in.
        if (tier.HasWheelSpin && dialogManager.Exists())
            SpinTheWheelContainerDialog.Open(dialogManager, static wheels => wheels.ShowBasicNonHourlyWheel());
        if (!this.Exists()) return;
        if (tier.HasWildCard) WildCardDialog.Open(dialogManager, extra?.WildCardRewards);
        // Of what arrives in one frame, answers are handed out before pushes: the ticket isn't known yet.
        if (tier.HasFreeScratchCard) RunNextFrame(TryShowScratchCard);
    }

    /// <param name="sentence">Which rolls count.</param>
    /// <param name="example">The face of one die, or of two.</param>
    /// <param name="usualRoll">What that brings.</param>
    /// <param name="specialRoll">The same with special dice.</param>
    protected ScreenObject BuildFor(string sentence, int[] example, string usualRoll, string specialRoll)
    {
        return Frame(
            1020, Notice.Text(sentence), Track(rewardWidth: 82),
            [
                EventLook.Fact(
                    Dice(Paints.White, Theme.Aegean), LocText.DEFAULT_DICE_ROLL_TEXT, EventLook.Number(usualRoll), Theme.InkSoft),
                EventLook.Fact(Dice(Theme.Bloom, Theme.Lemon), LocText.SPECIAL_DICE_ROLL_TEXT, EventLook.Number(specialRoll), Theme.Lemon),
            ]);

        Thing Dice(SKColor body, SKColor pips) => example is [int first, int second]
            ? new(pen => pen.Put(EventEmblems.Die(first, body, pips), 18, 20, 44).Put(EventEmblems.Die(second, body, pips), 46, 44, 44))
            : EventEmblems.Die(example[0], body, pips);
    }

    protected static string SpecialDiceGive(int times) => Translator.T(LocKey.ALL_SPECIAL_GIVE_X_MORE, times);

    private void TryShowScratchCard()
    {
        if (scratchCards.WaitingTier is { } tier)
            ScratchCardContainerDialog.Open(dialogManager, tier, "DiceRollBasedEvent", scratchCardClaim.Origin);
    }
}

public sealed class DiceMadnessEventDialog() : DiceRollBasedEventDialog(EventTheme.DiceMadness, UniversalEvents.DiceMadness)
{
    public static ScreenObject Build() =>
        new DiceMadnessEventDialog().BuildFor($"{LocText.DICE_MADNESS_TEXT_1} {SpecialDiceGive(3)}", [4], "4", "12");
}

public sealed class DoubleBlastEventDialog() : DiceRollBasedEventDialog(EventTheme.DoubleBlast, UniversalEvents.DoubleBlast)
{
    public static ScreenObject Build() =>
        new DoubleBlastEventDialog().BuildFor($"{LocText.DOUBLE_BLAST_TEXT_1} {SpecialDiceGive(5)}", [1], "+1", "+5");
}

public sealed class LuckySevenEventDialog() : DiceRollBasedEventDialog(EventTheme.LuckySeven, UniversalEvents.LuckySeven)
{
    public static ScreenObject Build() =>
        new LuckySevenEventDialog().BuildFor($"{LocText.LUCKY_SEVEN_TEXT_1} {LocText.LUCKY_SEVEN_TEXT_2}", [3, 4], "+7", "+49");
}
