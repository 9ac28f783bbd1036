using Engine;
using Externals;

namespace Game;

public sealed partial class ConversationPanel
{
    public const float HeadHeight = 88;

    /// <summary>Fills its parent, which is at least 520 wide.</summary>
    public static readonly Template<ConversationPanel> Template = new(Build);

    /// <summary>A round button in the head of a chat, counted from its end.</summary>
    public static ScreenObject HeadButton(string name, GlazedButton button, int place) =>
        new(name) { Place = (At.TopRight, -18 - (place * 54), -21, 46, 46), Components = [button] };

    public static ScreenObject Build()
    {
        GlazedButton close = new() { Sign = Signs.Close }, options = new() { Sign = Signs.More }, gift = new() { Sign = Signs.Gift },
            play = new() { Sign = Signs.Die, Kind = ButtonKind.Sea };
        var face = new PlayerPicture();
        Label flag = new() { Style = Theme.Plain(20), Alignment = At.Left }, name = Writing.Line("", Theme.Round(23)),
            level = Writing.Line("", Theme.Note), coins = Writing.Line("", Theme.Strong(16, Theme.InkSoft));
        var header = new UserView
        {
            AvatarImage = face, FlagImage = flag, UsernameText = name, LevelText = level, CoinsText = coins, CanAdd = true, CanBlock = true,
        };
        var list = MessageList.Build(out var messages);
        list.Rect.Stretch(14, HeadHeight, 14, ChatInput.Height);
        var foot = ChatInput.Build(out var input);
        return new ScreenObject("Conversation")
        {
            Fill = new(0),
            Components =
            [
                new Panel(), new ReadingOrder(),
                new ConversationPanel
                {
                    Messages = messages, Input = input, Header = header, CloseButton = close, OptionsButton = options,
                    SendGiftButton = gift,
                    PlayButton = play,
                },
            ],
            Children =
            [
                new ScreenObject("Recipient") { Box = (20, 15, 58, 58), Components = [face, new SetFrameWhenChangingAvatar(), header] },
                HeadLine("Name", 15, buttons: 4, new("Flag") { Components = [flag, new LayoutElement { MinWidth = 26 }] },
                    new("Text") { Components = [name] }),
                HeadLine(
                    "Standing", 45, buttons: 4, new("Level") { Components = [level] },
                    new("Gap") { Components = [new LayoutElement { MinWidth = 2 }] },
                    new("Coin")
                    {
                        Components = [new ThingGraphic { Thing = Things.Coin, HasShadow = false }, new LayoutElement { MinWidth = 20 }],
                    },
                    new("Coins") { Components = [coins] }),
                HeadButton("PlayWithFriend", play, 3), HeadButton("SendGift", gift, 2), HeadButton("ConversationOptions", options, 1),
                HeadButton("CloseConversation", close, 0), list, foot,
            ],
        };
    }

    /// <summary>A line of words between the picture and so many buttons.</summary>
    public static ScreenObject HeadLine(string name, float top, int buttons, params ScreenObject[] parts) => new(name)
    {
        Rect =
        {
            AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.TopLeft, SizeDelta = new(-110 - (buttons * 54), 30),
            AnchoredPosition = new(90, -top),
        },
        Components = [new RowLayout { Spacing = 6, ExpandHeight = true, Alignment = At.Left }],
        Children = [.. parts],
    };
}
