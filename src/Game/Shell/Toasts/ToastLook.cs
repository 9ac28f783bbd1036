/*
 * Builds the toast's tree of objects and paints its tile. Build makes the controls first, lays
 * them out in a row on one panel and hands the same objects to InGameNotification, which works
 * them from then on. The tile is painted in two layers, a white ground that is tinted with the
 * message's colour and a glaze over it that keeps its own colours.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>How short messages look.</summary>
internal static class ToastLook
{
    /// <summary>
    /// The depth is also greater than the 1400 of InGameWarning, so a toast lies over a warning.
    /// </summary>
    private const float AboveDialogs = 1500, Width = 400, FromTop = -96, PictureSize = 48;

    public static ScreenObject Build()
    {
        // Neither this button nor the two glazed ones take focus, so a toast that comes in doesn't
        // draw it away from what the player is using.
        var (ground, button) = (new Painted { Draw = DrawGround, Reach = 24 }, new Button { TakesFocus = false });
        var text = new Label { Style = Theme.Name with { Color = SKColors.White }, Alignment = At.Left };
        var image = new Image { PreservesAspect = true };
        var user = new UserView { AvatarImage = new PlayerPicture { Ring = SKColors.White }, OpensProfile = false };
        GlazedButton chat = new() { Sign = Signs.Chat, TakesFocus = false }, friends = new() { Sign = Signs.People, TakesFocus = false };
        // The height of 64 is only a start, for SizeFitter follows the content: a row with a
        // picture needs 48 + 18 + 18 = 84. Of the width of 400 the padding leaves 352, and each
        // square shown takes 48 + 16 more from the text.
        var panel = new ScreenObject("Panel")
        {
            Place = (At.TopLeft, 0, FromTop, Width, 64),
            Components =
            [
                ground, button, new SizeFitter { Height = FitMode.Preferred },
                new RowLayout { Padding = new Edges(24, 18, 24, 18), Spacing = 16, Alignment = At.Left },
            ],
            Children =
            [
                new ScreenObject("Glaze")
                {
                    // Ignore keeps the row from giving the glaze a place of its own, so it can
                    // cover the whole panel, and without TakesPointer = false it would catch the
                    // presses meant for the button.
                    Fill = new(0),
                    Components = [new Painted { Draw = DrawGlaze, Reach = 24, TakesPointer = false }, new LayoutElement { Ignore = true }],
                },
                Square("Image", image), Square("Sender", user.AvatarImage, user),
                new ScreenObject("Text") { Components = [text, new LayoutElement { FlexibleWidth = 1 }] },
                Square("OpenChat", chat), Square("OpenFriends", friends),
            ],
        };
        // InGameNotification must get the very objects that sit in the panel; another instance
        // would be worked but not seen.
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

    /// <summary>
    /// The minimum width equals the preferred one, so a long text can't squeeze the picture or the
    /// buttons.
    /// </summary>
    private static ScreenObject Square(string name, params Component[] parts) => new(name)
    {
        Components = [.. parts, new LayoutElement { MinWidth = PictureSize, PreferredWidth = PictureSize, PreferredHeight = PictureSize }],
    };

    /// <summary>A tile that reaches over the left edge of the screen.</summary>
    private static SKPath Tile(SKSize size) => Shape.Round(new SKRect(-Theme.PanelRadius, 0, size.Width, size.Height), Theme.PanelRadius);

    /// <summary>White, for it takes the colour of the message.</summary>
    private static void DrawGround(SKCanvas canvas, SKSize size)
    {
        // The tile starts one corner radius left of the panel, so its rounded left corners lie
        // outside and only the right ones show.
        using var tile = Tile(size);
        canvas.Drop(tile, 6, 6, Theme.Shadow.WithAlpha(80));
        canvas.Fill(tile, SKColors.White);
    }

    /// <summary>The light on it, and an edge that parts it from whatever lies below.</summary>
    private static void DrawGlaze(SKCanvas canvas, SKSize size)
    {
        // It follows the same outline as the ground, but in a layer of its own: painted into the
        // ground, the edge would take on the message's colour too.
        using var tile = Tile(size);
        canvas.Fill(tile, Theme.Sea.Tint(0.5f).Alpha(0.22f), Theme.Shadow.Alpha(0.25f));
        canvas.Line(tile, 2.5f, Theme.Plaster);
    }
}
