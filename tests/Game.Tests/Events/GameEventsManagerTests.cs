/*
 * Checks for whom GameEventsManager runs an event, and how it remembers the events a player has
 * taken part in. The first test pushes one event through the server and then signs a player in,
 * since the answer depends on both. The second sets the events directly and uses Pictures to
 * record which images are requested. Christmas builds an event without limits, which a case
 * narrows.
 */
using DataMainServer;
using DataMainServer.GameEvents;
using LocalServer;

namespace Game.Tests;

public sealed class GameEventsManagerTests : ServerTest
{
    /// <summary>
    /// The cases are judged for a player of level 9 with 500 coins from "GR". Both ends of a range
    /// are included: an end of 500 coins lets him in, a start of 501 doesn't. Countries match
    /// whatever their case, and a blank exclusion list excludes nobody. HOT_BOARD has a level limit
    /// of its own that keeps him out, until the event sets a start of 9.
    /// </summary>
    private static readonly Dictionary<string, (GameEvent Event, bool IsActive)> Cases = new()
    {
        ["for all"] = (Christmas(), true),
        ["from a level that its kind names"] = (new() { EventId = GameEventId.HOT_BOARD }, false),
        ["from a lower level of its own"] = (new() { EventId = GameEventId.HOT_BOARD, LevelRangeStart = 9 }, true),
        ["for beginners"] = (Christmas(e => e.LevelRangeEnd = 8), false),
        ["for buyers"] = (Christmas(e => e.IAPCountRangeStart = 1), false),
        ["up to his very coins"] = (Christmas(e => e.CoinRangeEnd = 500), true),
        ["for the rich"] = (Christmas(e => e.CoinRangeStart = 501), false),
        ["for his country"] = (Christmas(e => (e.TargetCountries, e.ExcludeCountries) = ("cy,gr", " ")), true),
        ["for other countries"] = (Christmas(e => e.TargetCountries = "DE,AT"), false),
        ["for all but his country"] = (Christmas(e => e.ExcludeCountries = "gr"), false),
        ["of a feature that is switched off"] = (new() { EventId = GameEventId.BLITZ_GAME }, false),
    };

    /// <summary>
    /// Only the names go to the test runner; the events are looked up by name.
    /// </summary>
    public static TheoryData<string> Names => [.. Cases.Keys];

    [Theory, MemberData(nameof(Names))]
    public void An_event_runs_only_for_those_for_whom_it_is_meant(string name)
    {
        var (gameEvent, isActive) = Cases[name];
        Project.Bind<UserRepStorage>();
        Project.Bind<FeatureFlagManager>();
        Project.BindInterfacesAndSelf<GameEventsManager>();
        Project.Start();
        Project.Resolve<FeatureFlagManager>().ForceSetFlagEnabled("BlitzEventFeature", false);
        var events = Project.Resolve<GameEventsManager>();
        // The event arrives before there is a player. It must be judged again when asked, because
        // no second push follows the sign-in.
        Server.PushGameEventInfoChanged(new GameEventInfoChangedEvt { Info = new() { ActiveEvents = [gameEvent] } });
        Frames(2);
        Assert.False(events.IsEventActive(gameEvent.EventId), "Nobody has signed in.");
        Project.Resolve<UserRepStorage>().SetUserRepData(new UserRep { Level = 9, Coins = 500, CountryCode = "GR" });
        Assert.Equal(isActive, events.IsEventActive(gameEvent.EventId));
        Assert.False(events.IsEventActive(GameEventId.HALLOWEEN));
    }

    [Fact]
    public void Events_taken_part_in_are_remembered_up_to_ninety_nine_and_pictures_of_the_others_are_fetched()
    {
        var pictures = new Pictures();
        Project.Bind<UserRepStorage>();
        Project.Bind<FeatureFlagManager>();
        Project.BindInstance<IWebContentLoaderDisk>(pictures).WithId("WebContentLoaderDiskWebOffers");
        var events = Project.Create<GameEventsManager>();
        Project.Resolve<UserRepStorage>().SetUserRepData(new UserRep { Level = 9 });
        int told = 0;
        events.OnGameEventParticipated += _ => told++;
        // These are 101 calls with the ids 0 to 99, the last one twice. The repetition isn't told,
        // hence 100 events. Only 99 ids are kept, so "0" is forgotten and "1" is now the oldest.
        for (int i = 0; i <= 100; i++) events.MarkAsParticipated($"{Math.Min(i, 99)}");
        Assert.Equal(100, told);

        events.SetGameEventsInfo(new()
        {
            ActiveEvents =
                [Offer("0", """{"imageUrl":"forgotten"}"""), Offer("1", """{"imageUrl":"had"}"""), Offer("a", "{"), Offer("b", "[7]")],
        });
        // "1" is remembered, so its picture isn't fetched. The data of "a" is broken and that of
        // "b" is no object; both are passed over without stopping the rest.
        Assert.Equal(["forgotten"], pictures);
        // The list is evaluated lazily, so marking while it is being read must work and take
        // effect. At "0", marking "a" pushes out "1", and marking "1" brings it back at the cost
        // of "2". Both are thus skipped when their turn comes, and only "b" follows.
        Assert.Equal(["0", "b"], events.GetNotParticipatedActiveEvents().Select(offer =>
        {
            events.MarkAsParticipated("a");
            events.MarkAsParticipated("1");
            return offer.Guid;
        }));

        static GameEvent Offer(string guid, string data) => Christmas(e => (e.Guid, e.ExtraDataJSON) = (guid, data));
    }

    private static GameEvent Christmas(Action<GameEvent>? narrow = null)
    {
        var gameEvent = new GameEvent { EventId = GameEventId.CHRISTMAS };
        narrow?.Invoke(gameEvent);
        return gameEvent;
    }

    /// <summary>
    /// The list itself is the record of the requested addresses, so it can be compared directly.
    /// </summary>
    private sealed class Pictures : List<string>, IWebContentLoaderDisk
    {
        public void PreloadContent(string URL) => Add(URL);

        public void LoadContent(string URL, Action<byte[]?> onComplete, float timeoutSecs, bool delayOneFrame) => onComplete(null);

        public void DeleteCacheOfUrl(string URL, Predicate<byte[]> deleteIfTrue) => Remove(URL);

        public bool IsLoading(string URL) => Contains(URL);
    }
}
