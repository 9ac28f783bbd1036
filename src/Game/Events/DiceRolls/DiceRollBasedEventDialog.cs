using DataMainServer.CollectForRewardsEvent;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A track of rewards along which rolls carry the player. Spins, cards and boxes are handed on to their own dialogs.</summary>
public abstract class DiceRollBasedEventDialog(EventTheme theme, UniversalEventManager.ConstructorArg declared)
    : UniversalEventDialog(theme, declared)
{
    protected override bool ClaimsInOrder => true;

    /// <param name="sentence">Which rolls count.</param>
    /// <param name="usualRoll">What one of them brings, as an example.</param>
    /// <param name="specialRoll">The same with special dice.</param>
    protected ScreenObject BuildFor(string sentence, string usualRoll, string specialRoll) => Frame(
        1020, Notice.Text(sentence), Track(rewardWidth: 82),
        [
            EventLook.Fact(EventEmblems.Die(5, Paints.White, Theme.Aegean), LocText.DEFAULT_DICE_ROLL_TEXT, EventLook.Number(usualRoll), Theme.InkSoft),
            EventLook.Fact(EventEmblems.Die(5, Theme.Bloom, Theme.Lemon), LocText.SPECIAL_DICE_ROLL_TEXT, EventLook.Number(specialRoll), Theme.Lemon),
        ]);

    protected static string SpecialDiceGive(int times) => Translator.T(LocKey.ALL_SPECIAL_GIVE_X_MORE, times);
}

public sealed class DiceMadnessEventDialog() : DiceRollBasedEventDialog(EventTheme.DiceMadness, UniversalEvents.DiceMadness)
{
    public static ScreenObject Build() =>
        new DiceMadnessEventDialog().BuildFor($"{LocText.DICE_MADNESS_TEXT_1} {SpecialDiceGive(3)}", "4", "12");
}

public sealed class DoubleBlastEventDialog() : DiceRollBasedEventDialog(EventTheme.DoubleBlast, UniversalEvents.DoubleBlast)
{
    public static ScreenObject Build() =>
        new DoubleBlastEventDialog().BuildFor($"{LocText.DOUBLE_BLAST_TEXT_1} {SpecialDiceGive(5)}", "+1", "+5");
}

public sealed class LuckySevenEventDialog() : DiceRollBasedEventDialog(EventTheme.LuckySeven, UniversalEvents.LuckySeven)
{
    public static ScreenObject Build() =>
        new LuckySevenEventDialog().BuildFor($"{LocText.LUCKY_SEVEN_TEXT_1} {LocText.LUCKY_SEVEN_TEXT_2}", "+7", "+49");
}
