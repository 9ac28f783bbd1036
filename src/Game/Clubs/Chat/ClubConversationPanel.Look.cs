/*
 * Lays out the club's chat: the head with its two buttons, the clash strip, the message list and
 * the input. Build makes the controls first, hands the ones the panel works with to its required
 * properties and places the same instances in the tree. The headline fills emblem, flag, name and
 * online count by itself, so the panel doesn't touch them.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class ClubConversationPanel
{
    /// <summary>Fills its parent, as a private conversation does.</summary>
    public static readonly Template<ClubConversationPanel> Template = new(Build);

    private static ScreenObject Build()
    {
        GlazedButton close = new() { Sign = Signs.Close }, club = new() { Sign = Signs.Home, Kind = ButtonKind.Sea },
            mode = new() { Sign = ChatSigns.Horn };
        var headline = new ClubHeadline { NameText = Writing.Line("", Theme.Round(23)), OnlineText = Writing.Line("", Theme.Caption) };
        var list = MessageList.Build(out var messages);
        // Needs the Rect of the list, so the list is built first. The insets leave out the head
        // above and the input below.
        var clash = ClashChatStrip.Build(list.Rect, new(14, ConversationPanel.HeadHeight, 14, ChatInput.Height));
        // The mode button stands in the input's foot but belongs to the panel, which switches off
        // this whole object, with its 52 of width, when the player may not announce.
        var foot = ChatInput.Build(
            out var input, new ScreenObject("Announce") { Components = [mode, new LayoutElement { MinWidth = 52, PreferredWidth = 52 }] });
        return new ScreenObject("ClubConversation")
        {
            Fill = new(0),
            Components =
            [
                new Panel(), new ReadingOrder(), headline,
                new ClubConversationPanel { Messages = messages, Input = input, CloseButton = close, ClubButton = club, ModeButton = mode },
            ],
            Children =
            [
                new ScreenObject("Emblem") { Box = (18, 11, 64, 64), Components = [headline.Emblem] },
                ConversationPanel.HeadLine(
                    "Name", 15, buttons: 2, new("Flag") { Components = [headline.Flag, new LayoutElement { MinWidth = 26 }] },
                    new("Text") { Components = [headline.NameText] }),
                ConversationPanel.HeadLine("Online", 45, buttons: 2, new ScreenObject("Text") { Components = [headline.OnlineText] }),
                ConversationPanel.HeadButton("ViewClub", club, 1), ConversationPanel.HeadButton("CloseConversation", close, 0), clash, list, foot,
            ],
        };
    }
}
