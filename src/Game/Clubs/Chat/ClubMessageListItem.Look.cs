/*
 * Builds a member's message in two forms, the player's own and the others', and draws the sender's
 * name and rank. Build makes the parts, hands them to the component and lets ChatRowLook arrange
 * them. ShowSender touches only name, rank sign and their colour, so it can be repeated at each
 * change in the club without redrawing the message.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;

namespace Game;

public sealed partial class ClubMessageListItem
{
    public static readonly Template<ClubChatRow> Own = new(() => Build(isOwn: true)), Other = new(() => Build(isOwn: false));

    private static ScreenObject Build(bool isOwn)
    {
        ScreenObject face = ChatRowLook.Face(out var userView), words = MessageBubble.Build(isOwn, out var bubble);
        // Only others' messages get a translation and only the player's own a mark for not being
        // sent. One of the two is therefore null in either form, and code that uses them must
        // allow for that.
        ScreenObject? translation = isOwn ? null : TranslateMessageListItem.Build(bubble), notSent = isOwn ? ClubChatLook.NotSent() : null;
        Label name = new() { MaxLines = 1, Alignment = At.Left },
            time = new() { Style = Theme.Plain(15), Alignment = At.Left, Wrap = false };
        var rank = new SignGraphic { Weight = 2.6f };
        var row = new ClubMessageListItem
        {
            Bubble = bubble, UserView = userView, NameText = name, SendTimeText = time, RankImage = rank, NotSentMark = notSent,
            Options = words.AddComponent(new DisplayTooltipWithOptionsOnTouch()),
            Translation = translation?.GetComponent<TranslateMessageListItem>(),
        };
        var heading = ChatRowLook.Heading(
            isOwn, new ScreenObject("Rank") { Components = [rank, new LayoutElement { MinWidth = 17 }] },
            new ScreenObject("Sender") { Components = [name] },
            new ScreenObject("Time") { Components = [time, new LayoutElement { MinWidth = 42 }] });
        return ChatRowLook.Row(
            "Message", row, [heading, ChatRowLook.Spoken(isOwn, face, words, translation), .. notSent is null ? [] : new[] { notSent }]);
    }

    private void ShowSender()
    {
        var ink = ClubChatLook.InkOf(Sender);
        (NameText.Text, NameText.Style, RankImage.Ink) = (SenderName, Theme.Strong(15, ink), ink);
        // Without a sender there is no rank, which gives the exit sign. Ranks other than leader
        // and normal member share the shield.
        RankImage.Sign = Sender?.Rank switch
        {
            null => Signs.Exit,
            ClubMemberRank.Leader => ChatSigns.Crown,
            ClubMemberRank.NormalMember => Signs.Person,
            _ => ChatSigns.Shield,
        };
    }
}
