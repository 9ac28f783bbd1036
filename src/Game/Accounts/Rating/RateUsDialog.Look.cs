/*
 * Creates the rating dialog's controls and lays them out in one panel: the question with its stars
 * and faces, two store panels, the hostess and the hand. The controls are fields so that the
 * dialog's logic can reach them after Build has placed them. The question shows first; both store
 * panels are built hidden, and one of them may take its place after submitting.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class RateUsDialog
{
    /// <summary>
    /// Indexes run from 0 to 4, one less than the rating each stands for.
    /// </summary>
    private readonly RateUsStar[] stars = [.. Enumerable.Range(0, 5).Select(static index => new RateUsStar(index))];
    private readonly RateUsFace sadFace = RateUsFace.Sad(), happyFace = RateUsFace.Happy();
    /// <summary>
    /// Both are built beforehand, as the remote setting that picks one is read only after
    /// submitting.
    /// </summary>
    private readonly RateUsOnStorePanel rateUsOnStoreV1 = new(), rateUsOnStoreV2 = new();
    /// <summary>
    /// This is the column of the question: ShowStorePanel switches off its object to hide text,
    /// stars and submit button together.
    /// </summary>
    private readonly ColumnLayout mainPanelHostess = new() { Spacing = 12, ExpandWidth = true };
    private readonly HostessFigure hostess = new() { State = HostessState.HAPPY };
    private readonly TutorialHandController hand = new();

    private readonly GlazedButton
        submitButton = new() { Text = LocText.SUBMIT_BUTTON, Kind = ButtonKind.Lemon },
        closeButton = new() { Sign = Signs.Close };

    public static ScreenObject Build()
    {
        var rating = new RateUsDialog();
        var panel = Notice.Panel(
            "RateUs", 940,
            Notice.Row(Notice.Title(LocText.RATE_US_TITLE)),
            rating.BuildQuestion(),
            rating.rateUsOnStoreV1.BuildV1(),
            rating.rateUsOnStoreV2.BuildV2(),
            Notice.Close(rating.closeButton),
            new ScreenObject("Hostess")
            {
                Place = (At.BottomLeft, 4, 16, HostessFigure.Width, HostessFigure.Height),
                Rect = { Hub = At.Center, LocalScale = new(Reading.IsFromRight ? -1 : 1, 1, 1) },
                Components = [new LayoutElement { Ignore = true }, rating.hostess],
            },
            new ScreenObject("Hand") { Fill = new(0), Components = [new LayoutElement { Ignore = true }, rating.hand] });
        // The hostess stands on the lower edge and looks over the upper one.
        panel.GetComponent<ColumnLayout>()!.Padding = new(296, 44, Notice.Side, 32);
        panel.Rect.AnchoredPosition = new(0, -48);
        panel.AddComponent(rating);
        return DialogScreen.Around(new DialogSimple(), panel.InReadingOrder());
    }

    /// <summary>
    /// The outer stars stand at -168 and 168 and are 80 wide, so they end at 208. The faces, 64
    /// wide at 262, begin at 230, which leaves 22 between.
    /// </summary>
    private ScreenObject BuildQuestion() => new("Question")
    {
        Components = [mainPanelHostess],
        Children =
        [
            Notice.Row(Notice.Text(LocText.RATE_US_MESSAGE)),
            Notice.Room(
                "Stars", 92,
                [sadFace.Build("SadFace", -262), .. stars.Select(static star => star.Build()), happyFace.Build("HappyFace", 262)]),
            Notice.Buttons(submitButton),
        ],
    };
}
