using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ConversationListItem
{
    public static readonly Template<ConversationListItem> Template =
        new(static () => new ConversationListItem { UserView = SocialLook.RowUser() }.Build());

    private const float Height = 76, Words = 80, End = 66;

    private readonly Button itemButton = new();
    private readonly GlazedButton
        playButton = new() { Sign = Signs.Die, Kind = ButtonKind.Sea }, spectateButton = new() { Sign = Signs.Eye, Kind = ButtonKind.Sea },
        chatButton = new() { Sign = Signs.Chat };
    private readonly Label
        messagePreview = new() { Style = Theme.Note, Alignment = At.Left, MaxLines = 1 },
        stateText = Writing.Line("", Theme.Caption, At.Right);
    private readonly Well currentGround = new() { Tone = Theme.Sea }, unreadGround = new() { Tone = Theme.Bloom, Alpha = 0.55f };
    private readonly Badge unreadIcon = new();
    private readonly PresenceDot onlineIndicator = new();

    private static StateLook Online => new(LocText.USER_STATE_ONLINE, PresenceDot.Online, Theme.LeafDeep);

    private static StateLook Playing => new(LocText.USER_STATE_PLAYING, PresenceDot.Playing, Theme.SeaDeep);

    private static StateLook Offline => new(LocText.USER_STATE_OFFLINE, PresenceDot.Offline, Theme.InkSoft.Tint(0.2f));

    private static StateLook Removed => new(LocText.REMOVED_TEXT, PresenceDot.Removed, Theme.TerracottaDeep);

    public void MarkAsRead(bool read)
    {
        unreadIcon.SceneObject.Active = unreadGround.SceneObject.Active = !read;
        unreadIcon.Text = Badge.Count(Conversation?.UnreadMessages ?? 0);
        messagePreview.Style = read ? Theme.Note : Theme.Caption;
    }

    private void ShowState(StateLook state) =>
        (stateText.Text, stateText.Style, onlineIndicator.Tone) =
            (Translator.LocalizedToUpper(state.Text), Theme.Strong(15, state.Ink), state.Dot);

    private ScreenObject Build() => new("Conversation")
    {
        Components =
        [
            new RowGround { Margins = (Words, 8) }, UserView, this, itemButton, new LayoutElement { PreferredHeight = Height },
            new ReadingOrder(),
        ],
        Children =
        [
            new ScreenObject("Unread") { Fill = new(0, 3), Components = [unreadGround] },
            new ScreenObject("Current") { Active = false, Fill = new(0, 3), Components = [currentGround] },
            SocialLook.Face(
                UserView, At.Left, 12, 0, 56, onlineIndicator.OnFace(),
                new ScreenObject("Count") { Place = (At.TopRight, -2, 4, 26, 26), Components = [unreadIcon] }),
            new ScreenObject("Name") { Fill = new(Words, 10, End + 96, 38), Components = [UserView.UsernameText!] },
            new ScreenObject("State") { Place = (At.TopRight, -End, -13, 94, 22), Components = [stateText] },
            new ScreenObject("Preview") { Fill = new(Words, 39, End, 13), Components = [messagePreview] },
            Action("Challenge", playButton), Action("Watch", spectateButton), Action("Write", chatButton),
        ],
    };

    private static ScreenObject Action(string name, GlazedButton button) =>
        new(name) { Place = (At.Right, -10, 2, 46, 46), Components = [button], Children = [FingerRoom.Around(46, 46)] };

    private readonly record struct StateLook(string Text, SKColor Dot, SKColor Ink);
}
