/*
 * Provides the rows for people who ask for the player's friendship: a wide one, and a narrower one
 * to stand above the conversations. Each Template builds the row with its view of the user and its
 * buttons, but what a click does is left to the list that wires the row.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Somebody who asks to be the player's friend.</summary>
public class FriendRequestListItem : UserRepListItem
{
    public static readonly Template<FriendRequestListItem> Template = new(static () =>
    {
        var row = new FriendRequestListItem { UserView = SocialLook.RowUser() };
        row.AcceptButton.Text = LocText.ACCEPT_BUTTON;
        return SocialLook.Row(
            "Request", row.UserView, [row], ("Block", row.BlockButton, 44),
            ("Reject", row.RejectButton, 44), ("Accept", row.AcceptButton, 156));
    });

    public GlazedButton AcceptButton { get; } = new() { Sign = Signs.Done, Kind = ButtonKind.Sea };

    public GlazedButton RejectButton { get; } = new() { Sign = Signs.Close };

    public GlazedButton BlockButton { get; } = new() { Sign = Signs.Barred };
}

/// <summary>The same above the conversations. Only one who was turned down before can be blocked from here.</summary>
public sealed class ConversationListFriendRequest : FriendRequestListItem
{
    /// <summary>
    /// Hides the base's Template but keeps its type, so that FriendRequestRows accepts either. The
    /// rows it makes are still of the derived type, on which the cast in
    /// ConversationListFriendRequests.Wire relies.
    /// </summary>
    public static new readonly Template<FriendRequestListItem> Template = new(static () =>
    {
        var row = new ConversationListFriendRequest { UserView = SocialLook.RowUser() };
        return SocialLook.Row(
            "Request", row.UserView, [row, row.ItemButton],
            ("Block", row.BlockButton, 44), ("Reject", row.RejectButton, 44), ("Accept", row.AcceptButton, 44));
    });

    [Inject] private readonly FriendRequestsRejectTracker rejectTracker = null!;

    public Button ItemButton { get; } = new() { TakesFocus = false };

    protected override void OnUserRepSet(UserRep userRep)
    {
        base.OnUserRepSet(userRep);
        // Decided anew for each user, as a pooled row may have shown somebody else before.
        BlockButton.SceneObject.Active = rejectTracker.GetRejectCount(userRep.UserId) > 0;
    }
}
