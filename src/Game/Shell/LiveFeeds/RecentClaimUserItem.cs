/*
 * Show fills the entry and fades it in from nothing, and keeps the user in a field. The tap
 * handler, attached once in OnStarted, reads that field at each tap, so it opens the profile of
 * whoever was shown last.
 */
using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>One entry of a ticker: who, and how many coins he has just got. A tap opens his profile.</summary>
public sealed partial class RecentClaimUserItem : Component
{
    private const float FadeSeconds = 0.2f;

    [Inject] private readonly DialogManager dialogManager = null!;
    private UserRep? userRep;

    public required UserView UserView { get; init; }

    /// <summary>Hidden for a claim without coins.</summary>
    public Price? CoinsText { get; init; }

    public required GroupAlpha FadeCanvasGroup { get; init; }

    public RecentClaimUserItem Show(UserRep user, long coins)
    {
        (userRep, SceneObject.Active, FadeCanvasGroup.Alpha) = (user, true, 0);
        UserView.Set(user, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        CoinsText?.Amount = CoinFormats.Short(coins);
        CoinsText?.SceneObject.Active = coins > 0;
        // A fade left from an earlier Show would also drive the alpha just set to 0.
        Tweens.Kill(FadeCanvasGroup);
        FadeCanvasGroup.FadeTo(1, FadeSeconds).Ease(Ease.InSine);
        return this;
    }

    protected override void OnStarted() => GetComponent<Button>()?.Clicked += () =>
    {
        // A tap before the first Show has no user to open.
        if (userRep?.UserId is not { } userId) return;
        PlayerProfileUI.Open(dialogManager).SetUserProfile(
            userId, canReport: false, canAdd: false, canBlock: false, canEditSelfProfile: false);
    };
}
