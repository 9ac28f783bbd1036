using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class AvatarDialog
{
    private const float Width = 1040, Height = 632, Right = 316, RightWidth = Width - Right - 12;

    /// <summary>In a tall window the portrait and the buttons stand side by side, above all that can be chosen.</summary>
    private const float TallLeft = 32, TallWidth = TallSheet.Width - TallLeft - 12, TallNiche = 190, TallColumn = 200;

    public static ScreenObject Build()
    {
        var faces = AvatarSelectionGroup.Build("Faces", columns: 11, tallColumns: 8, cell: 62, picture: 54);
        var glasses = AvatarSelectionGroup.Build("Glasses", columns: 11, tallColumns: 8, cell: 62, picture: 54);
        var frames = AvatarSelectionGroup.Build("Frames", columns: 8, tallColumns: 6, cell: 85, picture: 50, isFramed: true);
        faces.Rect.Box(Right, 120, RightWidth, 250);
        glasses.Rect.Box(Right, 404, RightWidth, 64);
        frames.Rect.Box(Right, 502, RightWidth, 112);
        faces.InTallDialog(TallLeft, 330, TallWidth, 186);
        glasses.InTallDialog(TallLeft, 548, TallWidth, 124);
        frames.InTallDialog(TallLeft, 704, TallWidth, 112);
        var close = new GlazedButton { Sign = Signs.Close };
        var editor = new AvatarDialog
        {
            Preview = new PlayerPicture { Ring = SKColors.White }, FrameTutorialHand = new TutorialHandController(),
            Faces = faces.GetComponent<AvatarSelectionGroup>()!, Glasses = glasses.GetComponent<AvatarSelectionGroup>()!,
            Frames = frames.GetComponent<AvatarSelectionGroup>()!,
            ConfirmButton = new GlazedButton { Text = LocText.CONFIRM_BUTTON, Kind = ButtonKind.Lemon },
            SocialPictureButton = new GlazedButton { Text = LocText.AVATAR_USE_FB_PICTURE, Sign = Signs.People },
            UploadPhotoButton = new GlazedButton { Text = LocText.UPLOAD_PHOTO, Sign = Signs.Picture },
        };
        var column = new ColumnLayout { Spacing = 14, ExpandWidth = true };
        var dialog = new DialogSimple { AutoEscapeClose = false, ClickOutsideToClose = false };
        var screen = DialogScreen.Around(dialog, new ScreenObject("AvatarEditor")
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components = [new DialogFrame { Title = LocText.AVATAR_TITLE, HasClose = false, TitleRoom = 44 }, editor, new TallSheet(TallSheet.Width, 834, 834)],
            Children =
            [
                new ScreenObject("Column")
                {
                    Box = (32, 96, 260, Height - 128), Components = [column, new TallDialog(isTall => column.Enabled = !isTall)],
                    Children =
                    [
                        new ScreenObject("Niche")
                        {
                            Components = [new Niche(), new LayoutElement { PreferredHeight = 280, FlexibleHeight = 1 }],
                            Children =
                            [
                                new ScreenObject("Preview")
                                {
                                    Place = (At.Center, 0, -8, 168, 168), Components = [editor.Preview, new SetFrameWhenChangingAvatar()],
                                }.InTallDialog(static place => place.LocalScale = new(0.8f)),
                            ],
                        }.InTallDialog(0, 0, TallNiche, TallColumn),
                        new ScreenObject("Buttons")
                        {
                            Components = [new ColumnLayout { Spacing = 14, ExpandWidth = true }],
                            Children =
                            [
                                new ScreenObject("Social")
                                {
                                    Components = [editor.SocialPictureButton, new LayoutElement { PreferredHeight = 50 }],
                                },
                                new ScreenObject("Upload")
                                {
                                    Components = [editor.UploadPhotoButton, new LayoutElement { PreferredHeight = 50 }],
                                },
                                new ScreenObject("Confirm") { Components = [editor.ConfirmButton, new LayoutElement { PreferredHeight = 60 }] },
                            ],
                        }.InTallDialog(TallNiche + 16, 0, TallSheet.Width - (2 * TallLeft) - TallNiche - 16, TallColumn),
                    ],
                }.InTallDialog(TallLeft, 96, TallSheet.Width - (2 * TallLeft), TallColumn),
                Heading(LocText.AVATAR_FACE, 90, 302), faces, Heading(LocText.AVATAR_GLASSES, 374, 520), glasses,
                Heading(LocText.FRAME, 472, 676), frames,
                new ScreenObject("Close") { Place = (At.TopRight, -24, -26, 44, 44), Components = [close] },
                new ScreenObject("Hand") { Fill = new(0), Components = [editor.FrameTutorialHand] },
            ],
        });
        editor.CancelButtons.AddRange(close, screen.Find("Background")!.GetComponent<Button>()!);
        return screen;
    }

    private static ScreenObject Heading(string text, float y, float tallY) =>
        new ScreenObject("Heading") { Box = (Right + 6, y, 400, 28), Components = [Writing.Line(text, Theme.Name)] }
            .InTallDialog(TallLeft + 6, tallY, 400, 28);

    /// <summary>A face from so near that its glasses can be told apart in a small circle.</summary>
    private sealed record CloseUp(Avatar Avatar) : IPortrait
    {
        private const float Nearer = 2.1f;

        public void Paint(SKCanvas canvas, float x, float y, float radius)
        {
            using var circle = Shape.Circle(x, y, radius);
            canvas.Save();
            canvas.ClipPath(circle, antialias: true);
            Avatar.ToPortrait().Paint(canvas, x, y + (radius * 0.1f), radius * Nearer);
            canvas.Restore();
        }
    }
}
