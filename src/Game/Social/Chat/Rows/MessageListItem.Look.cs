using Engine;
using Externals;

namespace Game;

public sealed partial class MessageListItem
{
    public static readonly Template<MessageListItem> Sent = new(() => Build(isOwn: true)), Received = new(() => Build(isOwn: false));

    private static ScreenObject Build(bool isOwn)
    {
        ScreenObject face = ChatRowLook.Face(out var userView), words = MessageBubble.Build(isOwn, out var bubble);
        var translation = isOwn ? null : TranslateMessageListItem.Build(bubble);
        var time = new Label { Style = Theme.Plain(15, Theme.InkSoft) };
        var details = ChatRowLook.Footnote("Details", isOwn, time);
        var row = new MessageListItem
        {
            Bubble = bubble, MessageButton = words.AddComponent(new Button { TakesFocus = false }), UserView = userView, Details = details,
            LocalTimeText = time, Translation = translation?.GetComponent<TranslateMessageListItem>(),
        };
        return ChatRowLook.Row("Message", row, ChatRowLook.Spoken(isOwn, face, words, translation), details);
    }
}
