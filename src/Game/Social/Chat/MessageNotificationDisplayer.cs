/*
 * Listens for private messages from Initialize until Dispose and decides for each whether a toast
 * and a sound are due. A handler in Handlers may claim the message first; what remains is read as
 * plain words or as a prefixed JSON message, and the sender is looked up among the friends to word
 * the toast.
 */
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Turns a private message into a toast, unless a screen that shows conversations claims it.</summary>
public sealed class MessageNotificationDisplayer(
    MainServerConnection mainServer, FriendsManager friendsManager, INotificationAudioPlayer audioPlayer) : IInitializable, IDisposable
{
    /// <summary>Those who take a message spare the player its toast.</summary>
    public HandlerList<MessageReceivedEvt> Handlers { get; } = new();

    public void Initialize() => mainServer.PrivateChatService.OnMessageReceived += OnMessageReceived;

    public void Dispose() => mainServer.PrivateChatService.OnMessageReceived -= OnMessageReceived;

    private void OnMessageReceived(MessageReceivedEvt received)
    {
        if (Handlers.TryHandle(received)) return;
        // Without a text or a sender there is nothing to word, so the message is passed over
        // silently.
        if (received.Message is not { Message: { } text, SourceUserId: { } senderId }) return;
        var rich = ChatMessageJson.FromText(text);
        // FromText also gives null for plain words, so the prefix tells a broken data message
        // apart and keeps raw JSON out of the toast.
        if (rich is null && ChatMessageJsonBase.StartsWithPrefix(text))
        {
            LogUtil.LogError("Message contains prefix but could not be parsed. In-game notification won't show.");
            return;
        }
        var friend = friendsManager.Get(senderId)?.UserRep;
        string? name = friend?.GetLocalizationFixedName();
        // A sender without a known name gets the general sentence, with nothing of the content
        // shown. Otherwise a data message supplies its own sentence, and plain words are quoted in
        // shortened form.
        InGameNotificationManagerSingleton.DisplayNotification(
            name is null ? LocText.NOTIFICATION_NEWMESSAGE : rich?.GetMessageBody(new() { Name = name }) ?? Reading.Quote(name, InGameNotificationBase.Truncate(text)),
            notificationType: InGameNotificationType.CHAT, extraData: friend);
        audioPlayer.ChatMessage();
    }
}
