/*
 * Tests the flights of coins, charges and icons, and how counters pause, climb and are released,
 * all without a server. A test builds a CounterScene, begins a claim, changes what the player owns
 * and only then lets the reward fly, so the counter holds the old sum until the pieces land. Time
 * passes only through the stage, which makes the moments of the checks repeatable. Errors logged
 * by the stage fail a test when it is disposed.
 */
using System.Numerics;
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Rewards;

public sealed class FlightTests : IDisposable
{
    private static readonly Vector2 Somewhere = new(300, 200);

    private readonly Stage stage = new(GameProgram.StartAtTable);
    /// <summary>
    /// Each test sets this first, because Earnings, Kinds and Begin all go through it.
    /// </summary>
    private CounterScene scene = null!;

    private EarningAnimatorManager Earnings => scene.Get<EarningAnimatorManager>();

    private EarningKinds Kinds => scene.Get<EarningKinds>();

    public void Dispose()
    {
        // Copied before the stage is gone and asserted after, so that the stage is released even
        // when the test fails here.
        string[] errors = [.. stage.Errors];
        stage.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void Every_flight_tells_its_hits_in_order_and_is_gone_within_two_seconds()
    {
        scene = CounterScene.Offline(stage);
        var all = scene.Get<EarningAnimations>();
        Template<ShakeOnParticleHit>[] flights =
        [
            all.DefaultCoinsAnimation, all.LargeRectCoinsAnimation, all.SmallCircleCoinsAnimation, all.LargeCircleCoinsAnimation,
            all.DefaultChargesAnimation,
        ];
        foreach (var (index, template) in flights.Index())
        {
            var (flight, told, goal) = (stage.Services.Create(template), "", new Vector2(900, 600));
            flight.OnParticleSpawned += () => told += "s";
            flight.OnFirstParticleHit += () => told += "F";
            flight.OnLastParticleHit += () => told += "L";
            flight.OnParticleHit += () => told += "h";
            var source = flight.SourceAndTarget.Source;
            // Pieces are tracked in the space of their source and are turned into screen positions
            // here. Each must die within 8 units of the goal.
            flight.SourceAndTarget.SourceParticleSystem.Died += piece =>
                Assert.InRange(Vector2.Distance(source.ToScreen(piece.Position.vec2()), goal), 0, 8);
            // Every second template is given a further point for its path, so flights with and
            // without one are both covered.
            flight.Set(Somewhere, goal, scaleOnHit: null, index % 2 == 0 ? null : [new(100, 700, 0)]);
            stage.RunUntil(() => flight.IsDestroyed, "the end of the flight", seconds: 2);

            int pieces = told.Count(letter => letter == 's');
            Assert.InRange(pieces, 12, 40);
            // With 12 pieces this expects twelve s, then F, eleven h, L and a last h. The
            // first-hit and last-hit events each come just before the plain hit of the same piece.
            Assert.Equal($"{new string('s', pieces)}F{new string('h', pieces - 1)}Lh", told);
        }
    }

    [Fact]
    public void Flights_that_overlap_only_climb_and_end_on_the_true_sum()
    {
        // More than the 2,147,483,647 that an int can hold, so a sum cut to 32 bits anywhere on
        // the way shows up.
        const long beyond32Bits = 5_000_000_000;
        scene = CounterScene.Offline(stage);
        List<long> shown = [];
        scene.Coins.VisibleCurrencyChanged += shown.Add;
        // Both claims begin before the sum changes. The counter is thus paused twice and must wait
        // for both flights.
        RewardClaim first = Begin(), second = Begin();
        scene.Own(coins: 1500 + beyond32Bits, charges: 5);
        first.FlyCoins(500, scene.Spot);
        stage.Run(0.4);
        second.FlyCoins(beyond32Bits, scene.Spot);
        stage.Run(0.3);
        // After 0.7 seconds no piece has landed, so the counter must not have moved although the
        // true sum has.
        Assert.Empty(shown);

        stage.Run(2);
        // Equal to its own sorted copy means that the shown sum never fell, even where the two
        // flights overlap.
        Assert.Equal(shown.Order(), shown);
        Assert.Equal([1500 + beyond32Bits, 1500 + beyond32Bits], shown[^2..]);
        Assert.False(scene.Coins.Paused);
        // Hits make the counter swell, and overlapping ones must not leave it enlarged.
        Assert.Equal(Vector3.One, scene.Coins.Transform.LocalScale);
    }

    [Fact]
    public void A_pause_belongs_to_the_counter_that_was_current_then()
    {
        scene = CounterScene.Offline(stage);
        Earnings.TogglePause(Kinds.Coins, true);
        // The counter added last becomes the current one. The pause stays with the first, which
        // keeps 1000 while the new one goes to 1500.
        var later = scene.Add<EarningTarget>(CounterLook.Coins());
        Assert.Same(later, Earnings.GetCurrentTargetForEarning(Kinds.Coins));
        scene.Own(coins: 1500, charges: 5);
        Assert.Equal((1000, 1500), (scene.Coins.VisibleCurrency, later.VisibleCurrency));
        // Must release the counter that was paused, not the one that is current now.
        Earnings.TogglePause(Kinds.Coins, false);
        Assert.Equal(1500, scene.Coins.VisibleCurrency);

        // The counter of a dialog goes away in the middle of a flight.
        bool isDone = false;
        Begin().FlyCoins(100, scene.Spot, onDone: () => isDone = true);
        stage.Run(0.9);
        later.SceneObject.Destroy();
        // The landing must still be reported after its target is destroyed, or whoever waits for
        // it would wait forever.
        stage.RunUntil(() => isDone, "the landing");
        Assert.Same(scene.Coins, Earnings.GetCurrentTargetForEarning(Kinds.Coins));
    }

    [Fact]
    public void Spending_falls_and_may_leave_the_counter_paused()
    {
        scene = CounterScene.Offline(stage);
        bool isDone = false;
        Earnings.TogglePause(Kinds.Coins, true);
        // Owned while paused, so 42 stays hidden. The spending then counts down from the shown
        // 1000 to 900, and the true 42 appears only on release.
        scene.Own(coins: 42, charges: 5);
        Earnings.PlaySpending(Kinds.Coins, 100, Somewhere, () => isDone = true, unpauseAfterAnim: false);
        stage.RunUntil(() => isDone, "the landing");
        Assert.Equal("900", scene.Shown.Coins);
        Earnings.TogglePause(Kinds.Coins, false);
        Assert.Equal("42", scene.Shown.Coins);
    }

    /// <summary>
    /// One credited of three earned means that the limit cut two, so the last piece is turned away.
    /// With three of three each piece may enter.
    /// </summary>
    [Theory]
    [InlineData(1, 3, true)]
    [InlineData(3, 3, false)]
    public void Charges_bounce_off_only_when_the_limit_has_cut_some(int credited, int earned, bool bounces)
    {
        scene = CounterScene.Offline(stage);
        // Added after the scene's own counter, so it is the current target for charges and
        // receives the hits.
        var counter = scene.Add<CountingHits>(new ScreenObject { Components = [new CountingHits()] });
        scene.Own(coins: 0, charges: CounterScene.ChargeLimit - 1);
        Begin().FlyCharges(credited, scene.Spot, earned);
        stage.Run(2);
        Assert.True(counter.Accepted[0]);
        Assert.Equal(!bounces, counter.Accepted[^1]);
    }

    [Fact]
    public void Without_counters_nothing_flies_but_a_claim_borrows_the_spare_one()
    {
        scene = CounterScene.Offline(stage, hasCounters: false);
        string told = "";
        Earnings.PlayEarning(Kinds.Coins, 5, Somewhere, () => told += "done ", onLastParticleHit: () => told += "last");
        // With no counter both callbacks run at once, before any frame, and the one for completion
        // comes first.
        Assert.Equal("done last", told);
        Assert.Null(stage.World.Find<ShakeOnParticleHit>());

        // The second claim begins while the spare counter is leaving.
        foreach (long sum in (long[])[1500, 2000])
        {
            // The claim must begin before the new sum is set, so that the spare counter comes in
            // with the old one: 1,000 before 1,500 in the first round, 1,500 before 2,000 in the
            // second.
            var claim = Begin();
            scene.Own(sum, charges: 5);
            claim.FlyCoins(500, scene.Spot);
            stage.Run(0.75);
            Assert.NotNull(stage.See($"{sum - 500:N0}"));
            stage.Run(1.1);
            Assert.NotNull(stage.See($"{sum:N0}"));
            stage.Run(0.5);
        }
        stage.Settle();
        Assert.Null(Earnings.GetCurrentTargetForEarning(Kinds.Coins));
    }

    [Fact]
    public void A_counter_stands_clear_of_a_dialog_only_during_the_flight()
    {
        scene = CounterScene.Offline(stage);
        scene.Open<LoadingProgressDialog>(LoadingProgressDialog.Path).Set("Wait");
        stage.Settle();
        Assert.False(IsBright());
        Begin().FlyCoins(500, scene.Spot);
        stage.Run(0.4);
        Assert.True(IsBright());
        stage.Run(2.2);
        Assert.False(IsBright());

        bool IsBright()
        {
            // A single fixed pixel is read, so the check depends on where CounterScene places the
            // coin counter and on the size of the screen.
            using var screen = stage.Capture();
            return screen.GetPixel(840, 27).Red > 230;
        }
    }

    [Fact]
    public void A_counter_writes_its_limit_and_colour()
    {
        scene = CounterScene.Offline(stage);
        var text = new Label();
        var counter = new UserChargesText { CurrencyText = text, ShowMax = true };
        scene.Add<EarningTarget>(new ScreenObject { Components = [text, counter] });
        Assert.Equal("5/20", text.Text);
        counter.SetTextColor(SKColors.Red);
        // Only the amount is coloured, not the limit. Text holds the markup, while Shown is what
        // the player reads.
        Assert.Equal(("<color=#FF0000>5</color>/20", "5/20"), (text.Text, text.Shown));
    }

    [Fact]
    public void Icons_arrive_one_by_one_and_leave_nothing_behind()
    {
        scene = CounterScene.Offline(stage);
        var (goal, arrived, atTheEnd) = (new Vector2(900, 600), new List<SceneObject>(), 0);
        var icon = new Template<Label>(static () => new ScreenObject { Components = [new Label()] });
        // The last callback notes how many have arrived by then. Four proves that it comes after
        // the final icon and not merely at the end of the first.
        scene.Get<IconSpawner>().SpawnIcon(icon, Somewhere, goal, duration: 1, count: 4, arrived.Add, () => atTheEnd = arrived.Count);
        stage.Run(1.06);
        // The icons start one after another: just past one second only the first is there, and by
        // 1.56 seconds all four are.
        Assert.Single(arrived);
        stage.Run(0.5);
        Assert.Equal(4, atTheEnd);
        Assert.All(arrived, copy => Assert.InRange(Vector2.Distance(((ScreenObject)copy).Rect.ToScreen(Vector2.Zero), goal), 0, 1));
        stage.RunUntil(() => arrived.All(static copy => copy.IsDestroyed), "end of the copies", seconds: 1);
    }

    /// <summary>
    /// When the scene's counters are inactive only coins are claimed, so only the spare coin
    /// counter is called for.
    /// </summary>
    private RewardClaim Begin() => scene.Get<RewardClaims>().Begin(scene.Spot, scene.Coins.IsActive ? Counters.Both : Counters.Coins);

    private sealed class CountingHits : UserChargesText
    {
        public List<bool> Accepted { get; } = [];

        /// <summary>
        /// Leaves out the base call and just notes in order whether each piece was let in, so the
        /// first and last entries can be compared.
        /// </summary>
        public override void OnParticleHit(bool accepted, bool playSounds) => Accepted.Add(accepted);
    }
}
