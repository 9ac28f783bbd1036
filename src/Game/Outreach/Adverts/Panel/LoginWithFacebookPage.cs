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

    public static ScreenObject Build() => AdvertPages.Card(
        "EmailLoginPage", Things.Shield, Theme.Sea, LocText.SAVE_YOUR_PROGRESS, LocText.SIGN_IN,
        static card => new LoginWithFacebookPage { Card = card });

    protected override void OnStarted() => Card.Clicked += () =>
    {
        if (!facebookManager.IsLoggedIn) dialogManager.CreateDialog(SaveYourProgressPromoDialog.Path);
    };
}
