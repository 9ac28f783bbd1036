using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One more card of the last giftbox, for an advert.</summary>
public sealed class GiftboxExtraRewardsDialog : SingleCardDialog
{
    public const string Path = "UI/DiceDialogs/GiftboxExtraRewardsDialog";

    private const float BeforeSpinner = 0.3f, SpinnerFade = 0.2f;

    [Inject] private readonly GiftboxManager giftboxManager = null!;
    [Inject] private readonly WaitForAdManager adverts = null!;
    [Inject] private readonly TicketCache ticketCache = null!;

    public required Button ClaimButton { get; init; }

    public required Button CardButton { get; init; }

    public required Button NoButton { get; init; }

    public required ImageFadeOutFadeIn LoadingSpinner { get; init; }

    private bool IsPaidFor => ticketCache.Has(GiftboxManager.ExtraRewardsTicket);

    public static IDialog Offer(DialogManager dialogs)
    {
        var extra = dialogs.CreateDialog<GiftboxExtraRewardsDialog>(Path)!;
        extra.ShowOffer();
        return extra.Dialog;
    }

    public static ScreenObject Build()
    {
        GlazedButton claim = new() { Text = LocText.WATCH_BUTTON, Sign = Signs.Play, Kind = ButtonKind.Lemon };
        GlazedButton no = new() { Text = LocText.NO_THANKS_TEXT };
        var extra = new GiftboxExtraRewardsDialog
        {
            Words = BuildWords(LocText.GIFTBOX_EXTRA_REWARD_TITLE, LocText.GIFTBOX_EXTRA_REWARD_SUBTITLE, Notice.Buttons(no, claim)),
            ClaimButton = claim, NoButton = no, CardButton = BuildCardButton(), LoadingSpinner = new(),
        };
        var spinner = GiftboxLook.Centred("Spinner", 0, -240, 56, 56, extra.LoadingSpinner, new Spinner());
        spinner.Active = false;
        return extra.BuildAround(new DialogFadeTo(), extra.CardButton.SceneObject, spinner);
    }

    public void ShowOffer()
    {
        Analytics.Event("GiftboxExtraRewards_Offered");
        StartCardHovering();
    }

    /// <summary>Fetches a card whose advert was watched, and whose answer never came.</summary>
    /// <param name="target">Where the dialog goes when it closes.</param>
    public void TryClaimRewards(RectTransform? target)
    {
        Words.SceneObject.Active = false;
        (Dialog as DialogFadeTo)?.SetFadeOutTransform(target);
        if (IsPaidFor && !string.IsNullOrEmpty(giftboxManager.LastKnownSecurityGuid)) Claim(onFail: Dialog.CloseDialog);
        else Dialog.CloseDialog();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ClaimButton.Clicked += ClaimClick;
        CardButton.Clicked += ClaimClick;
        NoButton.Clicked += Dialog.CloseDialog;
    }

    private void ClaimClick()
    {
        // After a claim that ran out of time, nobody has to watch twice.
        if (IsPaidFor) ClaimOffered();
        else adverts.Show("MainMenu/GiftboxExtraRewardsDialog", HandleAdWatched, targetObject: SceneObject);
    }

    private void HandleAdWatched()
    {
        ticketCache.Increment(GiftboxManager.ExtraRewardsTicket);
        ClaimOffered();
    }

    private void ClaimOffered() => Claim(onFail: () =>
    {
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        EnableButtons(true);
    });

    private void Claim(Action onFail)
    {
        EnableButtons(false);
        LoadingSpinner.Show(BeforeSpinner, SpinnerFade);
        giftboxManager.ClaimExtraRewards(
            giftboxManager.LastKnownSecurityGuid, answer => End(() => PushCardToMiddleAndAllowClaimingReward(answer.Rewards)),
            () => End(onFail), this);

        void End(Action next)
        {
            LoadingSpinner.Hide(SpinnerFade);
            next();
        }
    }

    private void EnableButtons(bool enabled) => ClaimButton.Interactable = CardButton.Interactable = NoButton.Interactable = enabled;
}
