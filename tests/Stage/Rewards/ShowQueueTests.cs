/*
 * Checks when show queues show and hide what was handed to them. Running ties a queue's Tick to
 * the stage's frames, each Popout writes its Show and Hide calls with the time into the shared
 * list, and Expect runs the stage on and compares that list with the expected one. The order of
 * entries counts as well as their times.
 */
using Engine;
using Externals;

namespace Tests.Stage.Rewards;

public sealed class ShowQueueTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly List<(string What, double When)> told = [];

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The popouts a and b take 600 of height together, and c with another 300 must wait. "gone" is
    /// passed over without using up a turn, and tall, as high as those three, comes alone. Each
    /// batch stays about 3.5 seconds, although 99 were asked for, with half a second between
    /// batches.
    /// </summary>
    [Fact]
    public void Batches_fill_the_height_and_pass_over_what_is_gone()
    {
        var queue = Running(new ShowQueue_MultipleItems_FitHeight(stage.World, new Container()));
        foreach (var (name, height) in new[] { ("a", 300f), ("gone", 10f), ("b", 300f), ("c", 300f), ("tall", 900f) })
        {
            var popout = new Popout(this, name) { IsAbleToShow = name != "gone" };
            queue.RequestShowAsap(popout, popout, 99, height);
        }
        Expect(("+a", 0.5), ("+b", 0.5), ("-a", 4), ("-b", 4), ("+c", 4.5), ("-c", 8), ("+tall", 8.5), ("-tall", 12));
    }

    /// <summary>
    /// Holding the queue at second 1 hides a at once instead of at second 4. b is requested during
    /// the hold, waits its two seconds, shows on release at 3 and then has its full 3.5 seconds.
    /// </summary>
    [Fact]
    public void While_it_is_held_nothing_shows_and_then_comes_what_has_waited()
    {
        var queue = Running(new ShowQueue_MultipleItems_FitHeight(stage.World, new Container()));
        Popout first = new(this, "a"), second = new(this, "b");
        queue.RequestShowAsap(first, first, 99, 300f);
        stage.Run(1);
        queue.IsHeld = true;
        queue.RequestShowAsap(second, second, 99, 300f);
        stage.Run(2);
        queue.IsHeld = false;
        Expect(("+a", 0.5), ("-a", 1), ("+b", 3), ("-b", 6.5));
    }

    /// <summary>
    /// Here the asked times are kept: 5 seconds for a, a pause of half a second, then 3 for b, from
    /// 5.5 to 8.5.
    /// </summary>
    [Fact]
    public void One_at_a_time_each_stays_as_long_as_it_asked()
    {
        var queue = Running(new ShowQueue_OneAtATime_StrictlyRespectsPreferredShowTime(stage.World));
        Popout first = new(this, "a"), second = new(this, "b");
        queue.RequestShowAsap(first, first, 5, 0f);
        queue.RequestShowAsap(second, second, 3, 0f);
        Expect(("+a", 0), ("-a", 5), ("+b", 5.5), ("-b", 8.5));
    }

    /// <summary>
    /// The height function would give 300 but the answer must be 0, with one error reported. This
    /// is why Dispose doesn't demand an empty error list here.
    /// </summary>
    [Fact]
    public void A_popout_that_is_gone_has_no_height()
    {
        Assert.Equal(0, new Popout(this, "gone") { IsAbleToShow = false }.HeightWhileAble(static () => 300));
        Assert.Contains("You should not call GetHeightForDisplay if IsAbleToShow == false", Assert.Single(stage.Errors));
    }

    /// <summary>
    /// Without this hook the queue gets no ticks and nothing shows, so it comes before the first
    /// run of the stage.
    /// </summary>
    private T Running<T>(T queue) where T : ITickable
    {
        stage.World.OnFrame(FramePhase.Updated, queue.Tick);
        return queue;
    }

    /// <summary>
    /// Times are rounded down to half seconds to take out the length of a frame: 4.2 becomes 8.4,
    /// then 8, then 4. The 14 seconds must outlast the last expected Hide.
    /// </summary>
    private void Expect(params (string, double)[] expected)
    {
        stage.Run(14);
        Assert.Equal(expected, told.Select(each => (each.What, Math.Floor(each.When * 2) / 2)));
    }

    private sealed class Popout(ShowQueueTests test, string name) : IShowable<float>, IHideable
    {
        public bool IsAbleToShow { get; init; } = true;

        /// <summary>
        /// The data passed with a request is itself the height, so a test sets it with the last
        /// argument of RequestShowAsap.
        /// </summary>
        public float GetHeightForDisplay(float showData) => showData;

        public void Show(float showData) => test.told.Add(("+" + name, test.stage.World.Time.Now));

        public void Hide() => test.told.Add(("-" + name, test.stage.World.Time.Now));
    }
}
