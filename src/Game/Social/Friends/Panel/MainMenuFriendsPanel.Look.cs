using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class MainMenuFriendsPanel
{
    /// <summary>Above the menu, below all dialogs.</summary>
    private const float Depth = 10;

    /// <summary>In a tall window only its buttons stay.</summary>
    private const float TallWelcome = 100;

    public static ScreenObject Build()
    {
        var (whole, welcome, background) = (new GroupAlpha(), new GroupAlpha(), new Button { TakesFocus = false });
        var columns = PauseMenuConversations.Build(out var conversations, WelcomeCard(welcome));
        conversations.FoldWhereTall(below: TallWelcome);
        return new ScreenObject("FriendsPanel")
        {
            Active = false,
            Components =
            [
                new ScreenCanvas { Depth = Depth }, new DialogFit { Panel = columns.Rect }, whole, new FocusScope(),
                new MainMenuFriendsPanel
                {
                    Conversations = conversations, BackgroundCloseButton = background, Welcome = welcome,
                    Columns = new(whole, (conversations.ListColumn, 1), (conversations.ConversationColumn, -1)),
                },
            ],
            Children = [new ScreenObject("Background") { Fill = new(0), Components = [new Backdrop(), background] }, columns],
        };
    }

    private static ScreenObject WelcomeCard(GroupAlpha group) => new ScreenObject("Welcome")
    {
        Fill = new(0), Components = [new Panel { Radius = Theme.DialogRadius }, group, new ReadingOrder()],
        Children =
        [
            new ScreenObject("View") { Fill = new(16, 16, 16, 256), Children = [CafeArt.Terrace()] }.NotInTallDialog(),
            new ScreenObject("Title")
            {
                Place = (At.Bottom, 0, 180, 640, 52), Components = [Writing.Line(LocText.OFFER_INVITE_FRIENDS, Theme.Title, At.Center)],
            }.NotInTallDialog(),
            new ScreenObject("Text") { Place = (At.Bottom, 0, 120, 600, 56), Components = [SocialLook.Sentence(LocText.ADD_FRIEND_HINT)] }.NotInTallDialog(),
            new ScreenObject("SentRequests")
            {
                Place = (At.Bottom, -158, 40, 300, 62),
                Components =
                [
                    new GlazedButton { Text = LocText.FRIEND_SENT_REQUESTS_TITLE }, new OpensDialog(FriendsSentRequestsDialog.Path),
                ],
            }.InTallDialog(static place => place.Place(At.Bottom, -141, 20, 270, 60)),
            new ScreenObject("InviteFriends")
            {
                Place = (At.Bottom, 158, 40, 300, 62),
                Components =
                [
                    new GlazedButton { Text = LocText.FRIEND_INVITATION_BUTTON, Sign = Signs.AddPerson, Kind = ButtonKind.Lemon },
                    new FriendInviteButton(),
                ],
            }.InTallDialog(static place => place.Place(At.Bottom, 141, 20, 270, 60)),
        ],
    }.InTallDialog(static place =>
    {
        place.Stretch();
        (place.AnchorMax, place.Pivot, place.SizeDelta, place.AnchoredPosition) = (At.BottomRight, At.Bottom, new(0, TallWelcome), default);
    });
}

/// <summary>Makes the button beside it open the invitation for those who don't play yet, which shrinks back into it.</summary>
public sealed class FriendInviteButton : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () =>
        dialogManager.CreateDialog<DialogFadeTo>(SharingInviteDialog.Path)!.SetFadeOutTransform(Rect);
}
