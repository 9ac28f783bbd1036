using DataMainServer;
using DataMainServer.PrivateChat;
using Engine;
using Externals;

namespace Game;

/// <summary>One message of a private conversation. A touch on it shows when it was sent.</summary>
public sealed partial class MessageListItem : ChatRow
{
    /// <summary>What one player says within this time stands together, under one face.</summary>
    private static readonly TimeSpan Breath = TimeSpan.FromMinutes(5);

    public ConversationMessage Message { get; private set; } = new();

    public UserRep? User { get; private set; }

    public override long Timestamp => Message.MessageTimestampUTC;

    public bool IsBubbleElementsEnabled => Bubble.HasTail;

    public required MessageBubble Bubble { get; init; }

    public required Button MessageButton { get; init; }

    public required UserView UserView { get; init; }

    public required SceneObject Details { get; init; }

    public required Label LocalTimeText { get; init; }

    /// <summary>The player's own words need none.</summary>
    public TranslateMessageListItem? Translation { get; init; }

    public void SetMessage(ConversationMessage message, UserRep? user)
    {
        (Message, User) = (message, user);
        string text = message.Message ?? "";
        if (!ChatMessageJsonBase.StartsWithPrefix(text)) Bubble.ShowText(text);
        else if (user is not null && ChatMessageJson.FromText(text)?.Type == CustomJsonType.CLUB_JOIN_SUGGESTION
            && ChatMessageJson<ClubJoinSuggestionData>.FromText(text) is { } invitation)
            Bubble.Hold<ClubInvitationItem>(() => new ClubInvitationItem().Build(Bubble.IsOwn), ClubInvitationItem.Margin)
                .Set(user, invitation.DataT);
        else if (!Bubble.ShowMedia(text))
            LogUtil.LogError($"Message {message.MessageId} has zuvo prefix but could not be parsed correctly.");
        Translation?.Set(text, user);
        UserView.Set(user, delayAvatarRenderingOneFrame: false, ignoreIfWouldChangeToSavePictureUrl: false);
        LocalTimeText.Text = $"{MessageLocalTime:d}, {MessageLocalTime:t}";
    }

    public void SetBubbleElements(bool isShown) => UserView.SceneObject.Active = Bubble.HasTail = isShown;

    public override void Highlight(float delay, float fadeSeconds) => Bubble.Highlight(delay, fadeSeconds);

    public override void Follow(ChatRow? older)
    {
        base.Follow(older);
        SetBubbleElements(
            older is not MessageListItem before || ChatMessageJsonBase.StartsWithPrefix(Message.Message)
            || before.Message.SourceUserId != Message.SourceUserId || Timestamp - before.Timestamp > Breath.Ticks);
    }

    protected override void OnCreated() => MessageButton.Clicked += () => Details.Active = !Details.Active;
}
