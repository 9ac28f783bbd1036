using DataMainServer.Giftboxes;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Turns over a card that the server has chosen, and given already.</summary>
public sealed class WildCardDialog : SingleCardDialog
{
    public const string Path = "UI/DiceDialogs/WildCardDialog";

    private const float HoverSeconds = 0.75f;

    [Inject] private readonly GiftboxManager giftboxManager = null!;

    /// <summary>None when there is nothing to show.</summary>
    public static IDialog? Open(DialogManager dialogs, IReadOnlyList<BoxRewardItem>? rewards)
    {
        if (rewards is not { Count: > 0 }) return null;
        var wildCard = dialogs.CreateDialog<WildCardDialog>(Path)!;
        wildCard.Set(rewards);
        return wildCard.Dialog;
    }

    public static ScreenObject Build() =>
        new WildCardDialog { Words = BuildWords(LocText.WILD_CARD_TITLE, LocText.WILD_CARD_TEXT) }.BuildAround(new DialogSimple());

    public void Set(IReadOnlyList<BoxRewardItem> rewards)
    {
        giftboxManager.InformRewardsEarnedFromExternalSource(Guid.NewGuid(), rewards);
        StartCardHovering();
        RunAfter(HoverSeconds, () => PushCardToMiddleAndAllowClaimingReward(rewards));
    }
}
