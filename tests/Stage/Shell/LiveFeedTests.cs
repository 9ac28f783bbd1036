/*
 * Tests event feeds through a signed-in stage and its local server. Publish puts wins on the
 * channel and then exchanges traffic; Watch writes what a subscriber receives into a list, so one
 * list shows both content and order. The tests then compare those lists, and in one case also the
 * requests sent over the line.
 */
using DataMainServer.EventBroadcast;
using DataMainServer.SpinTheWheelService;
using Engine;
using Externals;
using Game;
using LocalServer;

namespace Tests.Stage;

public sealed class LiveFeedTests : IDisposable
{
    private const string Channel = "hotBoardRewardClaimed4";

    private readonly OnlineStage stage = new();

    private EventBroadcastSubscriber Feeds => stage.Get<EventBroadcastSubscriber>();

    public void Dispose() => stage.Dispose();

    private void Publish(params long[] wins)
    {
        foreach (long coins in wins)
        {
            // The amount also picks the winner by position, so different amounts come from
            // different residents, and an amount must be a valid index into the list.
            string winner = stage.Server.Get<Residents>().All.ElementAt((int)coins).Id;
            stage.Server.Do<Feeds>(feeds => feeds.Publish(Channel, winner, new WheelRewardClaimedEvt { RewardCoins = coins }));
        }
        stage.Exchange();
    }

    /// <summary>Notes recent items in brackets, and later ones bare.</summary>
    private EventBroadcastSubscriber.Subscription Watch(List<string> heard, int recent, CancellationTarget? until = null) =>
        Feeds.Subscribe<WheelRewardClaimedEvt>(
            Channel, recent, items => heard.Add($"[{string.Join(' ', items.Select(item => item.RewardCoins))}]"),
            item => heard.Add($"{item.RewardCoins}"), until);

    [Fact]
    public void Screens_share_one_subscription_which_ends_with_the_last_of_them()
    {
        List<string> first = [], second = [];
        Publish(1, 2, 3, 4);
        var watch = Watch(first, recent: 3);
        stage.Exchange();
        Publish(5);
        var screen = new SceneObject("Screen");
        // This subscription is bound to the screen object, so destroying the screen ends it
        // without a call to Unsubscribe.
        Watch(second, recent: 2, CancellationTarget.Create(screen));
        // The running subscription began with 3 recent items. A later watcher may ask for 2,
        // served as [4 5], but asking for 4 throws.
        Assert.Throws<InvalidOperationException>(() => Watch(second, recent: 4));
        watch.Unsubscribe();
        Publish(6);
        screen.Destroy();
        Publish(7);
        Assert.Equal(["[2 3 4]", "5"], first);
        Assert.Equal(["[4 5]", "6"], second);
        Assert.Single(stage.Line.Sent<SubscribeReq>(), request => request.Channel == Channel);
        Assert.Single(stage.Line.Sent<UnsubscribeReq>(), request => request.Channel == Channel);
        Assert.False(stage.Server.Get<Feeds>().IsWatched(Channel));
    }

    [Fact]
    public void A_feed_comes_back_after_a_lost_line_and_one_failing_screen_spoils_it_for_no_other()
    {
        List<string> heard = [];
        Feeds.Subscribe<WheelRewardClaimedEvt>(Channel, 2, _ => { }, _ => throw new IOException());
        Watch(heard, recent: 2);
        stage.Exchange();
        stage.Line.Cut();
        stage.RunUntil(() => !stage.IsSignedIn, "loss of the line");
        // Published while the line is down, so it can only arrive as a recent item after signing
        // in again, which is the "[1]" below.
        Publish(1);
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        stage.Settle();
        Publish(2);
        Assert.Equal(["[]", "[1]", "2"], heard);
    }
}
