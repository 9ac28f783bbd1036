using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>
/// The real game against the real server, on one stepped clock and without sockets. Others who play along are bare connections:
/// <c>stage.Server.NewPlayer()</c>. Time passes through the stage, so that both sides keep step.
/// </summary>
public sealed class OnlineStage : Stage
{
    private string device = FirstDevice;

    /// <summary>A player who has played on this device before, signed in and in the menu.</summary>
    /// <param name="prepare">What else the server shall hold before the game starts: an event, a club, a waiting reward.</param>
    /// <param name="prepareDevice">The same for the device, through the services of the process.</param>
    /// <param name="server">One that is staging or lively, or that starts at another date. The stage disposes of it.</param>
    public OnlineStage(
        int level = 1,
        long? coins = null,
        int? charges = null,
        Action<TestServer, TestPlayer>? prepare = null,
        Action<Container>? prepareDevice = null,
        TestServer? server = null,
        int width = 1280,
        int height = 720,
        string language = SupportedLanguages.English)
        : this(server ?? new TestServer(), (width, height, 1, language)) => OrEnd(() =>
    {
        var player = Server.NewPlayer(level, coins, charges);
        prepare?.Invoke(Server, player);
        SwitchTo(player, FirstDevice, prepareDevice);
    });

    private OnlineStage(TestServer server, (int, int, float, string) screen) : base(screen)
    {
        Server = server;
        Line = new Line(server);
        TimeGetter.Source = server.Clock;
        HttpFetcher.Network = Line.Send;
    }

    public TestServer Server { get; }

    /// <summary>From the next start of the game on, it runs in the server's own process.</summary>
    public IServerNearby? Nearby { get; set; }

    /// <summary>From the next start of the game on, the server is somebody else's.</summary>
    public bool IsVisit { get; set; }

    /// <summary>It was only started after the game, and so taken for somebody else's.</summary>
    public bool IsOwnAfterAll { get; set; }

    /// <summary>Between the game and the server.</summary>
    public Line Line { get; }

    /// <summary>Whom the game is signed in as, or was last.</summary>
    public string UserId =>
        Get<AuthenticationManager>().AuthenticatedUserId ?? throw new InvalidOperationException("Nobody has signed in.");

    /// <summary>The player as the server has it now.</summary>
    public LocalServer.Account Account => Server.Get<LocalServer.Accounts>().Get(UserId);

    public bool IsSignedIn => Get<MainServerConnection>().IsAuthenticated;

    /// <summary>The name of the scene that runs.</summary>
    public string? Scene => World.Scenes!.Current?.Name;

    protected override bool IsStaging => Server.Options.IsStaging;

    /// <summary>The server is asked, and what it says is shown.</summary>
    protected override int FramesUntilAnswer => 6;

    /// <summary>A device on which the game was never started, in its first frames.</summary>
    /// <param name="server">It may be off.</param>
    /// <param name="isNewcomer">Otherwise the player is spared the first game and the menu's tour.</param>
    /// <param name="address">For a server that is slow to listen.</param>
    public static OnlineStage FirstStart(
        TestServer? server = null, int width = 1280, int height = 720, string language = SupportedLanguages.English,
        bool isNewcomer = false, Task<Uri>? address = null, IServerNearby? nearby = null)
    {
        var stage = new OnlineStage(server ?? new TestServer(), (width, height, 1, language)) { Nearby = nearby };
        stage.OrEnd(() => stage.Start(isNewcomer ? null : ReturningPlayer.MarkLessonsSeen, address: address));
        return stage;
    }

    /// <summary>A device that another build has left behind, in the game's first frames.</summary>
    /// <param name="files">Of the game's data folder, by their paths in it.</param>
    public static OnlineStage Return(TestServer server, IReadOnlyDictionary<string, byte[]> files)
    {
        var stage = new OnlineStage(server, (1280, 720, 1, SystemsLanguage));
        stage.OrEnd(() =>
        {
            foreach (var (path, content) in files) SafeFile.Write(stage.PathOnDevice(FirstDevice, path), content);
            stage.Start();
        });
        return stage;
    }

    /// <summary>A service of the running scene, or of the process.</summary>
    public T Get<T>() where T : class => (World.Scenes!.Current?.Container ?? World.Scenes.Project).Resolve<T>();

    /// <summary>Until what the game has asked is answered, and what the server has pushed is heard.</summary>
    public void Exchange() => Frames(4);

    public void RunUntilSignedIn(double seconds = 30) => RunUntil(() => IsSignedIn, "sign-in", seconds);

    /// <summary>Until it is there, and then until it lies open to the player's hand.</summary>
    public void RunUntilMenu(double seconds = 30)
    {
        RunUntil(() => IsSignedIn && Scene is MainMenuLook.SceneName && !World.Scenes!.IsLoading, "menu", seconds);
        RunUntil(() => !TransitionBase.IsFading(World), "end of the fade");
        RunUntil(() => Get<SequenceRunner>().CurrentTask is not BehaviourDelay, "end of the menu's opening");
        RunUntil(() => !Get<RoomPanel>().HorizontalScrollSnap.IsGliding, "page at rest");
        // He is at his window, or no dice would fall.
        World.Input.Post(InputEvent.KeyUp(Key.Shift));
    }

    /// <summary>Quits the game and starts it again on the same device; it is in its first frames then.</summary>
    public void RestartGame(TimeSpan after = default, string? launchUrl = null)
    {
        Close();
        Line.Exchange();
        Server.Skip(after);
        Start(launchUrl: launchUrl);
    }

    /// <summary>Quits the game, and goes on in the menu of another device, where this player has played before.</summary>
    /// <param name="deviceName">The same name is the same device again; by default each player has one of his own.</param>
    public void SwitchTo(TestPlayer player, string? deviceName = null, Action<Container>? prepareDevice = null)
    {
        Close();
        Line.Exchange();
        player.Disconnect();
        device = deviceName ?? player.Id;
        Start(services =>
        {
            ReturningPlayer.Prepare(services, player.Token);
            prepareDevice?.Invoke(services);
        });
        RunUntilMenu();
    }

    public override void Dispose()
    {
        base.Dispose();
        TimeGetter.Source = TimeProvider.System;
        HttpFetcher.Network = null;
        Server.Dispose();
    }

    protected override void Pass(double seconds, bool isJump)
    {
        base.Pass(seconds, isJump);
        if (isJump) Server.Skip(TimeSpan.FromSeconds(seconds));
        else Server.Run(seconds);
        Line.Exchange();
    }

    private void Start(Action<Container>? prepareDevice = null, string? launchUrl = null, Task<Uri>? address = null) => Open(
        world =>
        {
            world.Links.LaunchUrl = launchUrl;
            var server = IsVisit
                ? new ServerAddress(TestServer.Address) { IsOwnAfterAll = () => IsOwnAfterAll }
                : new(address ?? Task.FromResult(TestServer.Address)) { Nearby = Nearby, MailFolder = Server.Options.MailFolder ?? "none" };
            GameProgram.Start(world, server, Line);
            prepareDevice?.Invoke(world.Scenes!.Project);
        },
        device);

    /// <summary>Nobody can dispose of a stage whose making has failed, and its world would stand in the way of every later test.</summary>
    private void OrEnd(Action begin)
    {
        try
        {
            begin();
        }
        catch
        {
            Dispose();
            throw;
        }
    }
}
