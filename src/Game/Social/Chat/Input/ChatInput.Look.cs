using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ChatInput
{
    /// <summary>Of the row, and with its margins.</summary>
    public const float RowHeight = 52, Height = RowHeight + 30;

    private const float MediaWidth = 176, SendWidth = 64;
    private const int LongestMessage = 1000;

    /// <summary>Fills a chat's panel: the row stands at its foot, and the emotes slide in above it.</summary>
    /// <param name="beforeField">A button of the chat's own, as high as the row and as wide.</param>
    public static ScreenObject Build(out ChatInput input, ScreenObject? beforeField = null)
    {
        Button emotes = new(), gallery = new(), record = new();
        var field = new TextBox { Hint = LocText.CHAT_MESSAGE_PLACEHOLDER, CharacterLimit = LongestMessage };
        var send = new GlazedButton { Sign = Signs.Send, Kind = ButtonKind.Lemon };
        var pulse = new PulseScale { PlayOnAwake = false, Amplitude = 1.1f };
        var cost = new Price { Thing = Things.Bolt, Style = Theme.Round(17), IsCentred = true };
        var uploading = new ScreenObject("Uploading") { Active = false, Place = (At.Right, -14, 0, 26, 26), Components = [new Spinner()] };
        var mediaButtons = new GroupAlpha();
        var idle = new ScreenObject("Writing")
        {
            Fill = new(0), Components = [new RowLayout { Spacing = 8, ExpandHeight = true }],
            Children =
            [
                new ScreenObject("Media")
                {
                    Components = [new Well { Tone = Theme.Sea, Radius = 26 }, mediaButtons, new LayoutElement { MinWidth = MediaWidth }],
                    Children =
                    [
                        Medium("SendEmote", Signs.Smile, emotes, 0), Medium("SendPicture", Signs.Picture, gallery, 1),
                        Medium("Record", Signs.Microphone, record, 2),
                        new ScreenObject("Cost") { Place = (At.Right, -8, 0, 46, 30), Components = [cost] }, uploading,
                    ],
                },
                .. beforeField is null ? [] : new[] { beforeField },
                new ScreenObject("MessageField") { Components = [field, new LayoutElement { PreferredWidth = 0, FlexibleWidth = 1 }] },
            ],
        };
        var recorder = VoiceRecordUI.Build(idle, record, pulse);
        recorder.Rect.Stretch(0, 0, SendWidth + 10, 0);
        var controls = new ScreenObject("Controls")
        {
            Fill = new(0),
            Children =
            [
                recorder,
                new ScreenObject("Pulse")
                {
                    Place = (At.Right, 0, 0, SendWidth, RowHeight), Rect = { Hub = At.Center }, Components = [pulse],
                    Children = [new ScreenObject("SendMessage") { Fill = new(0), Components = [send] }],
                },
            ],
        };
        var blocked = new ScreenObject("Blocked")
        {
            Active = false, Fill = new(12, 0), Components = [Writing.Line(LocText.CHAT_ONLY_FRIENDS, Theme.Body, At.Center)],
        };
        var drawer = EmoteDrawer.Build();
        drawer.Rect.Stretch(0, 0, 0, Height - 8);
        input = new ChatInput
        {
            Field = field, SendButton = send, GalleryButton = gallery, EmoteButton = emotes, MediaButtons = mediaButtons, MediaCost = cost,
            VoiceRecorder = recorder.GetComponent<VoiceRecordUI>()!, Emotes = drawer.GetComponent<EmoteDrawer>()!, Uploading = uploading,
            Controls = controls, BlockedNote = blocked,
        };
        return new ScreenObject("Input")
        {
            Fill = new(0), Components = [input],
            Children =
            [
                new ScreenObject("Row")
                {
                    Rect =
                    {
                        AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, SizeDelta = new(-32, RowHeight),
                        AnchoredPosition = new(0, 17),
                    },
                    Children = [controls, blocked],
                },
                drawer,
            ],
        };
    }

    private static ScreenObject Medium(string name, string sign, Button button, int place)
    {
        var medium = ChatSigns.Quiet(name, sign, button);
        medium.Rect.Place(At.Left, 8 + (place * 39), 0, 39, RowHeight);
        return medium;
    }
}
