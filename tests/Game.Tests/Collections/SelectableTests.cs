/*
 * Covers what boards, emotes and avatar frames share as selectable items: usage statistics,
 * suggested sets, chat texts and the active choice. The collections are bound once in the
 * constructor and then resolved by collection id. No test here signs in, so a change that needs
 * the server ends in failure. Usage is kept in the stored preferences, which lets a second tracker
 * read what the first one wrote.
 */
using DataMainServer.CollectablesService;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game.Tests;

public sealed class SelectableTests : ServerTest
{
    public SelectableTests()
    {
        Wings.Register();
        Project.Bind<UserRepStorage>();
        CollectionsWing.BindCollections(Project);
        Project.Start();
    }

    [Fact]
    public void Recent_often_used_and_new_items_take_turns()
    {
        var tracker = Project.Resolve<ICollectableUsageTracker>(BoardsCollectablesId);
        var sets = Project.Resolve<ICollectionSets>(BoardsCollectablesId);
        // Usage left in the stored preferences would change the order expected below.
        tracker.RemoveLocalData();
        Own(BoardsCollectablesId, 3, 7);
        Assert.Equal([0, 3, 7], sets.GetMostRecentMostUsedSet().Items.Select(static item => item.Id));
        // The pairs are item and uses, activated a minute apart, so 7 is the most recent although
        // it has no uses, and 3 is the most used with 4. They lead the set, followed by the new
        // item 12. Item 5, activated first and used just once, doesn't make it into the six. Items
        // 4, 9 and 12 appear although Own didn't name them.
        foreach (var (id, uses) in ((int, int)[])[(5, 1), (4, 2), (9, 3), (3, 4), (7, 0)])
        {
            // Without this step the activations would share one time and recency couldn't order
            // them.
            Clock.Now += TimeSpan.FromMinutes(1);
            tracker.AddActivationFor(id);
            for (int i = 0; i < uses; i++) tracker.AddUseFor(id);
        }
        tracker.MarkAsNew(12);
        Assert.Equal([7, 3, 12, 9, 0, 4], sets.GetMostRecentMostUsedSet().Items.Select(static item => item.Id));
    }

    [Theory]
    [InlineData("""{"_stats":{"7":{"LastActivationTimeTicks":-1,"UseCount":3,"ActivationCount":1,"IsNew":true}}}""", 3)]
    [InlineData("""{"_stats":{"seven":{"UseCount":3}}}""", 0)]
    [InlineData("""{"_stats":[7]}""", 0)]
    [InlineData("{", 0)]
    public void Stored_usage_is_read_and_what_is_damaged_counts_as_none(string stored, int uses)
    {
        ZuvoPlayerPrefs.SetString("SELECTABLE_PREFS_Boards", stored);
        var tracker = Project.Create<SelectableStatsMap>(BoardsCollectablesId);
        // Ticks of -1 count as no activation time, while the uses beside them are still read. A
        // key that is no number, a list instead of a map, or a broken text gives zero uses and
        // doesn't throw.
        Assert.Equal((uses, uses > 0, null), (tracker.GetUseCountFor(7), tracker.IsNew(7), tracker.GetLastActivationTimeFor(7)));
        tracker.AddActivationFor(7);
        // A second tracker shows that the activation was stored at once, ended the newness and
        // left the use count alone.
        var later = Project.Create<SelectableStatsMap>(BoardsCollectablesId);
        Assert.Equal((uses, false, true), (later.GetUseCountFor(7), later.IsNew(7), later.GetLastActivationTimeFor(7) is not null));
    }

    /// <summary>
    /// The two chats may name one emote differently. Number 12 has its own name in both, 3 only in
    /// the game, and 16 in neither, so there the text is built from its id.
    /// </summary>
    [Theory]
    [InlineData(12, "Kiss1", "ANIM_KISS_1")]
    [InlineData(3, "Emote_3", "CRYING_1")]
    [InlineData(16, "Emote_16", "Emote_16")]
    public void An_emote_travels_as_the_text_that_its_chat_knows(int id, string inPrivate, string inGame)
    {
        var provider = Project.Resolve<CollectableProvider>();
        var emote = (CollectableEmote)provider.Get(id, EmotesCollectablesId);
        Assert.Equal(inPrivate, CollectableEmoteChatHelper.GetPrivateChatEmoteStringData(emote));
        Assert.Equal(inGame, CollectableEmoteChatHelper.GetInGameChatEmoteStringData(emote));
        Assert.True(CollectableEmoteChatHelper.TryParseEmotePrivateChat(inPrivate, provider, out var read) && read.Id == id);
        Assert.True(CollectableEmoteChatHelper.TryParseEmoteInGameChat(inGame, provider, out read) && read.Id == id);
    }

    /// <summary>
    /// "Kiss1" belongs to the private chat only. The others lack a number, overflow an int, name an
    /// unknown id, are negative, or differ in case; parsing must return false and not throw.
    /// </summary>
    [Fact]
    public void Other_texts_are_no_emotes() => Assert.All(
        (string?[])[null, "Kiss1", "Emote_", "Emote_x", "Emote_99999999999", "Emote_4711", "Emote_-2", "emote_3"],
        text => Assert.False(CollectableEmoteChatHelper.TryParseEmoteInGameChat(text, Project.Resolve<CollectableProvider>(), out _)));

    [Fact]
    public void A_frame_that_the_server_cannot_be_told_of_is_taken_off_again()
    {
        var frames = Project.Resolve<ISelectableManager>(AvatarFramesCollectablesId);
        var told = new List<(int, ISelectableManager.ChangeReason)>();
        frames.OnActiveSelectableChange += (id, reason) => told.Add((id, reason));
        Own(AvatarFramesCollectablesId, 6);
        frames.ChangeActiveSelectable(6);
        // The frame is active at once, though no listener has been told.
        Assert.Equal((6, 0), (frames.ActiveSelectableId, told.Count));
        Frames(110);
        // Only the fall back to 0 is told, with its reason.
        Assert.Equal([(0, ISelectableManager.ChangeReason.SetCallFailed_ResettingToDefault)], told);
    }

    private void Own(string collection, params int[] items) => Project.Resolve<ICollectableManager>(collection).SetAuthInfo(
        new CollectionUserState { CollectionId = collection, UserState = new() { OwnedPiecesByItemId = items.ToDictionary(id => id, _ => 4) } });
}
