/*
 * Tests what the menu brings up by itself after an entry: level-ups, unlocked rooms, messages,
 * offers and tips, and the queue that runs them one after another. Most tests prepare an account
 * or device, let an OnlineStage run and watch which dialogs appear; others put their own tasks
 * into StartSequence or hand requests to a limiter. The order of steps matters throughout, since a
 * dialog has to be closed before the queue goes on. Limiter builds the rate limiter for the tests
 * that need to control its launch state, and Endless keeps the queue busy.
 */
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;
using static Game.WhenToShow;

namespace Tests.Stage.Menu;

public sealed class StartSequenceTests
{
    [Fact]
    public void Several_levels_bring_one_dialog_their_coins_once_the_new_rooms_badge_and_then_all_that_has_opened_in_one()
    {
        // Going from level 3 to 6 leaves three notifications waiting, one for each level gained,
        // yet a single dialog has to cover them.
        using var stage = new OnlineStage(
            level: 3, coins: 100, prepare: (server, me) => server.BetweenClashes().Do<Levels>(levels => levels.RaiseTo(me.Id, 6)));
        var room = stage.Get<RoomPanel>().RoomPages[2].Rooms.First();
        var waiting = stage.Get<PersistentNotificationsManager>().GetAll(PersistentNotificationType.LeveledUp).ToList();
        // The prize is summed before the dialog is confirmed, while the notifications still wait
        // to be claimed.
        long prize = waiting.Sum(levelUp => levelUp.ClaimableReward!.Coins);
        Assert.Equal(3, waiting.Count);
        stage.Await<LevelUpDialog>();
        // The badge must still be missing here: it may appear only once the level-up has been
        // confirmed.
        Assert.False(room.Arch.IsNew);
        Assert.Single(stage.World.FindAll<LevelUpDialog>()).ConfirmButton.Click();

        stage.Await<SeveralUnlockedDialog>();
        Assert.Equal((true, 2), (room.Arch.IsNew, stage.Get<RoomPanel>().CurrentPage()));
        Assert.NotNull(stage.See(RoomGroupName.Get(1)));
        Assert.NotNull(stage.See(LocText.LEADERBOARDS_BUTTON));
        stage.Settle();
        stage.Tap(LocText.CONTINUE_BUTTON);
        stage.Run(3);
        // The joint dialog stands in for the separate ones, so neither may follow it, even after
        // three more seconds.
        Assert.Null(stage.World.Find<RoomGroupUnlockedDialog>());
        Assert.Null(stage.World.Find<ModeUnlockedDialog>());
        Assert.Equal(2, stage.Get<RoomPanel>().CurrentPage());
        // The account and the purse on screen are compared separately, as a right balance could
        // still be displayed wrongly. Either would be too high if the coins were given for each
        // level and again for the sum.
        Assert.Equal((100 + prize, 100 + prize), (stage.Account.Coins, stage.See("Coins")!.GetComponent<Purse>()!.Amount));

        // A restart must not repeat the level-up, but the room's badge outlasts it.
        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.Null(stage.World.Find<LevelUpDialog>());
        Assert.True(stage.Get<RoomPanel>().RoomPages[2].Rooms.First().Arch.IsNew);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_new_place_has_a_dialog_of_its_own_which_urges_to_no_stake_beyond_the_players_means()
    {
        // Only one level is gained here, and the room group is announced in its own dialog, not in
        // the joint one. With 100 coins the player is to get the Plaster kind of button.
        using var stage = new OnlineStage(
            level: 4, coins: 100, prepare: (server, me) => server.BetweenClashes().Do<Levels>(levels => levels.RaiseTo(me.Id, 5)));
        stage.Await<LevelUpDialog>();
        stage.World.Find<LevelUpDialog>()!.ConfirmButton.Click();
        stage.Await<RoomGroupUnlockedDialog>();
        var place = stage.World.Find<RoomGroupUnlockedDialog>()!;
        Assert.Equal((RoomGroupName.Get(1), ButtonKind.Plaster), (place.RoomNameText.Text, place.ContinueButton.Kind));
    }

    /// <param name="pace">At the faster one, each frame takes as long as on a busy machine.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void The_first_popup_waits_until_the_menu_has_turned_to_its_page(float pace)
    {
        using var stage = new OnlineStage(level: 12, coins: 100_000, prepare: static (server, me) => server.Do<Notifications>(all =>
            all.Leave(me.Id, PersistentNotificationType.AdminMessage, new NotificationAdminMessage { MessageText = "Hello" })));
        stage.RestartGame();
        stage.RunUntil(() => stage.Scene == MainMenuLook.SceneName, "menu");
        var (pages, dialogs) = (stage.Get<RoomPanel>().HorizontalScrollSnap, stage.Get<DialogManager>());
        stage.World.Time.Scale = pace;
        // Collected over all frames, because the gliding is over by the time the popup comes.
        // Looking only at the end would also accept a menu that had not turned at all.
        bool hasTurned = false;
        stage.RunUntil(
            () =>
            {
                hasTurned |= pages.IsGliding;
                return dialogs.CreatedDialogCount > 0;
            },
            "popup");
        Assert.Equal((true, false), (hasTurned, pages.IsGliding));
    }

    [Fact]
    public void What_is_queued_waits_while_an_opponent_is_sought()
    {
        // The search has to be open before the action is queued, or the action could run first.
        // One second passes without it, and cancelling the search is what lets it go.
        using var stage = new OnlineStage(coins: 1000);
        var search = MatchMakingDialog.Open(stage.Services, stage.Get<RoomInfosRepresentation>().RoomInfos!.BetRooms![0]);
        bool hasRun = false;
        stage.Get<StartSequence>().AddAction(() => hasRun = true);
        stage.Run(1);
        Assert.False(hasRun);
        search.CancelButton.Click();
        stage.RunUntil(() => hasRun, "the queue's next task");
    }

    [Fact]
    public void Messages_and_the_update_offer_come_once_for_each_start_of_the_program()
    {
        using var stage = new OnlineStage();
        // Left in this order, but expected newest first after the restart below.
        foreach (string text in (string[])["older", "newer"])
        {
            stage.Server.Do<Notifications>(all =>
                all.Leave(stage.UserId, PersistentNotificationType.AdminMessage, new NotificationAdminMessage { MessageText = text }));
        }
        stage.Exchange();
        // The messages arrived while the program was running, so the next entry brings the offer
        // alone and the one after that nothing. After the restart the flag is set again, and both
        // messages come behind the offer.
        stage.Get<PromptForVersionUpdateRepresentation>().Set(true);
        Assert.Equal(["UpdateOffer"], ShownAtNextEntry());
        Assert.Empty(ShownAtNextEntry());

        stage.RestartGame(TimeSpan.FromMinutes(1));
        stage.RunUntilSignedIn();
        stage.Get<PromptForVersionUpdateRepresentation>().Set(true);
        Assert.Equal(["UpdateOffer", "newer", "older"], Shown());

        List<string> ShownAtNextEntry()
        {
            // The old menu is kept to see when it is destroyed. Without that wait, the menu still
            // standing could pass for the new one.
            var before = stage.Get<MainMenuUI>();
            stage.Get<SafeMainMenuSceneOpener>().OpenMainMenuOrAuthSceneIfNotAuthenticated();
            stage.RunUntil(() => before.IsDestroyed, "new scene");
            return Shown();
        }

        List<string> Shown()
        {
            List<string> shown = [];
            stage.RunUntilMenu();
            // Each round settles, then closes the foremost dialog, as the queue can't empty while
            // one stays open. A dialog that isn't fully shown yet is left for the next round.
            // Kinds other than messages and the update offer are closed without being listed.
            while (!stage.Get<SequenceRunner>().IsEmpty)
            {
                stage.Settle();
                if (stage.Get<DialogManager>().ForemostDialog is not { CurrentState: DialogState.SHOWN } dialog) continue;
                if (dialog.SceneObject.GetComponentInChildren<AdminMessageDialog>() is { } message) shown.Add(message.MessageText.Text);
                else if (dialog.SceneObject.GetComponentInChildren<UpdateGameDialog>() is not null) shown.Add(dialog.Name);
                dialog.CloseDialog();
            }
            return shown;
        }
    }

    [Fact]
    public void What_the_servers_data_and_the_players_habits_ask_for_comes_in_its_order_and_is_answered_by_keys_alone()
    {
        // Each source is set up to ask for one dialog: the raised level, a suggested version of
        // 99.0.0 with a minimum of 0.0.0, a message in the assets, and seven losses with the tip
        // not yet shown. The assets must be written before the server starts with them.
        using var assets = new ChangedAssets();
        assets.Write("versions.json", """{ "Minimum": "0.0.0", "Suggested": "99.0.0" }""");
        assets.Write("messages.json", """{ "Messages": [ { "Id": "a", "Text": "Mind the step." } ] }""");
        using var stage = new OnlineStage(
            server: new TestServer(options: assets.Use),
            prepare: (server, me) => server.Do<Levels>(levels => levels.RaiseTo(me.Id, 2)),
            prepareDevice: device => device.Resolve<LocalStatsService>().Modify(
                stats => (stats.TotalLoseCount, stats.DragAndDropTipShown) = (7, false)));
        // The sequence of these calls is the expected order of the dialogs: each waits for its own
        // and fails if another is open in its place.
        Answer<LevelUpDialog>(Key.Tab, Key.Enter);
        Answer<UpdateGameDialog>(Key.Escape);
        Answer<AdminMessageDialog>(Key.Tab, Key.Enter);
        Answer<CheckerMovementTipDialog>(Key.Tab, Key.Enter);
        Assert.Empty(stage.Server.Get<Notifications>().Of(stage.UserId));
        Assert.Empty(stage.Errors);

        void Answer<T>(params Key[] keys) where T : Component
        {
            stage.RunUntil(() => stage.World.Find<T>() is not null, typeof(T).Name);
            stage.Settle();
            stage.Run(0.5);
            // Exactly one dialog may exist, so that the keys can't reach another one and the next
            // popup hasn't come early.
            Assert.Equal(1, stage.Get<DialogManager>().CreatedDialogCount);
            foreach (var key in keys) stage.Press(key);
            stage.RunUntil(() => stage.World.Find<T>() is null, $"end of {typeof(T).Name}");
        }
    }

    /// <summary>
    /// The request holds for a limited time: a cut after 0.6 seconds falls within it, one after 1.5
    /// seconds doesn't.
    /// </summary>
    [Theory]
    [InlineData(0.6, true)]
    [InlineData(1.5, false)]
    public void A_sign_in_that_is_lost_to_an_advert_makes_the_next_entry_and_no_other_ask_for_the_store(double lostAfter, bool isOpened)
    {
        using var stage = new OnlineStage();
        stage.Get<PostAdStoreOpen>().RequestStoreOpenIfDisconnectsInNextSec(StoreSegment.Coins);
        stage.Run(lostAfter);
        stage.Line.Cut();
        stage.RunUntil(() => stage.Scene == AuthenticationUI.SceneName, "login screen", 30);
        Assert.Equal(isOpened, stage.Get<PostAdStoreOpen>().ShouldOpenStore);
        stage.Line.Mend();
        stage.RunUntilMenu();
        // The wish is used up on entering the menu, so a later entry would not open the store
        // again. The dialog itself is looked for after settling, and either kind of store counts.
        Assert.False(stage.Get<PostAdStoreOpen>().ShouldOpenStore);
        stage.Settle();
        Assert.Equal(isOpened, stage.World.Find<SegmentedStoreDialog>() is not null || stage.World.Find<StoreDialog>() is not null);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void While_a_task_runs_the_menu_takes_no_clicks_and_no_keys_unless_the_task_allows_it(bool allows)
    {
        // The override counts entries in place of joining a room, so the test stays in the menu
        // and can try further input.
        using var stage = new OnlineStage();
        var room = stage.Get<RoomPanel>().RoomPages[1].Rooms.First();
        int entered = 0;
        room.SetOnBetClickOverride(_ => entered++);
        // Selected before the task is added, so that Enter has a target.
        room.Arch.Enter.Select();
        stage.Get<StartSequence>().Add(new Endless(allows));
        stage.Frames(2);
        stage.Press(Key.Enter);
        stage.Tap(room.Name);
        // The selection is cleared, so that Right goes to the menu's pages and not to a selected
        // button.
        stage.World.Input.Select(null);
        stage.Press(Key.Right);
        stage.Settle();
        stage.Press(Key.Escape);
        // If allowed, Enter and the tap count as two entries, Right turns from page 1 to 2 and
        // Escape opens one dialog: (2, 2, 1). Otherwise none of the four has an effect: (0, 1, 0).
        Assert.Equal(
            allows ? (2, 2, 1) : (0, 1, 0), (entered, stage.Get<RoomPanel>().CurrentPage(), stage.Get<DialogManager>().CreatedDialogCount));
    }

    /// <summary>
    /// Both halves queue a dialog that yields nothing and look two frames later. With an empty
    /// queue behind it the menu is free; with a delay still queued it stays blocked. Settling in
    /// between lets the first half run out.
    /// </summary>
    [Fact]
    public void The_pause_after_a_dialog_keeps_the_player_from_the_menu_only_while_more_is_to_come()
    {
        using var stage = new OnlineStage();
        var sequence = stage.Get<StartSequence>();
        sequence.AddDialog(static () => null);
        stage.Frames(2);
        Assert.False(sequence.BlocksMenu);
        stage.Settle();
        sequence.AddDialog(static () => null);
        sequence.AddDelay(1);
        stage.Frames(2);
        Assert.True(sequence.BlocksMenu);
    }

    [Fact]
    public void The_back_key_that_a_dialog_refuses_opens_no_question_over_it()
    {
        using var stage = new OnlineStage();
        // With AutoEscapeClose off the dialog ignores Escape. The key must end there: Single fails
        // if the menu answers it with a second dialog.
        var dialogs = stage.Get<DialogManager>();
        ((DialogSimple)dialogs.CreateDialog(ModeUnlockedDialog.Path)).AutoEscapeClose = false;
        stage.Settle();
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Equal("ModeUnlocked", Assert.Single(dialogs.ActiveDialogs).Name);
    }

    [Fact]
    public void A_step_that_fails_is_left_out_and_one_that_quits_is_the_last()
    {
        using var stage = new OnlineStage();
        List<string> run = [];
        // The first step throws, which is noted in the errors under its name, and "Sound" still
        // runs. "Last" sets EarlyQuit, so "Late" is not reached and the list holds "sound" alone.
        StartStep.Run(
            [
                new("Broken", _ => throw new InvalidOperationException()), new("Sound", _ => run.Add("sound")),
                new("Last", entry => entry.EarlyQuit = true), new("Late", _ => run.Add("late")),
            ],
            new MenuEntry(stage.Services, Limiter(stage), 0));
        Assert.Equal(["sound"], run);
        Assert.Contains(stage.Errors, error => error.Contains("Broken"));
    }

    [Fact]
    public void Only_three_capped_popups_come_and_the_fourth_is_not_even_asked()
    {
        using var stage = new OnlineStage();
        // Null sets no cap from the remote configuration, so the limit of three tested here
        // applies.
        File.WriteAllText(DataFolder.PathOf("remote-config.json"), """{ "AllowedPopupsInMenuStartSeq": null }""");
        stage.RestartGame();
        stage.RunUntilMenu();
        var limiter = Limiter(stage);
        List<string> asked = [], shown = [];
        // The capped "a", "b" and "c" use up the three places. "not due" is asked but takes none,
        // "free" and "late" don't count against the cap, and "d" is turned away before its
        // condition is called.
        foreach (var (key, isDue, capped) in new[]
            { ("a", true, true), ("not due", false, true), ("free", true, false), ("b", true, true), ("c", true, true), ("d", true, true),
                ("late", true, false) })
        {
            limiter.AddAction(() => shown.Add(key), ShowRequestInfo.EveryEntry(key, () =>
            {
                asked.Add(key);
                return isDue;
            }, capped));
        }
        // Queueing alone writes no history; that happens when the popup is shown.
        Assert.Equal(BehaviourInfo.NeverShown, limiter.GetBehaviourInfo("a"));
        stage.RunUntil(() => shown.Contains("late"), "last popup");
        Assert.Equal(["a", "free", "b", "c", "late"], shown);
        Assert.Equal(["a", "not due", "free", "b", "c", "late"], asked);
        long when = limiter.GetBehaviourInfo("a").LastShowTimeTicks;
        // The history is stored as JSON under "ssrl_" and the key, the same form that another test
        // here writes by hand.
        Assert.Equal($$"""{"lastShowTimeTicks":{{when}},"successfulShows":1}""", ZuvoPlayerPrefs.GetString("ssrl_a"));
    }

    /// <summary>
    /// With a cap of 1 the photo request comes at the start and the address request at the next
    /// entry. With 2 both come at once and the collections follow. With 0 neither entry brings any.
    /// </summary>
    [Theory]
    [InlineData(0, "", "")]
    [InlineData(1, "photo", "address")]
    [InlineData(2, "photo address", "collections")]
    public void The_remote_cap_leaves_the_other_popups_to_the_next_entry(int cap, string atStart, string afterwards)
    {
        using var stage = new OnlineStage(level: 5, prepare: static (server, _) => server.BetweenClashes());
        // The marks of having been seen are deleted, so all three popups are due again. This and
        // the configuration come before the restart, so that the new start finds them.
        foreach (string seen in new[] { UploadPhotoAvatarPromoDialog.Key, SaveYourProgressPromoDialog.Key, CollectionsPromoDialog.SeenKey })
            ZuvoPlayerPrefs.DeleteKey(seen);
        File.WriteAllText(DataFolder.PathOf("remote-config.json"), $$"""{ "AllowedPopupsInMenuStartSeq": {{cap}} }""");
        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.Equal(atStart, Shown());
        stage.ReenterMenu();
        Assert.Equal(afterwards, Shown());

        string Shown()
        {
            List<string> shown = [];
            while (!stage.Get<SequenceRunner>().IsEmpty)
            {
                stage.Settle();
                if (stage.Get<DialogManager>().ForemostDialog is not { CurrentState: DialogState.SHOWN } dialog) continue;
                // A dialog of any other kind is listed by its own name, so an unexpected one makes
                // the comparison fail.
                shown.Add(
                    stage.World.Find<UploadPhotoAvatarPromoDialog>() is not null ? "photo"
                    : stage.World.Find<SaveYourProgressPromoDialog>() is not null ? "address"
                    : stage.World.Find<CollectionsPromoDialog>() is not null ? "collections" : dialog.Name);
                dialog.CloseDialog();
            }
            return string.Join(' ', shown);
        }
    }

    /// <summary>
    /// Scheduling the tutorial must hold back the promo even though its mark is deleted and it
    /// would be due. Awaiting the tutorial's own dialog first shows that the entry got that far.
    /// </summary>
    [Fact]
    public void Whom_Daphne_is_about_to_ask_for_a_picture_no_popup_asks_before()
    {
        using var stage = new OnlineStage(level: 5, prepare: static (server, _) => server.BetweenClashes());
        ZuvoPlayerPrefs.DeleteKey(UploadPhotoAvatarPromoDialog.Key);
        stage.Get<FirstTimeUserExperienceStarter>().AvatarAndNameTutorialScheduled = true;
        stage.ReenterMenu();
        stage.Await<UploadPhotoAvatarDialog>();
        Assert.Null(stage.World.Find<UploadPhotoAvatarPromoDialog>());
    }

    /// <summary>
    /// Limiter counts the program as started two hours ago, so a popup shown 3 hours ago belongs to
    /// an earlier session and may come, while one shown 1 hour ago may not. With an interval of two
    /// days, 47 hours are too few and exactly 48 are enough.
    /// </summary>
    [Fact]
    public void Each_rule_looks_at_when_its_popup_was_last_shown()
    {
        using var stage = new OnlineStage();
        (WhenToShow Rule, int? HoursAgo, bool IsFresh, bool Comes)[] cases =
        [
            (OncePerPhone, null, false, true), (OncePerPhone, 900, true, false),
            (OnFreshLaunch, 0, true, true), (OnFreshLaunch, null, false, false),
            (OnFreshLaunch_OrUntilFirstShowInAppSession, 3, false, true), (OnFreshLaunch_OrUntilFirstShowInAppSession, 1, false, false),
            (EveryXTimePassed, null, false, true), (EveryXTimePassed, 47, false, false), (EveryXTimePassed, 48, false, true),
            (OnEveryMenuEntry, 0, false, true), (Never, null, true, false),
        ];
        // All cases share one key, so each overwrites the history of the one before. A new limiter
        // for each keeps Accepted at 0 or 1, and it is read without running the queue.
        Assert.All(cases, one =>
        {
            // A history that can't be read is none.
            ZuvoPlayerPrefs.SetString("ssrl_key", one.HoursAgo is { } hours
                ? $$"""{"lastShowTimeTicks":{{TimeGetter.UtcNow.AddHours(-hours).Ticks}},"successfulShows":1}"""
                : "{\"lastShow");
            var limiter = Limiter(stage, one.IsFresh);
            limiter.AddAction(() => { }, new(one.Rule, "key", EveryXTimePassed: TimeSpan.FromDays(2)));
            Assert.Equal(one.Comes ? 1 : 0, limiter.Accepted);
        });
    }

    /// <summary>Of a program that was started two hours ago.</summary>
    private static StartSequenceRateLimiter Limiter(OnlineStage stage, bool isFreshLaunch = false) =>
        new(stage.Get<SequenceRunner>(), isFreshLaunch, TimeGetter.UtcNow.AddHours(-2));

    /// <summary>
    /// Occupies the queue for as long as a test lasts, as its Tick reports RUNNING every time. It
    /// carries the interface in both cases, so it is the property's value that decides about
    /// clicks.
    /// </summary>
    private sealed class Endless(bool allowsClicks) : BehaviourTask, IBehaviourTaskAllowMenuClicks
    {
        public bool AllowMenuClicks => allowsClicks;

        public override Result Tick(float deltaTime) => Result.RUNNING;
    }
}
