/*
 * Holds the looks of the dialog about the last game: its controls, their layout and the choice
 * between two forms. Build puts them on a screen and adds this component to it; the other half of
 * the class then calls Dress once and AddMark for each game.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public abstract partial class ResumeBaseDialog
{
    private readonly GlazedButton
        closeButton = new() { Sign = Signs.Close },
        resumeButton = new() { Text = LocText.RESUME_BUTTON, Kind = ButtonKind.Lemon },
        continueButton = new() { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };

    private readonly Label title = Notice.Title(), sentence = Notice.Text();
    private readonly Price price = new() { Thing = Things.Bolt, IsCentred = true, Style = Theme.Round(24) };
    private readonly ScreenObject marks = new("Marks") { Fill = new(0), Components = [new RowLayout { Spacing = 20, Alignment = At.Center }] };
    /// <summary>
    /// Null until Build has run, and Dress uses it, so the screen must be built before an outcome
    /// is set.
    /// </summary>
    private ScreenObject priceRow = null!;

    protected ScreenObject Build(Thing emblem)
    {
        priceRow = Notice.Room("Price", 36, new ScreenObject("Charges") { Fill = new(0), Components = [price] });
        var screen = DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false }, Notice.Panel(
            "Outcome", Notice.Crest(emblem), Notice.Row(title), Notice.Room("Progress", 92, marks), Notice.Row(sentence), priceRow,
            Notice.Buttons(resumeButton, continueButton), Notice.Close(closeButton)));
        TutorialFilterTag.Put(resumeButton, TutorialTags.CONTINUE_BUTTON_TAG);
        screen.AddComponent(this);
        return screen;
    }

    /// <summary>The title, and the sentences for a win and for a loss that stays.</summary>
    protected abstract (string Title, string Won, string Lost) Words { get; }

    /// <summary>
    /// An offer shows the price, the resume button and the close button; a plain outcome shows the
    /// continue button alone. The offer's sentence takes precedence over those for win and loss.
    /// </summary>
    private void Dress(bool canResume, bool lastGameWon)
    {
        resumeButton.SceneObject.Active = closeButton.SceneObject.Active = priceRow.Active = canResume;
        continueButton.SceneObject.Active = !canResume;
        (title.Text, sentence.Text) = (Words.Title, canResume ? LocText.RESUME_OFFER_TEXT : lastGameWon ? Words.Won : Words.Lost);
    }

    /// <summary>
    /// Appends to the row, so marks must be added in the order of the games.
    /// </summary>
    private StageMark AddMark(bool isLit)
    {
        var mark = StageMark.Build(68);
        mark.Checkmark.Alpha = isLit ? 1 : 0;
        Reading.Append(marks.Transform, mark.Transform);
        return mark;
    }
}
