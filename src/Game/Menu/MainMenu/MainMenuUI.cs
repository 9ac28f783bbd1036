/*
 * Steers the main menu while its scene lives. OnStarted hooks it to the back key, the player's
 * data, full-screen dialogs and its three tile buttons, then draws locks and badge once. Every
 * change of the middle goes through Show, which records CurrentScreen and leaves one of the three
 * panels active. A level counts twice: ShowLocks draws it on the tiles, and the click handlers ask
 * again through HasLevel before they open anything.
 */
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The values serve as indexes into the list of panels in Show, so both must keep the same order.
/// </summary>
public enum MenuScreen { BET_ROOMS, TOURNAMENTS, ARENA }

/// <summary>
/// Chooses what stands in the middle of the menu, opens the tiles that wait for a level, and asks before the player leaves.
/// </summary>
public sealed class MainMenuUI : ZuvoBehaviour, IKeyInputHandler
{
    /// <summary>
    /// The same constants feed the locks on the tiles and the checks behind the clicks, so what
    /// looks open is open.
    /// </summary>
    public const int LeaderboardsLevel = 6, QuestsLevel = 12, TournamentsLevel = 20;

    /// <summary>
    /// The mark is stored on the device under this name. Under another name, a mark that is already
    /// stored would no longer be found.
    /// </summary>
    private const string TournamentNotificationKey = "TOURNAMENT_NOTIFICATION_KEY";
    private const int BackKeyPriority = 9, AboveEverything = 666;

    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly TournamentPanel tournamentPanel = null!;
    [Inject] private readonly ArenaPanel arenaPanel = null!;

    public required RoomPanel BetRoomsPanel { get; init; }

    public required ScreenCanvas MainMenuCanvas { get; init; }

    public TileButton TournamentButton { get; } = new() { Text = LocText.TOURNAMENT_BUTTON, Thing = Things.Amphora };

    public TileButton LeaderboardsButton { get; } = new() { Text = LocText.LEADERBOARDS_BUTTON, Thing = BandTile.Podium };

    public TileButton QuestsButton { get; } = new() { Text = LocText.CHALLENGES_BUTTON, Thing = Things.Compass };

    public LevelLock TournamentLock { get; } = new() { Level = TournamentsLevel };

    public LevelLock LeaderboardLock { get; } = new() { Level = LeaderboardsLevel };

    public LevelLock QuestsLock { get; } = new() { Level = QuestsLevel };

    public MenuScreen CurrentScreen { get; private set; }

    public bool AreTournamentsUnlocked() => HasLevel(TournamentsLevel);

    public bool AreLeaderboardsUnlocked() => HasLevel(LeaderboardsLevel);

    public bool AreQuestsUnlocked() => HasLevel(QuestsLevel);

    /// <summary>
    /// The rooms are made active first and only then turn, without a jump, to the page with the
    /// closest bet.
    /// </summary>
    public void ShowBetRooms(bool findClosestBet)
    {
        Show(MenuScreen.BET_ROOMS);
        if (findClosestBet) BetRoomsPanel.GoToPageWithClosestBet(instant: false);
    }

    public void ShowTournaments() => Show(MenuScreen.TOURNAMENTS);

    public void ShowArena(RoomInfoArena room)
    {
        // Switched off before it gets its room, the panel is activated afresh by Show, even when
        // another arena was on screen already.
        arenaPanel.SceneObject.Active = false;
        arenaPanel.SetArenaInfo(room);
        Show(MenuScreen.ARENA);
    }

    /// <summary>It stays, also over a restart, until the player has looked at the tournament.</summary>
    public void ShowTournamentButtonNotification()
    {
        // Saved at once and not with the next occasion, so that the mark outlives a sudden end of
        // the game.
        ZuvoPlayerPrefs.SetBool(TournamentNotificationKey, true);
        ZuvoPlayerPrefs.Save();
        ShowTournamentBadge();
    }

    /// <summary>
    /// Escape counts as handled even when no question comes up, because a dialog is open or the
    /// start sequence blocks the menu.
    /// </summary>
    public bool KeyDown(Key key)
    {
        if (key != Key.Escape) return false;
        // A dialog that refuses the key wants an answer, not a second question on top of it.
        if (dialogManager.CreatedDialogCount == 0 && !startSequence.BlocksMenu) AskBeforeQuitting();
        return true;
    }

    public static void QuitGame() => ApplicationQuit.Quit();

    protected override void OnStarted()
    {
        keyInputHandler.AddListener(BackKeyPriority, this);
        userRepStorage.OnUserStatsChanged += ShowLocks;
        userRepStorage.OnUserRepChanged += ShowLocks;
        dialogManager.FullscreenDialogShown += () => MainMenuCanvas.Enabled = false;
        dialogManager.FullscreenDialogHiding += () => MainMenuCanvas.Enabled = true;
        TournamentButton.Clicked += OnTournamentClick;
        LeaderboardsButton.Clicked += OnLeaderboardsClick;
        QuestsButton.Clicked += OnQuestsClick;
        // The events only report later changes, so the present state has to be drawn once by hand.
        ShowLocks();
        ShowTournamentBadge();
    }

    protected override void OnDestroyed()
    {
        keyInputHandler.RemoveListener(this);
        userRepStorage.OnUserStatsChanged -= ShowLocks;
        userRepStorage.OnUserRepChanged -= ShowLocks;
    }

    private void Show(MenuScreen screen)
    {
        CurrentScreen = screen;
        // Who leaves goes first: it takes its music along.
        Component[] panels = [BetRoomsPanel, tournamentPanel, arenaPanel];
        // The value of the screen picks the panel that is spared: for ARENA, 2, that is
        // arenaPanel, and the other two go off.
        foreach (var panel in panels.Where(panel => panel != panels[(int)screen])) panel.SceneObject.Active = false;
        panels[(int)screen].SceneObject.Active = true;
    }

    private void OnTournamentClick()
    {
        if (!AreTournamentsUnlocked()) return;
        // A second press leads back to the rooms. From the arena the press leads to the
        // tournaments, like from the rooms.
        Show(CurrentScreen == MenuScreen.TOURNAMENTS ? MenuScreen.BET_ROOMS : MenuScreen.TOURNAMENTS);
        // Only reached with the level, so a press on the locked tile leaves the badge standing.
        ZuvoPlayerPrefs.SetBool(TournamentNotificationKey, false);
        ShowTournamentBadge();
    }

    private void OnQuestsClick()
    {
        // If no dialog comes back, the fade is skipped. Otherwise the dialog gets the tile's
        // rectangle as the place to fade out to.
        if (AreQuestsUnlocked()) dialogManager.CreateDialog<DialogFadeTo>(QuestsDialog.Path)?.SetFadeOutTransform(QuestsButton.Rect);
    }

    private void OnLeaderboardsClick()
    {
        if (AreLeaderboardsUnlocked()) dialogManager.CreateDialog(LeaderboardsTabsTwo.Path);
    }

    /// <summary>
    /// Without user data the comparison with null is false, so everything stays locked until the
    /// data arrives.
    /// </summary>
    private bool HasLevel(int level) => userRepStorage.UserRepData?.Level >= level;

    private void ShowLocks()
    {
        // The level itself is enough: at level 12 leaderboards and quests are open, and
        // tournaments, at 20, stay locked.
        foreach (var gate in (LevelLock[])[TournamentLock, LeaderboardLock, QuestsLock]) gate.IsLocked = !HasLevel(gate.Level);
    }

    private void ShowTournamentBadge() => TournamentButton.Badge = ZuvoPlayerPrefs.GetBool(TournamentNotificationKey) ? "!" : "";

    private void AskBeforeQuitting()
    {
        // Saved before the question, since the yes button goes straight to QuitGame, which stores
        // nothing.
        ZuvoPlayerPrefs.Save();
        // No is the left button and needs no action of its own. Yes does not close the dialog, so
        // the question stays up until the application ends.
        var question = dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.CONFIRM_QUIT_TITLE, LocText.CONFIRM_QUIT_TEXT, onLeftClick: null, LocText.NO_BUTTON, QuitGame, LocText.YES_BUTTON,
            cancelable: true, leftButtonColor: ConfirmationDialog.ButtonColor.GREEN, rightButtonColor: ConfirmationDialog.ButtonColor.RED);
        (question.CloseDialogOnRightButtonClick, question.Picture.Thing) = (false, Things.Boat);
        // The sort order belongs on the dialog that holds the question, not on the question
        // itself, hence the search upwards. One must be found, as the result is used unchecked.
        question.SceneObject.GetComponentInParent<IDialog>()!.SceneObject
            .AddComponent(new ForceRenderDialogAsOverlay { SortOrderToSet = AboveEverything });
    }
}
