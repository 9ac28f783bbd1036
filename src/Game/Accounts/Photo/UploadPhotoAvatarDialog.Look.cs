/*
 * Builds the screen of the photo dialog and wires its parts together. Build creates the
 * UploadPhotoAvatarDialog with its controls first, then places those same instances in the tree,
 * so that the logic acts on what is seen. The three steps, choosing, cropping and stored, fill the
 * same area, and their FadeInOut components decide which one shows. The small helpers below give
 * the steps a common layout.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class UploadPhotoAvatarDialog
{
    /// <summary>
    /// Inner is 528: the width less the margin of 36 that Step leaves on either side.
    /// </summary>
    private const float Width = 600, Inner = Width - 72;

    public static ScreenObject Build()
    {
        // Made ahead of the rest because it is needed twice: the cropper listens to it, and the
        // tree shows it under the cropper.
        var zoom = new SlideBar();
        var upload = new UploadPhotoAvatarDialog
        {
            MainContent = new() { DisableByDefault = false }, CroppingContent = new(), FinalizeContent = new(), SuggestionArrows = new(),
            LoadingLayer = new(), Cropper = new ImageCropper { Window = 300, Zoom = zoom }, Preview = new() { Ring = SKColors.White },
            Fee = new ChargesFee(),
            GalleryButton = new GlazedButton
            {
                Text = LocText.UPLOAD_PHOTO_DIALOG_OPEN_GALLERY, Sign = Signs.Picture, Kind = ButtonKind.Lemon,
            },
            BackButton = new GlazedButton { Text = LocText.CANCEL_BUTTON },
            AcceptButton = new GlazedButton { Text = LocText.UPLOAD_PHOTO, Kind = ButtonKind.Lemon },
            FinalizeButton = new GlazedButton { Text = LocText.DONE_BUTTON, Kind = ButtonKind.Lemon },
        };
        // ChargesFee builds its own object, so it is only positioned here. It is a sibling of the
        // steps and therefore stays in place while they fade.
        var fee = upload.Fee.Build();
        fee.Rect.Place(At.TopRight, -80, -28, 120, 40);
        return DialogScreen.Around(new DialogFadeTo(), new ScreenObject("UploadPhoto")
        {
            Place = (At.Center, 0, 0, Width, 616),
            Components = [new DialogFrame { Title = LocText.UPLOAD_PHOTO_AVATAR_TITLE, Thing = PhotoArt.Camera, TitleRoom = 128 }, upload],
            Children =
            [
                fee,
                Step("Choosing", upload.MainContent,
                    Terrace(new PlayerPicture { Ring = SKColors.White }, new ShowSelfAvatarImage()),
                    Sentence(LocText.USE_PHOTO_AVATAR_PROMPT),
                    new ScreenObject("Choose") { Place = (At.Bottom, 0, 0, 320, 60), Components = [upload.GalleryButton] }),
                Step("Cropping", upload.CroppingContent,
                    new ScreenObject("Cropper")
                    {
                        Place = (At.Top, 0, 0, Inner, 332), Components = [upload.Cropper],
                        Children =
                        [
                            new ScreenObject("Arrows")
                            {
                                // At 268 a side, the arrows lie within the cropper's window of
                                // 300, 16 in from its edge. Their group doesn't block the pointer,
                                // so a drag that begins on them still reaches the cropper.
                                Place = (At.Center, 0, 0, 268, 268),
                                Components = [new GroupAlpha { BlocksPointer = false }, upload.SuggestionArrows],
                                Children =
                                [
                                    Arrow(At.Left, Signs.Left), Arrow(At.Right, Signs.Right),
                                    Arrow(At.Top, Signs.Up), Arrow(At.Bottom, Signs.Down),
                                ],
                            },
                            new ScreenObject("Loading")
                            {
                                Place = (At.Center, 0, 0, 104, 104), Components = [new GroupAlpha(), upload.LoadingLayer, new Panel()],
                                Children = [new ScreenObject("Spinner") { Fill = new(22), Components = [new Spinner()] }],
                            },
                        ],
                    },
                    ZoomSign(-190, Signs.Minus), ZoomSign(190, Signs.Plus),
                    new ScreenObject("Zoom") { Place = (At.Top, 0, -344, 320, 36), Components = [zoom] },
                    new ScreenObject("Hint")
                    {
                        Place = (At.Top, 0, -386, Inner, 28),
                        Components = [Writing.Line(LocText.UPLOAD_PHOTO_DIALOG_FINALIZATION_TEXT, Theme.Body, At.Center)],
                    },
                    new ScreenObject("Back") { Place = (At.BottomLeft, 0, 0, 220, 60), Components = [upload.BackButton] },
                    new ScreenObject("Accept") { Place = (At.BottomRight, 0, 0, 292, 60), Components = [upload.AcceptButton] }),
                Step("Stored", upload.FinalizeContent,
                    Terrace(upload.Preview),
                    Sentence(LocText.PHOTO_STORED_TEXT),
                    new ScreenObject("Done") { Place = (At.Bottom, 0, 0, 320, 60), Components = [upload.FinalizeButton] }),
            ],
        });
    }

    /// <summary>
    /// The margins leave 528 by 488 of the 600 by 616 panel. In the cropping step that holds the
    /// cropper down to 332, the slider from 344 to 380, the hint from 386 to 414 and the buttons
    /// from 428; a change to one height has to be weighed against the others.
    /// </summary>
    private static ScreenObject Step(string name, FadeInOut fade, params ScreenObject[] parts) =>
        new(name) { Fill = new(36, 96, 36, 32), Components = [new GroupAlpha(), fade], Children = [.. parts] };

    /// <summary>
    /// Serves the first and the last step, with the current picture in one and the new one in the
    /// other. It is as high as the cropper, so the picture area keeps its size from step to step.
    /// </summary>
    private static ScreenObject Terrace(params Component[] portrait) => new("Terrace")
    {
        Place = (At.Top, 0, 0, Inner, 332), Components = [new Harbour { Seen = Harbour.Town, Radius = Theme.PanelRadius }],
        Children = [new ScreenObject("Portrait") { Place = (At.Center, 0, 0, 236, 236), Components = portrait }],
    };

    /// <summary>
    /// Starts 16 below the terrace and ends at 412, which leaves another 16 above the button.
    /// </summary>
    private static ScreenObject Sentence(string text) =>
        new("Sentence") { Place = (At.Top, 0, -348, Inner, 64), Components = [Notice.Text(text)] };

    /// <summary>
    /// The anchor alone puts each arrow at the middle of its side.
    /// </summary>
    private static ScreenObject Arrow(System.Numerics.Vector2 at, string sign) =>
        new("Arrow") { Place = (at, 0, 0, 36, 36), Components = [new SignGraphic { Sign = sign, Ink = SKColors.White, Weight = 3.4f }] };

    /// <summary>
    /// The slider reaches 160 to each side of the middle, so a sign at 190 stands 18 clear of its
    /// end. Its centre is at 362, level with the slider's.
    /// </summary>
    private static ScreenObject ZoomSign(float x, string sign) =>
        new("Sign") { Place = (At.Top, x, -350, 24, 24), Components = [new SignGraphic { Sign = sign, Ink = Theme.InkSoft }] };
}
