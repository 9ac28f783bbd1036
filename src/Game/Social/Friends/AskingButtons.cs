using DataMainServer;
using Engine;
using Externals;

namespace Game;

internal static class AskingButtons
{
    /// <summary>A request by a button, which is off from now on unless the request fails or is refused. Then the player is told.</summary>
    public static void Ask(this FriendSentRequestsManager requests, UserRep user, Button button, Action? onAdded = null)
    {
        button.Interactable = false;
        requests.SendFriendRequest(user, answer =>
        {
            if (answer.RequestAdded)
            {
                onAdded?.Invoke();
                return;
            }
            button.Interactable = true;
            SocialToasts.NoFriendship();
        }, () =>
        {
            button.Interactable = true;
            LogUtil.LogError("Failed to send friend request.");
            SocialToasts.Failed();
        }, button);
    }
}
