using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The page that asks a player without an address to secure the account.</summary>
public sealed class LoginWithFacebookPage : ZuvoBehaviour
{
    [Inject] private readonly IFacebookManager facebookManager = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public required AdvertCard Card { get; init; }

    public static ScreenObject Build() => AdvertCard.Page(
        "EmailLoginPage", Emblems.Lifebuoy, Theme.Sea, LocText.OFFER_LOGIN_WITH_FACEBOOK, LocText.SIGN_IN,
        static card => new LoginWithFacebookPage { Card = card });

    /// <summary>Who has the social login already is left with the address alone.</summary>
    protected override void OnStarted() => Card.Clicked += () =>
        dialogManager.CreateDialog(facebookManager.IsLoggedIn ? EmailSignInDialog.Path : SaveYourProgressPromoDialog.Path);
}
