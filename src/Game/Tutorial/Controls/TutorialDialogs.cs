/*
 * Two questions around the tutorial, whether to leave it and whether to take it, and the look they
 * share. Each dialog's Build creates its behaviour and passes that behaviour's methods to
 * TutorialQuestionLook as click handlers. The look lays out the hostess, the texts and the two
 * buttons, connects the handlers and puts the behaviour on the finished dialog. Each answer
 * reports an event and then closes the dialog or opens another scene.
 */
using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Asks whether to leave the lesson.</summary>
public sealed class TutorialExitDialog : ZuvoBehaviour
{
    public const string Path = "UI/Tutorial/TutorialExitDialog";

    [Inject] private readonly DialogSimple dialogBase = null!;
    [Inject] private readonly SafeMainMenuSceneOpener menuOpener = null!;

    public static ScreenObject Build()
    {
        // Made before the layout, so that its methods can be given to the buttons. Its injected
        // fields are still null here, which is fine as long as they are read only on a click.
        var dialog = new TutorialExitDialog();
        // The wished answer is "no", which stays in the lesson, so the highlighted No button goes
        // with UI_Continue and the plain Yes button with UI_ExitToMainMenu. Swapping one without
        // the other would reverse the answers.
        return TutorialQuestionLook.Build(
            dialog, HostessState.ARMSCROSSED, LocText.CONFIRM_QUIT_TITLE, LocText.CONFIRM_EXITTUTORIAL,
            new GlazedButton { Text = LocText.NO_BUTTON, Kind = ButtonKind.Lemon }, dialog.UI_Continue, LocText.YES_BUTTON, dialog.UI_ExitToMainMenu);
    }

    public void UI_ExitToMainMenu()
    {
        Analytics.Event("TutorialExit_MainMenu");
        menuOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
    }

    public void UI_Continue()
    {
        Analytics.Event("TutorialExit_Continue");
        dialogBase.CloseDialog();
    }
}

/// <summary>Offers the lesson, with a hand that taps the yes.</summary>
public sealed class TutorialOfferDialog : ZuvoBehaviour
{
    public const string Path = "UI/Tutorial/TutorialOfferDialog";

    [Inject] private readonly DialogSimple dialogBase = null!;
    [Inject] private readonly SceneTransition sceneTransition = null!;

    /// <summary>
    /// The button that the hand points at; Build passes the same instance that it gives to the look
    /// as the wished answer.
    /// </summary>
    public required Button HandClickArea { get; init; }

    public static ScreenObject Build()
    {
        var play = new GlazedButton { Text = LocText.YES_BUTTON, Kind = ButtonKind.Lemon };
        var dialog = new TutorialOfferDialog { HandClickArea = play };
        return TutorialQuestionLook.Build(
            dialog, HostessState.HAPPY, LocText.TUTORIAL_BUTTON_HEADER, LocText.TUTORIAL_BUTTON_FOOTER, play, dialog.UI_PlayTutorial, LocText.NO_BUTTON, dialog.UI_No);
    }

    public void UI_PlayTutorial()
    {
        Analytics.Event("TutorialOfferDialog_Tutorial");
        // Leaves through the scene change, without closing the dialog first as UI_No does.
        sceneTransition.Load(TutorialResources.SceneName);
    }

    public void UI_No()
    {
        Analytics.Event("TutorialOfferDialog_No");
        dialogBase.CloseDialog();
    }

    /// <summary>
    /// Waits until half a second after the fade-in, so that the button's place on the screen is
    /// measured when the dialog has come to rest.
    /// </summary>
    protected override void OnStarted() => RunAfter(DialogSimple.FadeInTime + 0.5f, () =>
    {
        var target = RectTransformUtils.GetRectScreenPosition(HandClickArea.Rect, new(0.9f, 0.2f));
        // The hand starts a fifteenth of the display's width to the right of its target, 128 on a
        // display 1920 wide, and taps at the target.
        HandClickArea.SceneObject.AddComponent<UiHandController>().PlayClick(target + new Vector2(World.Display.Size.Width / 15f, 0), target);
    });
}

/// <summary>Daphne asks something, and would like one of the answers better.</summary>
internal static class TutorialQuestionLook
{
    /// <summary>
    /// The wished button comes finished from the caller, with its own text and kind, while the
    /// other is made here and stays plain. They are laid out with the other first and the wished
    /// one after it.
    /// </summary>
    public static ScreenObject Build(
        Component behaviour, HostessState pose, string title, string text, GlazedButton wished, Action onWished, string otherText, Action onOther)
    {
        var other = new GlazedButton { Text = otherText };
        wished.Clicked += onWished;
        other.Clicked += onOther;
        var daphne = new ScreenObject("Daphne")
        {
            Place = (At.Top, 0, -4, HostessFigure.Width * 0.8f, HostessFigure.Height * 0.8f), Components = [new HostessFigure { State = pose }],
        };
        var dialog = DialogScreen.Around(new DialogSimple(), Notice.Panel(
            "Question",
            Notice.Room(
                "View", 220,
                new ScreenObject("Harbour") { Fill = new(0), Components = [new Harbour { Seen = Harbour.Town, Radius = Theme.PanelRadius }] },
                new ScreenObject("Window") { Fill = new(0), Components = [new Mask()], Children = [daphne] }),
            Notice.Row(Notice.Title(title)), Notice.Row(Notice.Text(text)), Notice.Buttons(other, wished)));
        // Joins the behaviour to the object that carries the dialog, so that it lives and goes
        // with it.
        dialog.AddComponent(behaviour);
        return dialog;
    }
}
