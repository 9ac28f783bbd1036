using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One of two elements for the same place; a remote value says which stays. Without a social login it is the e-mail's.</summary>
public sealed class EmailInsteadOFFacebookElement(bool isEmailVariant) : Component
{
    [Inject] private readonly IFacebookManager facebook = null!;

    /// <summary>For the menu's row of offers, in place of the e-mail's key.</summary>
    public static ScreenObject BuildSocialButton() => new("SocialLoginButton")
    {
        Components =
        [
            new OfferButton { Picture = new ThingGraphic { Thing = Things.Shield }, Caption = { Text = LocText.LOGIN_BUTTON } },
            new EmailInsteadOFFacebookElement(isEmailVariant: false), new FacebookLoginButton(),
        ],
    };

    protected override void OnCreated()
    {
        bool prefersEmail = FirebaseRemote.Bool(FirebaseRemoteKeys.UseEmailInsteadOfFacebookV2, true) || !FacebookLoginButton.IsOffered(facebook);
        if (prefersEmail != isEmailVariant) SceneObject.Destroy();
    }
}
