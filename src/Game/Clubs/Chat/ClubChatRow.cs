using DataMainServer.ClubService;
using Engine;
using Externals;

namespace Game;

/// <summary>A line of the club's chat, of whatever kind.</summary>
public abstract class ClubChatRow : ChatRow
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public MessageDataWithUserRep MessageDataWithUserRep { get; private set; } = new();

    public MessageData Data { get; private set; } = new();

    public override long Timestamp => Data.SendTimestamp;

    /// <summary>Under a message of the player's own that the server hasn't taken.</summary>
    public SceneObject? NotSentMark { get; init; }

    /// <summary>What a touch on the message offers.</summary>
    public DisplayTooltipWithOptionsOnTouch? Options { get; init; }

    [field: Inject]
    protected ClubInfoRepresentation Club { get; } = null!;

    protected string SenderName => MessageDataWithUserRep.UserRep?.Name ?? "?";

    /// <summary>Null for one who is no member.</summary>
    protected ClubMember? Sender => Club.GetClubMemberInfo(Data.UserId);

    public void SetMessage(MessageDataWithUserRep message)
    {
        Keep(message);
        // The list is the target: deleting replaces this very row, maybe before the answer is heard.
        Options?.Set(() => ClubHelpers.GetOptionsOnMember(
            new() { UserRep = MessageDataWithUserRep.UserRep, ClubMember = Sender },
            new() { UserRep = userRepStorage.UserRepData, ClubMember = Club.SelfMember }, rpcTarget: Transform.Parent!, container, Data),
            SenderName);
        Show();
    }

    /// <summary>The server has the message, and has given it its true time.</summary>
    public void Confirm(MessageDataWithUserRep stored)
    {
        Keep(stored);
        NotSentMark?.Active = false;
    }

    protected abstract void Show();

    private void Keep(MessageDataWithUserRep message) => (MessageDataWithUserRep, Data) = (message, message.MessageData ?? new());
}
