/*
 * Uses the entries of the debug console as a developer would and checks what they do to the client
 * and to the test server. Most tests start from InClub, which signs a player into a staging
 * server, founds a club and begins the events asked for. Fields are filled with TrySet before the
 * button that reads them is pressed with Use. Results are then read from the game's managers, from
 * the requests sent on the line, or from a second player on the same server.
 */
using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;

namespace Tests.Stage;

public sealed class EntryTests
{
    /// <summary>These end the program or the scene, and have tests of their own.</summary>
    private static readonly string[] Leaving =
    [
        "UseProductionServer", "UseStagingServer", "ResetAllData", "CleanupShortcutPrefs", "MonkeyTest", "StartMainMenuTutorial", "FirebaseScene",
        "DebugScene", "DiceTestScene", "GameLaunchScene", "LibraryDemo", "BearOffBoth", "BearOffOpponent", "BearOffPlayer", "Hypergammon",
    ];

    /// <summary>What these say with their fields as they are at first, and without their event.</summary>
    private static readonly Dictionary<string, string> Complaints = new()
    {
        ["AddToMonkeyIgnoreList"] = "too short", ["ShowDialog"] = "non-editor", ["AddById"] = "provided id", ["AddByName"] = "provided name",
        ["SendMessageToConv"] = "Failed to send", ["JoinBoardBrawl"] = "No JoinLeaderboardEventRes", ["HandleDeepLink"] = "Failed to parse",
        ["AdventAddKeys"] = "DEBUG_GiveKeys failed", ["AddSelfClubPoints"] = "No DEBUG_GiveClash", ["AddOpponentClubPoints"] = "No DEBUG_GiveClash",
    };

    [Fact]
    public void Every_entry_of_the_menu_s_pages_can_be_used()
    {
        using var stage = InClub();
        using var browser = new Browser();
        List<string> surprises = [];
        // Names are copied out first and each entry is looked up again in its own pass, because
        // the passes keep reloading the menu. Except also drops repeated names, so a name that
        // occurs twice is tried once.
        foreach (string name in stage.Console().Entries.Select(entry => entry.Name).Except(Leaving).ToArray())
        {
            // Errors pile up over the whole stage, so this count separates what the entry says
            // from what was said before it.
            int known = stage.Errors.Count();
            var entry = stage.Entry(name);
            // An entry without Press is a field. Its own value is written back, which runs the
            // getter and the setter without choosing a value that might not fit.
            if (entry.Press is null) entry.Set?.Invoke(entry.Get!());
            else stage.Use(name);
            // An entry may have changed the speed of time, which would carry over into the waits
            // and entries that follow.
            stage.World.Time.Scale = 1;
            stage.Get<SimTimeManager>().SetDefault();
            stage.RunUntilMenu();
            string[] said = [.. stage.Errors.Skip(known)];
            // A listed entry must utter its complaint, and an unlisted one must stay silent. So
            // AddById with no error at all is a surprise, just as any error is from an entry that
            // is not listed.
            if (Complaints.TryGetValue(name, out string? complaint) ? !said.Any(text => text.Contains(complaint)) : said.Length > 0)
                surprises.Add($"{name}: {string.Join(" | ", said)}");
            // Each pass ends in a fresh menu. Whatever this return logs comes after said was taken
            // and before the next count, so it is charged to no entry.
            stage.Use("MainMenuScene");
            stage.RunUntilMenu();
        }
        // Surprises are gathered instead of asserted one by one, so a single run names every entry
        // that misbehaved.
        Assert.True(surprises.Count == 0, string.Join('\n', surprises));
    }

    [Fact]
    public void What_the_entries_give_is_there_after_a_restart()
    {
        using var stage = InClub(GameEventId.DICE_MADNESS_COLLECTION, GameEventId.ADVENT_CALENDAR);
        (string Name, string Text)[] fields = [("ChargesAmount", "7"), ("WinPointsAmount", "4"), ("TournamentRank", "3"), ("PointsToAdd", "90")];
        // The buttons below read these fields, so the texts must be in place first. TrySet returns
        // false for a text that a field refuses.
        foreach (var (name, text) in fields) Assert.True(stage.Entry(name).TrySet(text));
        string[] buttons =
        [
            "AddCharges", "AddWinPoint", "FillPiggyBankToFull", "UnlockAllCollectables", "AddRandomFriend", "AddPoints_DiceMadness", "AdventAddKeys",
            "SetHourlyBonusStage", "MakeAllQuestsClaimable", "SetTournamentRank",
        ];
        Array.ForEach(buttons, stage.Use);
        stage.Run(10);

        // After the restart the values can no longer come from the managers that the buttons
        // changed, only from what was stored or is held by the server.
        stage.RestartGame();
        stage.RunUntilMenu();
        // InClub starts with 100 charges and the field added 7, which makes 107. The win points
        // are the 4 that were typed.
        Assert.Equal((107, 4), (stage.Get<ChargesManager>().TotalCharges, stage.Get<WinPointManager>().WinPoints));
        Assert.Equal((1, 100), (stage.Get<FriendsManager>().Count(), stage.Get<KeyGameEvent>().State!.KeysCount));
        var madness = stage.Services.Resolve<UniversalEventManager>(GameEventId.DICE_MADNESS_COLLECTION);
        // Progress is asked for explicitly, and Exchange lets the answer arrive before CachedState
        // is read.
        madness.ReceiveEventProgressRequest();
        stage.Exchange();
        Assert.Equal(90, madness.CachedState!.TotalCollectedItems);
        Assert.True(stage.Get<BonusInfoRepresentation>().HourlyBonusInfo is { CanClaimNow: true, CurrentStage: 2 });
        // Progress is capped by the target: a quest that needs 3 stands at 3, one that needs 25
        // stands at 10.
        Assert.All(stage.Get<QuestManager>().Quests, quest => Assert.Equal(Math.Min(10, quest.ProgressTarget), quest.ProgressCurrent));
        var frames = stage.Services.Resolve<ICollectableManager>(CollectablesServiceConstants.AvatarFramesCollectablesId);
        Assert.All(ItemCatalogue.Of(CollectablesServiceConstants.AvatarFramesCollectablesId), frame => Assert.True(frames.IsUnlocked(frame.Id)));
    }

    [Fact]
    public void The_test_picture_reaches_a_friend_and_a_count_reaches_the_club()
    {
        using var stage = InClub();
        var ben = stage.Server.NewPlayer(name: "Benjamin");
        stage.Entry("FriendName").TrySet("Benjamin");
        stage.Use("AddByName");
        // Ben's message opens the conversation whose id the console entry needs. He then reads
        // that id from his own list, where it must be the only one.
        ben.Call<SendMessageToUserRes>(new SendMessageToUserReq { TargetUserId = stage.UserId, Message = "Hello" });
        var conversation = Assert.Single(ben.Call<GetConversationsRes>(new GetConversationsReq()).Conversations!);
        stage.Entry("ConversationId").TrySet($"{conversation.ConversationId}");
        stage.Entry("MediaType").TrySet("2");
        stage.Use("SendMessageToConv");
        // The address is taken from the message as Ben received it, so the picture is followed all
        // the way to its reader.
        string address = ChatMessageJsonWithUrl.FromText(ben.Take<MessageReceivedEvt>()[0].Message!.Message)!.Url;
        Assert.Equal(200, stage.Server.Web(address).Status);
        // InClub runs a staging server, while this one is made without that flag. The same address
        // must be found on the first and be unknown to the second.
        using var production = new TestServer();
        Assert.Equal(404, production.Web(address).Status);

        stage.Use("SpamClubChat_ZeroToTwoHundred");
        // The entry goes on sending, so the wait stops at exactly three messages, and two
        // simulated seconds must be enough for them.
        stage.RunUntil(() => stage.Line.Sent<DataMainServer.ClubService.SendClubChatMessageReq>().Count == 3, "third message", seconds: 2);
        Assert.Equal(["0", "1", "2"], stage.Line.Sent<DataMainServer.ClubService.SendClubChatMessageReq>().Select(message => message.Text));
    }

    [Fact]
    public void The_test_bundle_comes_from_the_server()
    {
        using var stage = InClub(GameEventId.BATTLE_PASS);
        stage.Use("LoadAsset");
        // The log line is the only evidence looked for, so changing that text in the game breaks
        // this wait.
        stage.Await(() => stage.Log.Any(line => line.Text.Contains("Successfully loaded board.")));
    }

    [Fact]
    public void Points_climb_the_pass_and_a_season_s_end_comes_on_demand()
    {
        using var stage = InClub(GameEventId.BATTLE_PASS);
        stage.Entry("BPPoints").TrySet("5000");
        stage.Use("AddBPPoints");
        stage.Use("ClaimAllUnlockedRewards");
        stage.Settle();
        // The var pattern matches whatever it is given and only names the helper for the two
        // checks: the free reward of tier 1 is claimed, and nothing is left to collect.
        Assert.True(stage.Get<BattlePassHelper>() is var pass && pass.IsClaimed(1, isPremium: false) && !pass.HasCollectableReward());

        stage.Chord(Key.Shift, Key.S, Key.Digit3);
        // Assert.Single also guards against the season's end being announced twice.
        var news = Assert.Single(stage.Get<PersistentNotificationsManager>().GetAll(PersistentNotificationType.ClashSeasonEnded));
        Assert.True(news.ClaimableReward is { Coins: > 0 });
    }

    [Theory]
    [InlineData("UseProductionServer", ServerKind.PRODUCTION)]
    [InlineData("UseStagingServer", ServerKind.STAGING)]
    public void Choosing_a_server_is_stored_and_ends_the_program(string entry, ServerKind kind)
    {
        using var stage = Developer.SignedIn();
        stage.Use(entry);
        // The choice is stored as the number of the enum member. The default of -1 makes a missing
        // entry differ from both kinds expected here.
        Assert.Equal((true, (int)kind), (stage.World.QuitRequested, PreferenceStore.Own.GetInt(StoredServerKind.Key, -1)));
    }

    [Theory]
    [InlineData("BearOffOpponent")]
    [InlineData("BearOffPlayer")]
    [InlineData("Hypergammon")]
    public void Every_prepared_position_can_be_played_and_outlasts_a_cut_line(string entry)
    {
        using var stage = Developer.SignedIn();
        stage.Use(entry);
        stage.RunUntil(IsRunning, "game", 90);
        // In the usual opening the points with index 11 and 12 hold five checkers each, ten
        // together. Any other sum shows that a prepared position was set out.
        Assert.NotEqual(10, stage.Get<GameBoard>().GetCheckerPoint(11).Count + stage.Get<GameBoard>().GetCheckerPoint(12).Count);
        var first = stage.Get<GameController>();
        stage.Use("GameServerDisconnect");
        // A different controller object proves that the game was built anew after the cut. Without
        // that comparison the old game, still running, would end the wait at once.
        stage.RunUntil(() => IsRunning() && stage.Get<GameController>() != first, "the same game again", 60);

        // The scene is checked first, so the controller is asked for only while the game scene is
        // open.
        bool IsRunning() => stage.Scene == "Game" && stage.Get<GameController>().GameState == GameController.State.RUNNING;
    }

    /// <summary>
    /// The tests rely on these numbers, such as the 100 charges that the restart test adds to. The
    /// club and the events are set up on the server by the prepare callback.
    /// </summary>
    private static OnlineStage InClub(params GameEventId[] events) => new(
        level: 20, coins: 50_000, charges: 100, server: new TestServer(staging: true), prepare: (server, me) =>
        {
            server.FoundClub(me.Id);
            foreach (var kind in events) server.Begin(kind);
        });
}
