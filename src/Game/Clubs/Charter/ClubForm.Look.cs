/*
 * Draws and arranges the club form in two layouts, a wide one given by each Box and a tall one
 * given by InTallDialog. The fields hold the controls that Show fills and Terms reads, so what the
 * player sees is the form's only copy of the terms. Build puts them into one tree: the scene with
 * house, pennant and boards above, then the rows of fields, the price and the button, and last the
 * cover used while waiting. PaintBoard draws the wood under the name and the description.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubForm
{
    /// <summary>
    /// Measures of the wide layout. The scene is 364 high and the fields start 16 below it, at 380;
    /// the second row starts 90 lower, at 470. The submit button begins at 776 and takes the rest
    /// of the page's width.
    /// </summary>
    private const float Scene = 364, Fields = Scene + 16, Last = 776, LastWidth = ClubLook.PageWidth - Last;

    /// <summary>
    /// Measures of the tall layout. Its scene ends at 176, and the rows of fields follow at 182,
    /// 264 and 346, that is 82 apart.
    /// </summary>
    private const float TallWidth = TallSheet.Width - 48, TallScene = 176;

    /// <summary>
    /// Terms reads a level that is empty or no number as 0. Three characters keep it at 999 or
    /// less.
    /// </summary>
    private readonly TextBox
        nameField = new() { Hint = LocText.CLUB_NAME, CharacterLimit = 20 },
        descriptionField = new() { Hint = LocText.DESCRIPTION, CharacterLimit = 200, IsMultiline = true },
        levelField = new() { CharacterLimit = 3 };

    /// <summary>Once founded, a club keeps its name.</summary>
    private readonly Label carvedName = Writing.Line("", Theme.Round(28, Paints.Cocoa), At.Center);

    /// <summary>
    /// Terms casts the index of the chosen tab straight to MemberAquireMethod, and Show casts it
    /// back, so the order of the names must match the enum's values.
    /// </summary>
    private readonly Tabs entryTabs = new() { Names = [LocText.OPEN, LocText.REQUEST_ONLY] };
    /// <summary>
    /// The two switches are independent here; OfficerPowers combines them into a single rank
    /// through ClubRights.
    /// </summary>
    private readonly CheckBox invitesToggle = new() { Text = LocText.REVIEW_REQUESTS }, expelsToggle = new() { Text = LocText.EXPEL };
    private readonly GlazedButton emblemButton = new() { Sign = Signs.Pencil };
    private readonly Button pennant = new() { TakesFocus = false };
    private readonly ClubEmblemImage emblem = new();
    private readonly CountryButton country = new();
    private readonly ChargesFee fee = new();
    private readonly FadeInOut cover = new();

    public GlazedButton SubmitButton { get; } = new() { Kind = ButtonKind.Lemon };

    /// <summary>
    /// As large as a page of the club dialog: the name is written on the house, the sentence on the sign beside it, and the pennant is
    /// tapped to change it.
    /// </summary>
    public ScreenObject Build(string submitText, bool canName)
    {
        SubmitButton.Text = submitText;
        var price = fee.Build();
        // Stands left of the submit button: from 640 to 760, which leaves a gap of 16 before 776.
        // Both have their middle at 508, so keep them together when moving one.
        price.Rect.Box(Last - 136, 488, 120, 40);
        price.InTallDialog(30, 430, 120, 40);
        var house = new ClubHouseView { HouseAt = 0.5f, HouseSize = 336 };
        return new ScreenObject("Form")
        {
            Fill = new(0), Components = [this],
            Children =
            [
                new ScreenObject("House")
                {
                    // The house has a size of its own, so it must be switched with the layout: 336
                    // fits the scene of 364, and 140 the tall one of 176.
                    Box = (0, 0, ClubLook.PageWidth, Scene), Components = [house, new TallDialog(isTall => house.HouseSize = isTall ? 140 : 336)],
                }.InTallDialog(0, 0, TallWidth, TallScene),
                new ScreenObject("Pennant") { Box = (96, 44, 190, 190), Components = [emblem, pennant] }.InTallDialog(12, 22, 128, 128),
                new ScreenObject("ChooseEmblem") { Box = (238, 184, 52, 50), Components = [emblemButton] }.InTallDialog(104, 116, 52, 50),
                Board(
                    "NameBoard", (396, 138, 324, 66), posts: 0,
                    new ScreenObject("ClubName") { Active = canName, Fill = new(9), Components = [nameField] },
                    new ScreenObject("CarvedName") { Active = !canName, Fill = new(18, 4), Components = [carvedName] }).InTallDialog(172, 20, 364, 62),
                Board(
                    "Sign", (780, 62, 312, 212), posts: 62,
                    new ScreenObject("Description") { Fill = new(12), Components = [descriptionField] }).InTallDialog(172, 84, 364, 84),
                ClubLook.Field("Country", LocText.COUNTRY, (0, Fields, 320, 76), new GlazedButton(), country).InTallDialog(0, TallScene + 6, 320, 76),
                ClubLook.Field("Level", LocText.MIN_PLAYER_LEVEL, (344, Fields, 180, 76), levelField).InTallDialog(336, TallScene + 6, TallWidth - 336, 76),
                ClubLook.Field("Entry", LocText.CLUB_TYPE, (548, Fields, ClubLook.PageWidth - 548, 76), entryTabs).InTallDialog(0, TallScene + 88, TallWidth, 76),
                ClubLook.Field("Invites", LocText.OFFICER_POWERS, (0, Fields + 90, 290, 68), invitesToggle).InTallDialog(0, TallScene + 170, 270, 72),
                new ScreenObject("Expels") { Box = (310, Fields + 118, 290, 40), Components = [expelsToggle] }.InTallDialog(282, TallScene + 198, 270, 44),
                price,
                new ScreenObject("Submit") { Box = (Last, 478, LastWidth, 60), Components = [SubmitButton] }.InTallDialog(170, 424, TallWidth - 170, 54),
                ClubLook.Cover(cover),
            ],
        };
    }

    /// <summary>Olive wood to write on.</summary>
    /// <param name="name">Of its object.</param>
    /// <param name="box">Its place in the scene.</param>
    /// <param name="posts">How long they are; none for a board on a wall.</param>
    /// <param name="content">Lies on it.</param>
    private static ScreenObject Board(
        string name, (float X, float Y, float Width, float Height) box, float posts, params SceneObject[] content) =>
        new(name)
        {
            Box = box, Components = [new Painted { Draw = (canvas, size) => PaintBoard(canvas, size, posts), Reach = posts + 16 }],
            Children = content,
        };

    /// <summary>
    /// The posts are painted first, so that the board hides their upper ends. The height is the one
    /// at the time of drawing, so the same board can have posts in the wide layout and none in the
    /// tall one, where the sign is 84 high.
    /// </summary>
    private static void PaintBoard(SKCanvas canvas, SKSize size, float posts)
    {
        // A low one, as in a tall window, needs none.
        if (size.Height < 100) posts = 0;
        // The posts stand 34 in from either edge: on the sign, 312 wide, at 34 and 278.
        foreach (float x in posts > 0 ? [34, size.Width - 34] : Array.Empty<float>())
        {
            // Starts 6 above the board's lower edge to leave no gap. For the sign, 212 high with
            // posts of 62, it runs from 206 to 274, outside the object's own box, which is why
            // Board sets a Reach.
            using var post = Shape.Round(Shape.Box(x - 7, size.Height - 6, 14, posts + 6), 3);
            canvas.Drop(post, 3, 3, Theme.Shadow.Alpha(0.3f));
            canvas.Lit(post, Paints.Brown, x);
        }
        using var board = Shape.Round(SKRect.Create(size), 20);
        canvas.Drop(board, 6, 6, Theme.Shadow.Alpha(0.35f));
        canvas.Fill(board, Paints.Tan.Tint(0.15f), Paints.Tan.Shade(0.12f));
        canvas.Rim(board, 1.5f, SKColors.White.Alpha(0.6f), Paints.Cocoa.Alpha(0.3f));
    }
}
