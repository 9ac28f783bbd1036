using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>
/// A player who knows no feature and reads the screen: he follows the hostess, presses what is yellow, watches adverts, plays whatever
/// game he lands in, and closes the rest. So every feature meets him, also those that are written after him.
/// </summary>
internal sealed class Visitor(OnlineStage stage, Random luck)
{
    private const double Glance = 0.35, Patience = 900;

    /// <summary>What one game costs of his curiosity.</summary>
    private const int Game = 6;

    private readonly HashSet<Component> pressed = [];
    private readonly Pupil pupil = new(stage);
    private readonly TablePlayer player = new(stage);
    private GameController? table;
    private int curiosity, glancesAtSame;
    private object? lastSeen;
    private Scene? menu;
    private bool isBeingGreeted;

    public Habits Habits { get; init; } = Habits.Of(0);

    /// <summary>Between any two things that he does.</summary>
    public Action? Meanwhile { get; set; }

    public int Games { get; private set; }

    /// <summary>The name of every dialog that he has met, in order.</summary>
    public List<string> Met { get; } = [];

    /// <summary>The dialogs that came by themselves at each entry into the menu, until it lay quiet or he went his own way.</summary>
    public List<List<string>> Greetings { get; } = [];

    private IDialog? Dialog => stage.World.Scenes!.Current is null ? null : stage.Get<DialogManager>().ForemostDialog;

    private bool IsInQuietMenu => stage is { Scene: MainMenuLook.SceneName, IsSignedIn: true, Line.IsCut: false, Server.IsRunning: true }
        && Dialog is null
        && stage.Get<SequenceRunner>().IsEmpty && !stage.Get<TutorialState>().HasSteps && stage.Get<RoomPanel>().IsActive
        && stage.See("SettingsButton")?.GetComponent<Selectable>() is { } corner && CanPress(corner);

    /// <summary>Goes on until the menu has lain open and quiet for a while.</summary>
    /// <param name="presses">So many yellow buttons tempt him.</param>
    public void Settle(int presses = 12)
    {
        const int QuietGlances = 4;
        curiosity = presses;
        pressed.Clear();
        for (int glances = 0, quiet = 0; quiet < QuietGlances; glances++)
        {
            if (glances * Glance > Patience) Assert.Fail($"He is stuck in {stage.Scene}, {Dialog?.Name}. The screen: {stage.Keep("stuck")}");
            if (stage.Server.IsRunning) PrepareNextTable();
            stage.Run(Glance);
            Meanwhile?.Invoke();
            NoticeEntry();
            quiet = IsInQuietMenu ? quiet + 1 : 0;
            if (quiet == QuietGlances) isBeingGreeted = false;
            if (quiet == 0 && !TransitionBase.IsFading(stage.World)) Act();
        }
    }

    public bool CanPress(Selectable control) => control.IsUsable && AutomatedTestingUtils.IsButtonClickable(control);

    public void Press(Component control)
    {
        stage.World.Input.Tap(control.SceneObject);
        stage.Frames(2);
    }

    /// <summary>Goes through every door that the menu has today, and does there whatever <paramref name="visit"/> does.</summary>
    public void LookAround(Action<Button> visit)
    {
        HashSet<string> visited = [];
        while (stage.World.FindAll<Button>().FirstOrDefault(button => button is MenuButton or OfferButton or TileButton or RoomArch
            && button.GetComponent<BetRoomButton>() is null && !visited.Contains(PathOf(button)) && CanPress(button)) is { } door)
        {
            visited.Add(PathOf(door));
            visit(door);
        }

        static string PathOf(Button button) => AutomatedTestingUtils.ObjectPathStr(button.Transform);
    }

    private void NoticeEntry()
    {
        if (stage.World.Scenes!.Current is not { Name: MainMenuLook.SceneName } scene || scene == menu) return;
        (menu, isBeingGreeted) = (scene, true);
        Greetings.Add([]);
    }

    private void PrepareNextTable()
    {
        if (stage.Server.Get<Seating>().NextSetup is null) stage.Server.NextTable(luck.Next(2) == 0 ? TestGames.AboutToWin() : TestGames.AboutToLose());
    }

    private void Act()
    {
        var dialog = Dialog;
        if (dialog is not null && pressed.Add(dialog))
        {
            Met.Add(dialog.Name);
            if (isBeingGreeted) Greetings[^1].Add(dialog.Name);
        }
        object? seen = (object?)dialog ?? stage.Scene;
        (glancesAtSame, lastSeen) = (Equals(seen, lastSeen) ? glancesAtSame + 1 : 0, seen);

        if (stage.Get<TutorialState>().HasSteps && (pupil.TryStep() || stage.World.Input.OnFilterClick is not null)) return;
        if (dialog is { CurrentState: DialogState.SHOWN }) Answer(dialog);
        else if (dialog is null && stage.World.Find<GameController>() is { } game) Play(game);
        else if (dialog is null && stage.Scene == MainMenuLook.SceneName) Browse();
    }

    private void Play(GameController game)
    {
        if (game != table) (table, Games, curiosity) = (game, Games + 1, curiosity - Game);
        if (game is not TutorialGameController && stage.IsSignedIn && !stage.Line.IsCut) player.Act();
    }

    /// <summary>A screen in the place of the rooms, or above them.</summary>
    private void Browse()
    {
        if (stage.Get<SequenceRunner>().IsEmpty && !(stage.World.Find<LadderPanel>() is { } ladder && TryYellow(ladder))) stage.Press(Key.Escape);
    }

    private void Answer(IDialog dialog)
    {
        T? Part<T>() where T : class => dialog.SceneObject.GetComponentInChildren<T>();

        if (Part<MatchMakingDialog>() is not null) return;
        // A friend is seldom sent away, however tired he is of looking around.
        if (Part<FriendGameInvitationDialog>() is not null && luck.Next(3) > 0) curiosity = Math.Max(curiosity, 1);
        if (Part<TestPurchaseDialog>() is not null && Habits.BuysOneIn > 0 && luck.Next(Habits.BuysOneIn) == 0) stage.Touch(TestPurchaseDialog.BuyButtonName);
        else if (Part<ZuvoVideoAdDialog>() is { Player.IsPlaying: true }) stage.WatchAdvert();
        else if (Part<ScratchCardPacks>() is not null && stage.See("Pack1") is not null) stage.Touch("Pack1");
        else if (Part<ScratchSurface>() is { TakesStrokes: true }) stage.ScratchCard();
        else if (Part<TestPurchaseDialog>() is not null || Part<OnlineGameEndDialog>() is not null || !TryYellow(dialog)) Leave(dialog);
    }

    /// <summary>What stays open wants something of him: a tap, a choice.</summary>
    private void Leave(IDialog dialog)
    {
        if (glancesAtSame < 3) return;
        stage.World.Input.Select(null);
        stage.Press(Key.Escape);
        if (glancesAtSame < 6 || Dialog != dialog || dialog.CurrentState != DialogState.SHOWN) return;
        var controls = dialog.SceneObject.GetComponentsInChildren<Button>().Where(CanPress).ToArray();
        if (controls.Length > 0) Press(controls[luck.Next(controls.Length)]);
    }

    private bool TryYellow(Component screen)
    {
        var yellow = screen.SceneObject.GetComponentsInChildren<GlazedButton>()
            .Where(button => button.Kind == ButtonKind.Lemon && !pressed.Contains(button) && (Habits.BuysOneIn > 0 || button.GetComponent<PriceTag>() is null))
            .Where(CanPress).ToArray();
        if (yellow.Length == 0 || curiosity <= 0) return false;
        var chosen = yellow[luck.Next(yellow.Length)];
        (curiosity, glancesAtSame, isBeingGreeted) = (curiosity - 1, 0, false);
        pressed.Add(chosen);
        Press(chosen);
        return true;
    }
}
