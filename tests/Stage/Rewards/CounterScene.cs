/*
 * Builds the smallest scene in which rewards can fly: a wall with a coin counter, a charge counter
 * and a starting spot, loaded on a stage that already runs. The constructor makes the objects
 * first and then registers and loads them, so its properties refer to the very objects on screen.
 * Tests with a server use it directly, while Offline also fills in the player's sums. Dialogs and
 * further counters are added afterwards.
 */
using DataMainServer;
using DataMainServer.Charges;
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Rewards;

/// <summary>A bare wall with both counters and a spot from which rewards set out.</summary>
internal sealed class CounterScene
{
    public const int ChargeLimit = 20;

    private readonly Stage stage;

    /// <param name="stage">Where the game runs already.</param>
    /// <param name="hasCounters">False leaves only the spare ones.</param>
    public CounterScene(Stage stage, bool hasCounters = true)
    {
        this.stage = stage;
        var (coins, charges) = (CounterLook.Coins(hasMore: true), CounterLook.Charges(hasMore: true));
        coins.Rect.Place(At.TopRight, -350, -20, CounterLook.CoinsWidth, CounterLook.Height);
        charges.Rect.Place(At.TopRight, -184, -20, CounterLook.ChargesWidth, CounterLook.Height);
        // Inactive counters are still built and can be reached through Coins and Charges; they
        // only stop serving as targets.
        coins.Active = charges.Active = hasCounters;
        (Coins, Charges) = (coins.GetComponent<EarningTarget>()!, charges.GetComponent<EarningTarget>()!);
        Spot = new ScreenObject("Spot") { Place = (At.Center, 0, -120, 40, 40) }.Rect;
        Wall = new ScreenObject("Wall")
        {
            Components = [new ScreenCanvas(), new PlasterWall()], Children = [coins, charges, Spot.SceneObject],
        };
        var scenes = Get<SceneLoader>();
        // The wall was built above and is handed over as it is, so this scene is meant to be
        // loaded once. The two frames below let it start up before a test touches it.
        scenes.Register("Counters", () => [new SceneObject("Services") { Components = [new CommonSceneInstaller()] }, Wall]);
        scenes.Load("Counters");
        stage.Frames(2);
    }

    public ScreenObject Wall { get; }

    public RectTransform Spot { get; }

    public EarningTarget Coins { get; }

    public EarningTarget Charges { get; }

    /// <summary>The sums as the player reads them.</summary>
    public (string Coins, string Charges) Shown => (Coins.Purse!.Sum.Text, Charges.Purse!.Sum.Text);

    /// <summary>Without a server: the test says what the player has.</summary>
    public static CounterScene Offline(Stage stage, bool hasCounters = true)
    {
        var scene = new CounterScene(stage, hasCounters);
        scene.Own(coins: 1000, charges: 5);
        return scene;
    }

    public T Get<T>() => stage.Services.Resolve<T>();

    /// <summary>
    /// Replaces both sums at once, as news from a server would. Counters that are paused keep their
    /// old text until they are released.
    /// </summary>
    public void Own(long coins, int charges)
    {
        Get<UserRepStorage>().SetUserRepData(new UserRep { UserId = "marina", Name = "Marina", Coins = coins });
        Get<ChargesManager>().SetInfo(new ChargesAuthInfo { CurrentChargeAmount = charges, FreeChargeLimit = ChargeLimit });
    }

    /// <summary>Hangs something on the wall, with its services.</summary>
    public T Add<T>(SceneObject thing) where T : class
    {
        // Services go in before the thing joins the wall, so its components have them when they
        // become part of the running scene.
        stage.Services.InjectTree(thing);
        thing.Transform.SetParent(Wall.Transform, keepWorldPlace: false);
        return thing.GetComponentInChildren<T>(includeInactive: true)!;
    }

    public T Open<T>(string path) where T : class => Get<DialogManager>().CreateDialog<T>(path)!;
}
