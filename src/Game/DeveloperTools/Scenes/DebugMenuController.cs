/*
 * Runs the developers' menu: it lists dialogs by a filter, schedules test reminders, adds fake
 * tokens and shows what the player owns. OnStarted fills the dropdowns from lists whose order they
 * keep, so a chosen index leads straight back to its entry. Refresh rebuilds the read-out at the
 * start, after each sign-in and after a token is added; other changes don't show until then.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The developers' menu: ways to every dialog and tool, account tokens, reminders, and what the player owns.</summary>
public sealed partial class DebugMenuController : Component
{
    public const string SceneName = "Scenes/test/DebugMenu";

    /// <summary>
    /// ScheduleAllReminders counts its ids up from here: 555, 556 and so on.
    /// </summary>
    private const int FirstIdOfAll = 555;

    /// <summary>
    /// Fills both the title and the body dropdown, so an index from either one points into this
    /// list.
    /// </summary>
    private readonly List<(string TitleKey, string BodyKey)> reminderKeys = NotificationPairsFinder.FindNotificationPairs();
    [Inject] private readonly Container container = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly LocalPushNotificationScheduler reminders = null!;
    [Inject] private readonly AuthTokenStorage tokenStorage = null!;
    [Inject] private readonly ChargesManager charges = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableManager dice = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ISelectableManager diceChoice = null!;
    /// <summary>
    /// The paths behind dialogDropdown, in the same order as its names; ListDialogs has to replace
    /// both together.
    /// </summary>
    private List<string> listedDialogs = [];

    protected override void OnStarted()
    {
        mainServer.OnAuthenticated += Refresh;
        openDialogFilter.TextChanged += ListDialogs;
        // Called by hand once, because the filter raises TextChanged only when someone edits it.
        ListDialogs("");
        notificationDropdown.Options = [.. MobileNotificationsList.All.Select(static (reminder, index) => $"{index}) {reminder.Title}")];
        notificationTileDropdown.Options = reminderKeys.ConvertAll(static keys => keys.TitleKey);
        notificationDescriptionDropdown.Options = reminderKeys.ConvertAll(static keys => keys.BodyKey);
        Refresh();
    }

    /// <summary>
    /// The connection can outlive this scene, and without this it would go on calling Refresh on a
    /// destroyed menu.
    /// </summary>
    protected override void OnDestroyed() => mainServer.OnAuthenticated -= Refresh;

    private static void Toast(string text) => InGameNotificationManagerSingleton.DisplayNotification(text);

    private T Get<T>() => container.Resolve<T>();

    /// <summary>
    /// The parameter lets the method serve as the OnAuthenticated handler and is not read; the text
    /// is built anew whatever it says. Tokens are masked before they are shown. With 5 total and 2
    /// unreported charges the line reads "charges: 5 + 2 unreported = 7".
    /// </summary>
    private void Refresh(bool isSignedIn = true) => readOut.Text = string.Join('\n', (IEnumerable<string>)
    [
        .. tokenStorage.GetTokensForAuthentication().Select(static token => "token " + DeveloperLook.Masked(token)),
        $"charges: {charges.TotalCharges} + {charges.UnreportedConsumedCharges} unreported = {charges.TotalCharges + charges.UnreportedConsumedCharges}",
        $"win points: {Get<WinPointManager>().WinPoints} of {WinPointManager.MaxWinPoints}",
        $"active dice: {diceChoice.ActiveSelectableId}",
        .. dice.OwnedCardCount.Select(owned => $"dice {owned.Key}: {owned.Value} cards{(dice.IsUnlocked(owned.Key) ? " (unlocked)" : "")}"),
        .. Get<GiftboxManager>().Tickets.Select(static held => $"{held.Key}: {held.Value}"),
        "advertising id: iOS Only",
    ]);

    private void ListDialogs(string filter)
    {
        listedDialogs = DialogResNames.Matching(filter);
        dialogDropdown.Options = listedDialogs.ConvertAll(DialogResNames.NameOf);
    }

    private void OpenChosenDialog()
    {
        // A filter that matches nothing leaves the list empty, and indexing it would throw.
        if (listedDialogs.Count > 0) DialogPreviewerDialog.Preview(dialogManager, listedDialogs[dialogDropdown.Value]);
    }

    private void AddFakeToken(bool isPrimary)
    {
        // A new GUID makes each fake token differ from those already stored.
        string token = $"fake-{Guid.NewGuid()}";
        tokenStorage.AddToken(token);
        // Comes after AddToken, so that the token is in the storage when it is promoted.
        if (isPrimary) tokenStorage.PromoteToPrimary(token);
        Refresh();
    }

    private void SignInWithApple()
    {
        var apple = Get<IAppleLoginManager>();
        if (!apple.Supported) Toast("NOT SUPPORTED");
        else if (apple.LoggedIn) Toast("Already signed in");
        else apple.Login();
    }

    private void StartOfficeSpectator()
    {
        // Creates a spectator only if none is found, so repeated clicks don't add a second. It is
        // created through the project and not through this scene's container.
        if (World.Find<OfficeSpectator>() is null) Get<SceneLoader>().Project.CreateComponent<OfficeSpectator>();
    }

    private void ScheduleChosenReminder()
    {
        var chosen = MobileNotificationsList.All[notificationDropdown.Value];
        // Uses one fixed id for whichever reminder is chosen, unlike the two methods below, which
        // work out an id per reminder.
        reminders.TEST_ScheduleSoon(PushNotificationIds.TEST_NOTIFICATION, chosen.Title + " 🎲", "🔥 " + chosen.Description);
        Toast("Scheduled");
    }

    private void ScheduleAllReminders()
    {
        // The fixed list comes first and the key pairs after it, under one running index. With 10
        // fixed reminders, the first pair gets id 565.
        var all = MobileNotificationsList.All.Concat(reminderKeys.Select(static keys => new MobileNotification(keys.TitleKey, keys.BodyKey)));
        foreach (var (index, reminder) in all.Index()) reminders.TEST_ScheduleSoon(FirstIdOfAll + index, reminder.Title, reminder.Description);
        Toast("Scheduled");
    }

    private void ScheduleCustomReminder()
    {
        int title = notificationTileDropdown.Value, text = notificationDescriptionDropdown.Value;
        // Title and body may come from different pairs. The id encodes both: title 2 with body 5
        // gives 205. Ids stay distinct while there are at most 100 pairs.
        reminders.TEST_ScheduleSoon(text + (100 * title), Translator.T(reminderKeys[title].TitleKey), Translator.T(reminderKeys[text].BodyKey));
        Toast("Scheduled");
    }
}
