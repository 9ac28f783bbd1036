using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// How short messages look. They have the upper corner of the screen, where most dialogs leave room, and where the close button
/// never is.
/// </summary>
internal static class ToastLook
{
    /// <summary>From the top of the screen, for messages of two lines.</summary>
    public const float Room = 104;

    private const float AboveDialogs = 1500, Width = 400, PictureSize = 48;

    public static ScreenObject Build()
    {
        // Menus are turned round in languages read from the right, the table is not.
        bool isAtRight = Reading.IsFromRight && World.Current.Find<MainMenuUI>() is not null;
        var ground = new Painted { Draw = (canvas, size) => DrawGround(canvas, size, isAtRight), Reach = 24 };
        var glaze = new Painted { Draw = (canvas, size) => DrawGlaze(canvas, size, isAtRight), Reach = 24, TakesPointer = false };
        var button = new Button { TakesFocus = false };
        var text = new Label { Style = Theme.Name with { Color = SKColors.White }, Alignment = At.Left };
        var image = new Image { PreservesAspect = true };
        var user = new UserView { AvatarImage = new PlayerPicture { Ring = SKColors.White }, OpensProfile = false };
        GlazedButton chat = new() { Sign = Signs.Chat, TakesFocus = false }, friends = new() { Sign = Signs.People, TakesFocus = false };
        var panel = new ScreenObject("Panel")
        {
            Place = (isAtRight ? At.TopRight : At.TopLeft, 0, -Theme.BetweenPanels, Width, 64),
            Components =
            [
                ground, button, new ReadingOrder(), new SizeFitter { Height = FitMode.Preferred },
                new RowLayout { Padding = new Edges(24, 18, 24, 18), Spacing = 16, Alignment = At.Left },
            ],
            Children =
            [
                new ScreenObject("Glaze") { Fill = new(0), Components = [glaze, new LayoutElement { Ignore = true }] },
                Square("Image", image), Square("Sender", user.AvatarImage, user),
                new ScreenObject("Text") { Components = [text, new LayoutElement { FlexibleWidth = 1 }] },
                Square("OpenChat", chat), Square("OpenFriends", friends),
            ],
        };
        return new ScreenObject("Notification")
        {
            Components =
            [
                new ScreenCanvas { Depth = AboveDialogs },
                new InGameNotification
                {
                    NotificationPanel = panel.Rect, BackgroundColorImg = ground, NormalNotificationText = text, Image = image,
                    PanelButton = button, UserView = user, OpenChatButton = chat, OpenFriendsButton = friends,
                },
            ],
            Children = [panel],
        };
    }

    private static ScreenObject Square(string name, params Component[] parts) => new(name)
    {
        Components = [.. parts, new LayoutElement { MinWidth = PictureSize, PreferredWidth = PictureSize, PreferredHeight = PictureSize }],
    };

    /// <summary>A tile that reaches over the edge of the screen.</summary>
    private static SKPath Tile(SKSize size, bool isAtRight)
    {
        var (left, right) = isAtRight ? (0, size.Width + Theme.PanelRadius) : (-Theme.PanelRadius, size.Width);
        return Shape.Round(new SKRect(left, 0, right, size.Height), Theme.PanelRadius);
    }

    /// <summary>White, for it takes the colour of the message.</summary>
    private static void DrawGround(SKCanvas canvas, SKSize size, bool isAtRight)
    {
        using var tile = Tile(size, isAtRight);
        canvas.Drop(tile, 6, 6, Theme.Shadow.WithAlpha(80));
        canvas.Fill(tile, SKColors.White);
    }

    /// <summary>The light on it, and an edge that parts it from whatever lies below.</summary>
    private static void DrawGlaze(SKCanvas canvas, SKSize size, bool isAtRight)
    {
        using var tile = Tile(size, isAtRight);
        canvas.Fill(tile, Theme.Sea.Tint(0.5f).Alpha(0.22f), Theme.Shadow.Alpha(0.25f));
        canvas.Line(tile, 2.5f, Theme.Plaster);
    }
}
