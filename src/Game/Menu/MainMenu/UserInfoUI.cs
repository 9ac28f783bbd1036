/*
 * Keeps the player's card up to date and opens the profile from it. It listens from OnCreated on,
 * draws once in OnStarted, and redraws whenever the user's data or standing changes, until
 * OnDestroyed takes the listeners off.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The player's own card in the corner of the menu.</summary>
public sealed partial class UserInfoUI : ZuvoBehaviour
{
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly TrophyEarningAnimator trophyEarningAnimator = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public required Button ProfileButton { get; init; }

    public required UserView UserView { get; init; }

    public required Label UserName { get; init; }

    /// <summary>Where trophies fly.</summary>
    public required RectTransform Portrait { get; init; }

    protected override void OnCreated()
    {
        userRepStorage.OnUserRepChanged += Draw;
        userRepStorage.OnUserDataChanged += Draw;
        // The animator gets its target from the card, so trophies head for the portrait of the
        // menu that was created last.
        trophyEarningAnimator.Target = Portrait;
        // The id is read at the click, not here, so the profile belongs to whoever is the user at
        // that moment. It may be null.
        ProfileButton.Clicked += () =>
            PlayerProfileUI.Open(dialogManager).SetUserProfile(userRepStorage.UserRepData?.UserId, canAdd: true, canEditSelfProfile: true);
    }

    protected override void OnStarted() => Draw();

    protected override void OnDestroyed()
    {
        userRepStorage.OnUserRepChanged -= Draw;
        userRepStorage.OnUserDataChanged -= Draw;
    }

    private void Draw()
    {
        // Without data the card keeps what it shows; the next event draws it.
        if (userRepStorage.UserRepData is not { } user) return;
        UserView.Set(user, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        // An empty name would leave a gap beside the flag, so a question mark stands in.
        UserName.Text = string.IsNullOrEmpty(user.Name) ? "?" : user.GetLocalizationFixedName();
    }
}
