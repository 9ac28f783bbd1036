using Engine;
using Externals;

namespace Game;

/// <summary>What the two players' cards have of friendship: a way to write to a friend, and one to make the opponent one.</summary>
public sealed class TableFriends : Component
{
    /// <summary>From the middle of a card to its button, and from its upper edge.</summary>
    private const float Aside = 77, Down = 42, Size = 36;

    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;

    public required OpenConversationButton PlayerOneConversation { get; init; }

    public required OpenConversationButton PlayerTwoConversation { get; init; }

    public required AddFriendButtonVersionSelector AddFriendButtons { get; init; }

    /// <summary>It fills the players' column.</summary>
    /// <param name="opponentTop">From the top of the column to that of the upper card.</param>
    /// <param name="playerTop">From its foot to the top of the lower card.</param>
    public static ScreenObject Build(float opponentTop, float playerTop)
    {
        var (one, two) = (Conversation("WriteToPlayer"), Conversation("WriteToOpponent"));
        var (round, worded) = (AddFriend(hasWords: false), AddFriend(hasWords: true));
        one.Rect.Place(At.Bottom, Aside, playerTop - Down - Size, Size, Size);
        two.Rect.Place(At.Top, Aside, -opponentTop - Down, Size, Size);
        round.Rect.Place(At.Top, Aside, -opponentTop - Down, Size, Size);
        worded.Rect.Place(At.Top, 0, -opponentTop - 202, 186, 36);
        return new ScreenObject("Friends")
        {
            Fill = new(0), Children = [one, two, round, worded],
            Components =
            [
                new TableFriends
                {
                    PlayerOneConversation = one.GetComponent<OpenConversationButton>()!,
                    PlayerTwoConversation = two.GetComponent<OpenConversationButton>()!,
                    AddFriendButtons = new(round.GetComponent<AddFriendButton>()!, worded.GetComponent<AddFriendButton>()!),
                },
                // There, the opponent's card leads to both.
                TallPlace.FoldedAway(),
            ],
        };
    }

    protected override void OnStarted()
    {
        var opponent = gameDataProvider.Data.UserAt(launchSettings.Player2.SeatId);
        PlayerOneConversation.AssignPlayer(gameDataProvider.Data.UserAt(launchSettings.Player1.SeatId));
        PlayerTwoConversation.AssignPlayer(opponent);
        if (launchSettings.GameType == GameType.NETWORK) AddFriendButtons.SelectVersion().AssignPlayer(opponent);
    }

    private static ScreenObject Conversation(string name)
    {
        var button = new GlazedButton { Sign = Signs.Mail };
        var marker = new ScreenObject("UnreadMarker")
        {
            Active = false, Place = (At.TopRight, 8, 8, 22, 22), Components = [new Badge { Text = "!", TakesPointer = false }],
        };
        return new ScreenObject("Conversation")
        {
            Components = [new OpenConversationButton { StartChatButton = button, UnreadMarker = marker }],
            Children = [new ScreenObject(name) { Active = false, Fill = new(0), Components = [button], Children = [FingerRoom.Around(Size, Size), marker] }],
        };
    }

    private static ScreenObject AddFriend(bool hasWords)
    {
        var button = new GlazedButton { Sign = Signs.AddPerson };
        return new ScreenObject("Befriend")
        {
            Active = false, Rect = { Hub = At.Center }, Components = [new AddFriendButton { Button = button, HasWords = hasWords }],
            Children =
            [
                new ScreenObject("AddFriend")
                {
                    Fill = new(0), Components = [button, new PulseScale { Enabled = false }], Children = [FingerRoom.Around(Size, Size)],
                },
            ],
        };
    }
}
