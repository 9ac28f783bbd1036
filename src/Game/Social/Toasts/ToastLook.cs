using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>How short messages look: a plaster pill with its object at the front, free of the screen's edge.</summary>
internal static class ToastLook
{
    /// <summary>What the screens on which it appears leave free for it, from their top.</summary>
    public const float Room = 88;

    private const float AboveDialogs = 1500, Height = 56, PictureSize = 40, LongestLine = 400;

    /// <summary>In small windows it stays large enough to be read; all that stands beside its words then takes so much at most.</summary>
    private const float LeastScale = 0.85f, BesideLine = 200;

    public static ScreenObject Build()
    {
        // Menus are turned round in languages read from the right, the table is not.
        bool isAtRight = Reading.IsFromRight && World.Current.Find<MainMenuUI>() is not null;
        var disc = new Painted { Draw = DrawDisc, TakesPointer = false };
        var sign = new SignGraphic { Ink = SKColors.White, TakesPointer = false };
        var mark = Square("Mark", disc);
        sign.TakesPointer = false;
        new ScreenObject("Sign") { Place = (At.Center, 0, 0, 24, 24), Components = [sign] }.Transform.SetParent(mark.Transform, keepWorldPlace: false);
        var button = new Button { TakesFocus = false };
        var text = Writing.Lines(2, "", Theme.Strong(17));
        var room = new LayoutElement { PreferredHeight = Height };
        var image = new Image { PreservesAspect = true };
        var user = new UserView { AvatarImage = new PlayerPicture { Ring = SKColors.White }, OpensProfile = false };
        GlazedButton chat = new() { Sign = Signs.Chat, TakesFocus = false }, friends = new() { Sign = Signs.People, TakesFocus = false };
        var panel = new ScreenObject("Panel")
        {
            Place = (isAtRight ? At.TopRight : At.TopLeft, isAtRight ? -Theme.ScreenMargin : Theme.ScreenMargin, 0, 300, Height),
            Components =
            [
                new Panel { Radius = Height / 2 }, button, new ReadingOrder(), new SizeFitter { Width = FitMode.Preferred },
                new RowLayout { Padding = new Edges(8, 0, 8, 0), Spacing = 12, Alignment = At.Left },
            ],
            Children =
            [
                mark, Square("Image", image), Square("Sender", user.AvatarImage, user),
                new ScreenObject("Text") { Components = [text, room] },
                Square("OpenChat", chat).With(FingerRoom.InTheOpen(PictureSize)),
                Square("OpenFriends", friends).With(FingerRoom.InTheOpen(PictureSize)),
                new ScreenObject("End") { Components = [new LayoutElement { PreferredWidth = 4 }] },
            ],
        };
        var place = new ToastPlace { Panel = panel.Rect };
        var canvas = new ScreenCanvas { Depth = AboveDialogs, LeastScale = LeastScale };
        return new ScreenObject("Notification")
        {
            Components =
            [
                canvas,
                new InGameNotification
                {
                    NotificationPanel = panel.Rect, BackgroundColorImg = disc, Sign = sign, NormalNotificationText = text, Image = image,
                    PanelButton = button, UserView = user, OpenChatButton = chat, OpenFriendsButton = friends,
                    WayOut = () => place.WayOut,
                    Settle = () =>
                    {
                        room.PreferredWidth = MathF.Min(MathF.Ceiling(text.PreferredWidth), MathF.Min(LongestLine, canvas.Rect.Width - BesideLine));
                        Layouts.RebuildNow(panel.Rect);
                        place.Settle();
                    },
                },
            ],
            Children =
            [
                new ScreenObject("Line")
                {
                    Rect = { AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.Top, SizeDelta = new(0, Height) },
                    Components = [place], Children = [panel],
                },
            ],
        };
    }

    private static ScreenObject Square(string name, params Component[] parts) => new(name)
    {
        Components = [.. parts, new LayoutElement { MinWidth = PictureSize, PreferredWidth = PictureSize, PreferredHeight = PictureSize }],
    };

    /// <summary>White, for it takes the colour of the message.</summary>
    private static void DrawDisc(SKCanvas canvas, SKSize size)
    {
        using var disc = Shape.Circle(size.Width / 2, size.Height / 2, size.Width / 2);
        canvas.Fill(disc, SKColors.White);
    }
}
