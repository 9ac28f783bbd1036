using System.Numerics;
using DataMainServer;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The list and the open conversation, side by side, as the pause menu and the menu's friends panel both have them.</summary>
public sealed class PauseMenuConversations : Component
{
    public const float Width = 1232, ListWidth = 464, ConversationWidth = Width - ListWidth - Theme.BetweenPanels;

    /// <summary>News and the word that it is one's turn have their place above, and cover nothing here.</summary>
    private const float RoomAbove = 64, Height = 720 - RoomAbove - Theme.ScreenMargin;

    [Inject] private readonly FriendsManager friends = null!;
    [Inject] private readonly UnreadConversationCountStorage unread = null!;

    public required ConversationList ConversationList { get; init; }

    public required ConversationPanelSwitcher ConversationSwitcher { get; init; }

    public required RectTransform ListColumn { get; init; }

    public required RectTransform ConversationColumn { get; init; }

    /// <summary>Of the list's panel.</summary>
    public required Button CloseButton { get; init; }

    public bool IsShown => ConversationSwitcher.IsShown;

    /// <summary>There is nobody to write to, and nothing to read.</summary>
    public bool HasNobody =>
        friends.Count() == 0 && ConversationList.Items.Count == 0 && !ConversationList.ClubConversationItem.HasClub && unread.UnreadConversationCount == 0;

    /// <summary>Both columns, in the middle of the screen or little below.</summary>
    /// <param name="conversations">Their behaviour.</param>
    /// <param name="inPlaceOfConversation">Fills the left column, below the conversation.</param>
    public static ScreenObject Build(out PauseMenuConversations conversations, params SceneObject[] inPlaceOfConversation)
    {
        var holder = new ScreenObject("Holder") { Fill = new(0) };
        var switcher = new ConversationPanelSwitcher { Holder = holder.Rect, CanvasGroup = new GroupAlpha() };
        var left = new ScreenObject("ConversationColumn")
        {
            Place = (At.Left, 0, 0, ConversationWidth, Height),
            Children =
            [
                .. inPlaceOfConversation,
                new ScreenObject("Switcher")
                {
                    Active = false, Fill = new(0), Components = [switcher, switcher.CanvasGroup], Children = [holder],
                },
            ],
        };
        var frame = new DialogFrame { Title = LocText.FRIENDS, Thing = CafeArt.TwoCups };
        var list = ConversationList.Build();
        var right = new ScreenObject("ListColumn") { Place = (At.Right, 0, 0, ListWidth, Height), Components = [frame], Children = [list] };
        conversations = new PauseMenuConversations
        {
            ConversationList = list.GetComponent<ConversationList>()!, ConversationSwitcher = switcher, CloseButton = frame.Close,
            ListColumn = right.Rect, ConversationColumn = left.Rect,
        };
        return new ScreenObject("Conversations")
        {
            Place = (At.Center, 0, (Theme.ScreenMargin - RoomAbove) / 2, Width, Height), Components = [conversations], Children = [left, right],
        };
    }

    /// <summary>
    /// Lets it fit a tall window: the list stands above what is in place of a conversation, and an open conversation takes the place of both.
    /// </summary>
    /// <param name="below">The height of what is in place of a conversation.</param>
    public void FoldWhereTall(float below)
    {
        bool isTall = false;
        SceneObject.AddComponent(new TallSheet(TallSheet.Width, Height, 900));
        SceneObject.AddComponent(new TallDialog(tall =>
        {
            isTall = tall;
            if (tall)
            {
                Fill(ListColumn, At.Top, below + Theme.BetweenPanels);
                Fill(ConversationColumn, At.Center, 0);
            }
            else
            {
                ListColumn.Place(At.Right, 0, 0, ListWidth, Height);
                ConversationColumn.Place(At.Left, 0, 0, ConversationWidth, Height);
            }
            ShowList();
        }));
        ConversationSwitcher.OnConversationOpened += (_, _) => ShowList();
        ConversationSwitcher.OnConversationClosed += (_, _) => ShowList();

        void ShowList() => ListColumn.SceneObject.Active = !(isTall && IsShown);

        // Its place is zero whatever the height, as it is when it stands beside the other: both slide in from their sides.
        static void Fill(RectTransform column, Vector2 edge, float less)
        {
            (column.AnchorMin, column.AnchorMax, column.Pivot) = (At.BottomLeft, At.TopRight, edge);
            (column.AnchoredPosition, column.SizeDelta) = (Vector2.Zero, new(0, -less));
        }
    }

    public void ShowConversation(UserRep recipientUserRep) => Open(recipientUserRep, conversation: null);

    public void ShowClubConversation()
    {
        if (!ConversationSwitcher.IsClubShown) ConversationSwitcher.ShowClubConversation();
    }

    public void CloseConversation() => ConversationSwitcher.HideConversation();

    protected override void OnCreated()
    {
        ConversationList.OnListItemClick += row => Open(row.UserRep, row.Conversation);
        ConversationList.ClubConversationItem.OnItemClick += _ => ShowClubConversation();
        ConversationSwitcher.OnConversationOpened += (recipient, _) =>
        {
            if (recipient is null) ConversationList.SetCurrentConversationClub();
            else ConversationList.SetCurrentConversation(recipient.UserId);
        };
        ConversationSwitcher.OnConversationClosed += (_, _) => ConversationList.SetCurrentConversation(null);
    }

    /// <summary>By his id: a friend's record is replaced whenever he changes, and what the player has typed must stay.</summary>
    private void Open(UserRep recipient, Conversation? conversation)
    {
        if (!IsShown || ConversationSwitcher.RecipientUserRep?.UserId != recipient.UserId)
            ConversationSwitcher.ShowConversation(recipient, conversation);
    }
}
