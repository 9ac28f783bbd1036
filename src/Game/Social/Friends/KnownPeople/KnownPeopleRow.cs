/*
 * A button row that either logs the player in or opens FacebookFriendsDialog, depending on the
 * login state at the click. Refresh sets its caption and visibility at the start and after each
 * login change.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>In the friends panel, where there is a social login: it leads to the login, and after that to the people.</summary>
public sealed class KnownPeopleRow : Component
{
    [Inject] private readonly IFacebookManager facebook = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private readonly GlazedButton button = new() { Sign = Signs.Search };

    public static ScreenObject Build()
    {
        var row = new KnownPeopleRow();
        return ConversationList.ButtonRow("KnownPeople", row.button, row);
    }

    protected override void OnStarted()
    {
        facebook.OnLoginStateChanged += Refresh;
        Refresh();
        button.Clicked += () =>
        {
            if (facebook.IsLoggedIn) dialogManager.CreateDialog(FacebookFriendsDialog.Path);
            else facebook.LogIn();
        };
    }

    protected override void OnDestroyed() => facebook.OnLoginStateChanged -= Refresh;

    private void Refresh()
    {
        // The row can hide itself and still come back, because it stays subscribed to the login
        // event until it is destroyed.
        Transform.Parent!.SceneObject.Active = FacebookLoginButton.IsOffered(facebook);
        button.Text = facebook.IsLoggedIn ? LocText.CONVERSATION_FACEBOOK_FRIENDS : LocText.CONVERSATION_FACEBOOK_LOGIN;
    }
}
