/*
 * Lays out the developers' menu as three columns and ties each button to its action. Build creates
 * the controller, lets it build its columns and places it in the scene as the sheet's behaviour.
 * The widgets declared here are filled and read by the controller's other methods, starting with
 * OnStarted.
 */
using Engine;
using Externals;
using static Game.DeveloperLook;

namespace Game;

public sealed partial class DebugMenuController
{
    /// <summary>
    /// The widgets are made with the controller, because Build puts them into rows before OnStarted
    /// gives them any content.
    /// </summary>
    private readonly TextBox openDialogFilter = new() { Hint = "Filter" };
    private readonly ChoiceBox dialogDropdown = new(), notificationDropdown = new(), notificationTileDropdown = new(),
        notificationDescriptionDropdown = new();

    /// <summary>
    /// Refresh replaces this text as a whole, so nothing else should write to it.
    /// </summary>
    private readonly Label readOut = new() { Style = Theme.Plain(16), Alignment = At.TopLeft };

    /// <summary>
    /// The columns are built on the bare instance, before injection, so while they are laid out no
    /// injected field may be used.
    /// </summary>
    public static IEnumerable<SceneObject> Build()
    {
        var menu = new DebugMenuController();
        return
        [
            .. Scene("Debug menu", menu, menu.DialogColumn(), menu.ToolColumn(), menu.AccountColumn()),
            new SceneObject("LevelUpTo20") { Components = [new DEBUG_LevelUpTo20HandlerEditor()] },
        ];
    }

    private ScreenObject DialogColumn() => Column(
        0,
        Heading("Dialogs"),
        Row(openDialogFilter, "DialogFilter"),
        Row(dialogDropdown),
        Button("Open", OpenChosenDialog, ButtonKind.Lemon),
        Opens("All dialogs", DialogPreviewerDialog.Path),
        Opens("Rate us", RateUsDialog.Path),
        Opens("Tracking request", RequestIDFADialog.Path),
        Opens("No more adverts", NoMoreAdsOfferDialog.Path),
        Opens("Giftbox chances", GiftboxChancesDialog.Path),
        Opens("Collections", CollectionsDialog.Path),
        Opens("Spinomania", SpinomaniaDialog.Path),
        Button("A gift to myself", () => SendGiftDialog.Open(dialogManager, Get<UserRepStorage>().UserRepData!)),
        Opens("Scratch cards", ScratchCardContainerDialog.Path),
        Opens("Lucky box", LuckyBoxDialog.Path),
        Opens("Update", UpdateGameDialog.Path));

    /// <summary>
    /// The first dropdown belongs to "Schedule this", the next two to "Schedule these two";
    /// "Schedule all" reads none of them.
    /// </summary>
    private ScreenObject ToolColumn() => Column(
        1,
        Heading("Tools"),
        Opens("Board and checkers", DebugBoardConfigDialog.Path),
        Button("Game scene", () => Get<SceneTransition>().Load("Game")),
        Button("Office spectator", StartOfficeSpectator),
        Opens("Motions of an offer", ScratchPanelDebug.Path),
        Heading("Reminders, due in 10 s"),
        Row(notificationDropdown),
        Button("Schedule this", ScheduleChosenReminder),
        Row(notificationTileDropdown),
        Row(notificationDescriptionDropdown),
        Button("Schedule these two", ScheduleCustomReminder),
        Button("Schedule all", ScheduleAllReminders));

    /// <summary>
    /// "Level 20" only leaves a flag in the preferences under the handler's RequestKey; the handler
    /// itself is the component that Build puts into its own scene object.
    /// </summary>
    private ScreenObject AccountColumn() => Column(
        2,
        Heading("Account"),
        Button("Level 20", static () => ZuvoPlayerPrefs.SetBool(DEBUG_LevelUpTo20HandlerEditor.RequestKey, true)),
        Button("Add a fake token", () => AddFakeToken(isPrimary: false)),
        Button("Add a primary fake token", () => AddFakeToken(isPrimary: true)),
        Button("New guest account", () => Get<AuthenticationManager>().CreateAndAuthenticateNewGuestAccount()),
        Button(Zuvo.Localization.LocText.SIGN_IN_WITH_APPLE_BUTTON, SignInWithApple),
        new ScreenObject("ReadOut") { Components = [readOut] });

    /// <summary>
    /// The lambda matters: dialogManager is still null while the columns are built, and is read
    /// only at the click.
    /// </summary>
    private ScreenObject Opens(string text, string path) => Button(text, () => DialogPreviewerDialog.Preview(dialogManager, path));
}
