/*
 * Builds the object trees of the three doubling dialogs from one private layout. Request, Answer
 * and Watching each create their own controls and hand them to Band, together with a function that
 * makes the dialog component. Band creates the DoublingOfferView, passes it to that function and
 * hangs the view's labels, cube and clock into the tree, so the dialog and the screen share the
 * same instances. Nothing is shown or started here: the words, the countdown and the answer come
 * later through the view.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The three sides of an offer: who makes it, who gets it, who watches. It lies as a band across the middle of the board, which
/// stays in sight: the answer depends on it. In a tall window it lies below, see <see cref="DoublingBand"/>.
/// </summary>
public static class DoublingLook
{
    /// <summary>
    /// The band is measured from these: the ring takes 104 with 18 on both sides, so the words
    /// begin at 140.
    /// </summary>
    private const float Height = 132, Side = 18, Ring = 104, WordsLeft = Ring + (2 * Side), WordsWidth = 350, ButtonHeight = 56;

    /// <summary>
    /// The stake row of 40 and the buttons of 56 take 96 of these 108, which leaves a gap of 12
    /// between them.
    /// </summary>
    private const float AnswerHeight = Height - 24, AnswerWidth = 344;

    /// <summary>Who is asked sees the bar between question and answer: his own checker may stand there.</summary>
    private const float HalfWidth = 392, BarWidth = 72;

    /// <summary>
    /// The requester has nothing to press, so no parts are passed: Band leaves the answer area
    /// switched off and the width comes to 140 + 350 + 18 = 508.
    /// </summary>
    public static ScreenObject Request() =>
        Band("DoubleRequest", LocText.DOUBLE_REQUEST_TITLE, static view => new DoubleRequestDialog { View = view }, partsWidth: 0, stake: null);

    /// <summary>
    /// The controls are made before the band because the dialog and the tree both need them: the
    /// dialog listens to and fills the very instances that are placed here. Passing a stake tuple
    /// is also what makes Band split itself into halves.
    /// </summary>
    public static ScreenObject Answer()
    {
        var accept = new GlazedButton { Text = LocText.DOUBLE_OR_NOTHING_DIALOG_DOUBLE, Sign = Signs.Done, Kind = ButtonKind.Lemon };
        var resign = new GlazedButton { Text = LocText.RESIGN_BUTTON, Sign = Signs.Flag, Kind = ButtonKind.Terracotta };
        var stake = new Price { Style = Theme.Round(26) };
        // Off at first; the dialog holds it and can switch it on.
        var spinner = new ScreenObject("Spinner")
        {
            Active = false, Place = (At.TopRight, 0, -6, 28, 28), Components = [new Spinner()],
        };
        var stakeName = new ScreenObject("Name") { Components = [Writing.Line(LocText.DOUBLE_OR_NOTHING_DIALOG_NEWBET, Theme.Name)] };
        var amount = new ScreenObject("Amount") { Components = [stake] };
        // Two layouts share the object and only the row is enabled at first. DoublingBand receives
        // this rectangle, the name and the amount through the stake tuple, so it can arrange them
        // anew.
        var newStake = new ScreenObject("NewStake")
        {
            Place = (At.Top, 0, 0, AnswerWidth, 40),
            Components = [new ColumnLayout { Alignment = At.Center, Enabled = false }, new RowLayout { Spacing = 14, Alignment = At.Center }],
            Children = [stakeName, amount],
        };
        // Anchored to both lower corners, so it takes its width from the answer area and needs
        // only a height of its own. As with the stake, a disabled column layout waits beside the
        // row that is in use.
        var buttons = new ScreenObject("Buttons")
        {
            Rect =
            {
                AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.BottomRight, SizeDelta = new(0, ButtonHeight),
            },
            Components =
            [
                new ColumnLayout { Spacing = 8, ExpandWidth = true, ExpandHeight = true, Enabled = false },
                new RowLayout { Spacing = 12, ExpandWidth = true, ExpandHeight = true }, new ReadingOrder(),
            ],
            Children = [new ScreenObject("Resign") { Components = [resign] }, new ScreenObject("Accept") { Components = [accept] }],
        };
        var offer = Band(
            "DoubleOrNothing", LocText.DOUBLE_OR_NOTHING_DIALOG_TITLE,
            view => new DoubleOrNothingDialog
            {
                View = view, DoubleButton = accept, ResignButton = resign, NewBetValueText = stake, Spinner = spinner,
            },
            partsWidth: AnswerWidth, (newStake.Rect, stakeName, amount, buttons.Rect),
            newStake, spinner, buttons);
        // Added to the screen that Band returns, not to the band inside it; the other two dialogs
        // don't get it.
        offer.AddComponent(new FocusScope { IsOffer = true });
        return offer;
    }

    /// <summary>
    /// One button is the whole answer area here, so its width goes to Band as the width of the
    /// parts too: 140 + 350 + 130 + 36 = 656.
    /// </summary>
    public static ScreenObject Watching()
    {
        const float width = 130;
        var close = new GlazedButton { Text = LocText.CLOSE_BUTTON };
        return Band(
            "SpectatorDouble", LocText.DOUBLE_REQUEST_TITLE, view => new SpectatorDoubleResultDialog { View = view, CloseButton = close },
            width, stake: null, new ScreenObject("Close") { Place = (At.Center, 0, 0, width, ButtonHeight), Components = [close] });
    }

    /// <summary>
    /// The stake has two uses: whether it is null decides between one panel and two halves, and its
    /// contents go on to DoublingBand. The width of the parts must fit what is passed as parts,
    /// since nothing here measures them.
    /// </summary>
    private static ScreenObject Band(
        string name, string title, Func<DoublingOfferView, Component> behaviour, float partsWidth,
        (RectTransform, SceneObject, SceneObject, RectTransform)? stake, params SceneObject[] parts)
    {
        var value = Writing.Line("", Theme.Round(26, SKColors.White), At.Center);
        // The tilt of 6 degrees is its posture at rest; the view's punch and scaling act on this
        // same rectangle when an offer comes and when it is answered.
        var cube = new ScreenObject("Cube")
        {
            Place = (At.Center, 0, 2, 58, 58), Rect = { Hub = At.Center, LocalEulerAngles = new(0, 0, 6) },
            Components = [new Painted { Draw = PaintCube, Reach = 20 }],
            Children = [new ScreenObject("Value") { Fill = new(4, 0), Components = [value] }],
        };
        // Stays off until ShowAnswer is told that the offer was accepted.
        var sun = new ScreenObject("Sun")
        {
            Active = false, Fill = new(-8), Components = [new SunGraphic()], Children = [Glints.Around(radius: 58, count: 8)],
        };
        // The title is fixed here, while the value, the sentence and the seconds stay empty until
        // the view is told of an offer and its time.
        var view = new DoublingOfferView
        {
            DoubleValueText = value, Cube = cube.Rect, TimeoutSlider = new ClockRing { Width = 7 }, ParticleObject = sun,
            Title = Writing.Line(title, Theme.Round(28)), Sentence = TableDialogLook.Paragraph(),
            Seconds = Writing.Line("", Theme.Round(19), At.Center),
        };
        view.Sentence.Alignment = At.Left;
        var ground = new Panel { Radius = Theme.DialogRadius };
        // Must be known before the sizes below, which depend on it.
        bool isHalved = stake is not null;
        SceneObject[] halves = !isHalved ? [] : [Half("Question", At.Left), Half("Reply", At.Right)];
        // Without parts it is still created, because DoublingBand needs its rectangle, but it
        // stays inactive.
        var answer = new ScreenObject("Answer")
        {
            Active = parts.Length > 0, Place = (At.BottomRight, -Side, Side, partsWidth, AnswerHeight), Children = parts,
        };
        // The view and its clock are components of this object. (132 - 104) / 2 puts the ring 14
        // below the top edge and so in the middle of the height. The seconds are hidden until
        // CountDown first writes them.
        var time = new ScreenObject("Time")
        {
            Place = (At.TopLeft, Side, -(Height - Ring) / 2, Ring, Ring), Components = [view, view.TimeoutSlider],
            Children =
            [
                sun, cube,
                new ScreenObject("Seconds")
                {
                    Active = false, Place = (At.BottomRight, 8, -4, 42, 32), Components = [new Panel { Radius = 16 }, view.Seconds],
                },
            ],
        };
        // In a halved band the words must end within the left half: 392 - 140 - 12 = 240 wide
        // instead of 350.
        var words = new ScreenObject("Words")
        {
            Place = (At.TopLeft, WordsLeft, -Side / 2, isHalved ? HalfWidth - WordsLeft - 12 : WordsWidth, Height - Side),
            Components = [new ColumnLayout { Spacing = 4, Alignment = At.Left, ExpandWidth = true }],
            Children = [Notice.Row(view.Title), Notice.Row(view.Sentence)],
        };
        // Halved, the width is 2 * 392 + 72 = 856, with the bar free in the middle. Otherwise it
        // is the sum of words and parts, with a second margin only if there are parts.
        var band = new ScreenObject(name)
        {
            Place = (At.Center, 0, DoublingBand.Height, isHalved ? (2 * HalfWidth) + BarWidth : WordsLeft + WordsWidth + partsWidth + (partsWidth > 0 ? 2 * Side : Side), Height),
            Components =
            [
                ground, behaviour(view), new ReadingOrder(),
                new DoublingBand { Ground = ground, Halves = halves, Time = time.Rect, Words = words.Rect, Answer = answer.Rect, Title = view.Title, Sentence = view.Sentence, Stake = stake },
            ],
            Children = [.. halves, time, words, answer],
        };
        // A light veil of 22 percent, so that the board can still be read behind the question.
        var shade = new Painted { Draw = static (canvas, _) => canvas.Clear(Theme.Shadow.Alpha(0.22f)) };
        // Clicking outside and escaping are both turned off, so the offer isn't dismissed by
        // accident; closing is left to the dialog's own behaviour.
        return DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, band, shade);

        static ScreenObject Half(string name, Vector2 edge) =>
            new(name) { Place = (edge, 0, 0, HalfWidth, Height), Components = [new Panel { Radius = Theme.DialogRadius }] };
    }

    /// <summary>
    /// Paints from back to front: shadow, side, face, rim. The side is the face moved down by 5, so
    /// once the face covers it just a lower edge is left, which gives the cube its thickness.
    /// Corners follow the size: 58 wide gives a radius of 14.5.
    /// </summary>
    private static void PaintCube(SKCanvas canvas, SKSize size)
    {
        using var face = Shape.Round(SKRect.Create(size), size.Width / 4);
        using var side = face.Moved(0, 5);
        canvas.Drop(side, 5, 6, Theme.Shadow.Alpha(0.35f));
        canvas.Fill(side, Theme.TerracottaDeep);
        canvas.Fill(face, Theme.Terracotta.Tint(0.18f), Theme.Terracotta);
        canvas.Rim(face, 2, SKColors.White.Alpha(0.7f), SKColors.White.Alpha(0));
    }
}
