/*
 * Plays arena runs and tournament ranks as a player would, by tapping through the menu of an
 * OnlineStage whose server runs in the same process, and compares coins, charges, dialogs and sent
 * requests with what should be left. OpenArena leads to the first arena, Play takes one game from
 * its button to the dialog with the outcome, and Claim collects the reward. Play leaves that
 * dialog open, so the caller has to continue, resume or claim before the next game. Where
 * PrepareArt is used, it is awaited before the stage is made.
 */
using DataMainServer.Arena;
using DataMainServer.GameEvents;
using DataMainServer.RankedTournament;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.Menu;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class LadderJourneyTests
{
    /// <summary>
    /// Follows the player's 400 coins and 100 charges through a whole run: one game won, one lost
    /// and resumed, then two won, the last across a restart of the game.
    /// </summary>
    [Fact]
    public async Task An_arena_run_is_entered_lost_resumed_and_won_and_its_cup_claimed()
    {
        await PrepareArt();
        using var stage = new OnlineStage(level: 30, coins: 400, charges: 100);
        var arena = OpenArena(stage);
        Assert.InRange(arena.SceneObject.GetComponentsInChildren<RecentPlayerItem>().Count(), 7, 12);
        stage.Save("gallery/competitions/arena");
        // The button is touched twice in a row, but the run may be paid for only once: 400 coins
        // less 200 leave 200, where a second entry would leave none.
        stage.Touch("EnterButton");
        stage.Touch("EnterButton");
        stage.RunUntil(() => stage.See("0/3") is not null, "run");
        Assert.Equal(200, stage.Account.Coins);

        Play(stage, "Stage1", wins: true);
        stage.Tap(LocText.CONTINUE_BUTTON);
        stage.Save("gallery/competitions/arena-run");
        Play(stage, "Stage2", wins: false);
        stage.Settle();
        stage.Save("gallery/competitions/arena-resume");
        // Escape follows at once on the resume. Still one request must go out, the dialog must
        // close and the run must stand at its one win; the 40 charges are taken once, from 100 to
        // 60.
        stage.Touch(LocText.RESUME_BUTTON);
        stage.Press(Key.Escape);
        stage.RunUntil(() => stage.Get<DialogManager>().CreatedDialogCount == 0 && stage.See("1/3") is not null, "resumed run");
        Assert.Single(stage.Line.Sent<ResumeArenaReq>());
        Assert.Equal(60, stage.Get<ChargesManager>().TotalCharges);

        Play(stage, "Stage2", wins: true);
        stage.Tap(LocText.CONTINUE_BUTTON);
        // The game is restarted in the middle of the last stage, and the two wins before it must
        // still be shown.
        Play(stage, "Stage3", wins: true, restarts: true);
        stage.Tap(LocText.CONTINUE_BUTTON);
        Claim(stage);
        // The reward adds 1600 to the 200 coins left after the entry, and the cup is counted once.
        Assert.Equal((1800, 1), (stage.Account.Coins, stage.Server.Get<LocalServer.Ledger>().TrophiesOf(stage.UserId)["arena_cup_a"]));
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// At level 10 the event opens the rooms for one hour, in which a run is entered. Afterwards
    /// the room beside it must be shut while the arena stays open, both in the running game and
    /// after a restart.
    /// </summary>
    [Fact]
    public async Task The_way_to_a_run_stays_open_when_the_rooms_have_shut_again()
    {
        await PrepareArt();
        using var stage = new OnlineStage(
            level: 10, coins: 50_000, prepare: (server, _) => server.Begin(GameEventId.ALL_ROOMS_UNLOCKED_WEEKEND, TimeSpan.FromHours(1)));
        ShowPage();
        stage.Tap("Arena2");
        stage.Tap("EnterButton");
        stage.RunUntil(() => stage.See("0/3") is not null, "run");
        stage.Press(Key.Escape);
        // Moves past the end of the event; the six seconds that follow give the menu time to shut
        // the rooms.
        stage.Skip(TimeSpan.FromHours(1));
        stage.Run(6);
        Assert.Equal((true, false), AreShut());

        stage.RestartGame();
        stage.RunUntilMenu();
        stage.AwaitQuietMenu();
        ShowPage();
        Assert.Equal((true, false), AreShut());
        stage.Save("gallery/competitions/arena-still-open");
        stage.Tap("Arena2");
        Assert.NotNull(stage.See("0/3"));

        // The run is over, and another needs the level.
        stage.Press(Key.Escape);
        // Replaces the player's runs on the server by an empty record. With no run to return to,
        // the arena still opens, but its button can't be pressed.
        stage.Server.Do<Shelf<Arenas.Runs>>(runs => runs.Put(stage.UserId, new()));
        stage.Tap("Arena2");
        Assert.False(stage.See("EnterButton")!.GetComponentInChildren<Button>()!.Interactable);
        stage.Save("gallery/competitions/arena-needs-level");
        Assert.Empty(stage.Errors);

        void ShowPage()
        {
            // An arena's page is its number plus one: Arena2 is on page 3, as Arena0 is on page 1.
            stage.Get<RoomPanel>().SetPage(3, instant: true);
            stage.Settle();
        }

        (bool Room, bool Arena) AreShut() =>
            (stage.Get<RoomPanel>().FindRoom(2, 2)!.Arch.IsShut, stage.Get<RoomPanel>().FindArena(2)!.Arch.IsShut);
    }

    /// <summary>
    /// Notes the week before the time skip, since the tournament's data is read anew afterwards and
    /// must then name another one.
    /// </summary>
    [Fact]
    public void The_menus_tile_names_the_new_week_when_the_old_one_ends()
    {
        using var stage = new OnlineStage(level: 30);
        var old = stage.Get<TournamentRepresentation>().TournamentInfo!;
        Assert.NotNull(stage.See($"Week {old.WeekId}"));
        // Skips just the time that is left in the week. The reset is given in UTC ticks, so the
        // date must be marked as UTC to be compared with the game's clock.
        stage.Skip(new DateTime(old.ResetTimeUTCTicks, DateTimeKind.Utc) - TimeGetter.UtcNow);
        stage.Run(6);
        Assert.Null(stage.See($"Week {old.WeekId}"));
        Assert.NotNull(stage.See($"Week {stage.Get<TournamentRepresentation>().TournamentInfo!.WeekId}"));
    }

    /// <summary>
    /// The player has no charges, so the resume can only go through if the first one is free.
    /// </summary>
    [Fact]
    public async Task A_rank_is_entered_and_completed_and_the_first_resume_is_explained_and_free()
    {
        await PrepareArt();
        using var stage = new OnlineStage(level: 30, coins: 50_000, charges: 0);
        // Without this key the game takes the explanation as not yet shown, and the resume below
        // starts with it.
        ZuvoPlayerPrefs.DeleteKey(FirstTimeUserExperienceStarter.RESUME_TOURNAMENT_ARENA_TUTORIAL_SHOWN_KEY);
        stage.Tap("TournamentTile");
        stage.Tap("EnterRank");
        stage.Exchange();
        stage.Tap("Rank1");
        // While a rank is being played no other can be entered, so this button is shut until the
        // rank is completed; the last lines check that it opens again.
        Assert.False(stage.See("EnterRank")!.GetComponent<Button>()!.Interactable);
        stage.RunUntil(() => stage.See("PlayRank")!.GetComponent<Button>()!.Interactable, "entered rank");
        stage.Settle();
        var reminders = stage.Get<AndroidNotificationsCenter>();
        // Entering sets a reminder to come back, due within the seven days of a week at most.
        // Completing the rank has to take it away again.
        Assert.InRange(
            reminders.DueTimeOf(PushNotificationIds.UNCOMPLETE_TOURNAMENT_RANK)!.Value, TimeGetter.UtcNow, TimeGetter.UtcNow.AddDays(7));

        Play(stage, "PlayRank", wins: true);
        stage.Tap(LocText.CONTINUE_BUTTON);
        Play(stage, "PlayRank", wins: false);
        // The pupil does what the tutorial asks, step by step, until no dialog is left, which
        // includes the resume itself.
        new Pupil(stage) { BeforeEachStep = pupil => stage.Save($"gallery/competitions/resume-tour-{pupil.Steps}") }
            .FollowUntil(() => stage.Get<DialogManager>().CreatedDialogCount == 0, "resumed rank");
        // With the win before the loss these two make the three that complete the rank.
        for (int game = 0; game < 2; game++)
        {
            Play(stage, "PlayRank", wins: true);
            stage.Tap(LocText.CONTINUE_BUTTON);
        }
        Claim(stage);
        Assert.Null(reminders.DueTimeOf(PushNotificationIds.UNCOMPLETE_TOURNAMENT_RANK));
        stage.Settle();
        stage.Save("gallery/competitions/tournament");
        // 1000 goes out and 2000 and 5000 come in, which leaves 56,000.
        Assert.Equal(50_000 - 1000 + 2000 + 5000, stage.Account.Coins);
        Assert.True(stage.See("EnterRank")!.GetComponent<Button>()!.Interactable);
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The week ends while the dialog with the offer is open. Right after the skip the offer still
    /// stands; once the game has run for six seconds it must be gone.
    /// </summary>
    [Fact]
    public void A_lost_point_is_not_offered_back_when_its_week_is_over()
    {
        using var stage = new OnlineStage(level: 30, coins: 50_000, charges: 100);
        stage.Tap("TournamentTile");
        stage.Tap("EnterRank");
        stage.RunUntil(() => stage.See("PlayRank")!.GetComponent<Button>()!.Interactable, "entered rank");
        Play(stage, "PlayRank", wins: true);
        stage.Tap(LocText.CONTINUE_BUTTON);
        Play(stage, "PlayRank", wins: false);
        stage.Skip(new DateTime(stage.Get<TournamentRepresentation>().TournamentInfo!.ResetTimeUTCTicks, DateTimeKind.Utc) - TimeGetter.UtcNow);
        Assert.NotNull(stage.See(LocText.RESUME_BUTTON));
        stage.Run(6);
        Assert.Null(stage.See(LocText.RESUME_BUTTON));
    }

    /// <summary>
    /// 300 coins are enough for the arena, which takes 200, but not for the rank, which takes 1000.
    /// So the arena's request really goes out, and fails, while the rank's must not be sent at all.
    /// </summary>
    [Fact]
    public void Too_few_coins_lead_to_the_store_and_a_failed_entry_costs_nothing()
    {
        using var stage = new OnlineStage(level: 30, coins: 300);
        OpenArena(stage);
        // Has to be set before the tap, as it applies to the next request of this kind.
        stage.Line.FailNext<EnterArenaReq>();
        stage.Tap("EnterButton");
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null, "word of the failure");
        // After a failure the player must be able to try again.
        Assert.True(stage.See("EnterButton")!.GetComponent<Button>()!.Interactable);

        stage.Tap("TournamentTile");
        stage.Tap("EnterRank");
        stage.RunUntil(() => stage.Get<DialogManager>().CreatedDialogCount > 0, "store");
        Assert.Empty(stage.Line.Sent<StartRankReq>());
        Assert.Equal(300, stage.Account.Coins);
    }

    [Theory, InlineData("en"), InlineData("iw")]
    public async Task The_hostess_stands_across_from_the_cup_that_she_speaks_of(string language)
    {
        await PrepareArt();
        using var stage = new OnlineStage(level: 30, language: language);
        OpenArena(stage);
        stage.Tap("Info");
        // Stays null unless the bubble about the cup appears, and null fails the assertion too, so
        // the test can't pass without having looked.
        bool? isAcross = null;
        new Pupil(stage) { BeforeEachStep = Look }.FollowUntil(() => !stage.Get<TutorialState>().HasSteps, "end of the tour");
        Assert.True(isAcross);

        void Look(Pupil pupil)
        {
            if (stage.See(LocText.ARENA_TUTORIAL_PAGE_4_HOSTESS_TEXT) is null) return;
            float middle = stage.World.Display.Size.Width / 2f, cup = stage.Get<TutorialBackgroundAreaFade>().HolePosition.X;
            // The comparisons bind tighter than the inequality: it asks whether just one of the
            // two is right of the middle. On a screen 1000 wide, a cup at 700 and a hostess at 200
            // give true; both at 700 and 800 give false.
            isAcross = cup > middle != TutorialPlaces.On(stage.See("Daphne")!.Rect)().X > middle;
        }
    }

    [Fact]
    public async Task The_tours_explain_both_screens_and_a_panel_that_fails_to_load_ends_its_tour()
    {
        await PrepareArt();
        using var stage = new OnlineStage(level: 30, coins: 50_000);
        var tutorial = stage.Get<TutorialState>();
        // One pupil follows all three tours and its count runs on: 12 steps for the walk, 6 more
        // for the arena make 18, and the walk that fails adds a single one, 19.
        var pupil = new Pupil(stage) { BeforeEachStep = pupil => stage.Save($"gallery/competitions/tour-{pupil.Steps:00}") };
        tutorial.SetTutorialStages(FirstTimeUserExperienceStarter.GetFullTournamentTutorial(), "TournamentFull");
        pupil.FollowUntil(() => !tutorial.HasSteps, "end of the walk");
        Assert.Equal((12, MenuScreen.BET_ROOMS), (pupil.Steps, stage.Get<MainMenuUI>().CurrentScreen));
        OpenArena(stage);
        stage.Tap("Info");
        pupil.FollowUntil(() => !tutorial.HasSteps, "end of the arena's tour");
        Assert.Equal(18, pupil.Steps);
        // Checked before the failure below is provoked, so it speaks for the two whole tours only.
        Assert.Empty(stage.Errors);

        stage.Press(Key.Escape);
        stage.Line.FailNext<GetTournamentInfoReq>();
        tutorial.SetTutorialStages(FirstTimeUserExperienceStarter.GetFullTournamentTutorial(), "TournamentFull");
        pupil.FollowUntil(() => !tutorial.HasSteps, "end of the failed walk");
        Assert.Equal(19, pupil.Steps);
        // A tour that breaks off must not leave its filter on the input behind.
        Assert.Null(stage.World.Input.OnFilterClick);
    }

    /// <summary>
    /// Skipping has to clear away all of the tour: its steps, its bubble and its callback. That
    /// Escape leads back to the rooms shows that the menu listens to the player again.
    /// </summary>
    [Fact]
    public void Who_has_seen_enough_of_a_tour_skips_the_rest()
    {
        using var stage = new OnlineStage(level: 30);
        OpenArena(stage);
        stage.Tap("Info");
        stage.RunUntil(() => stage.See(LocText.ARENA_TUTORIAL_PAGE_1_HOSTESS_TEXT) is not null, "first bubble");
        stage.Settle();
        stage.Tap("SkipTour");
        Assert.False(stage.Get<TutorialState>().HasSteps);
        Assert.Null(stage.See(LocText.ARENA_TUTORIAL_PAGE_1_HOSTESS_TEXT));
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Equal(MenuScreen.BET_ROOMS, stage.Get<MainMenuUI>().CurrentScreen);
        Assert.Null(stage.Get<HostessUI>().OnSkipCallback);
    }

    /// <summary>
    /// A resume takes 40 charges, and the player has one too few.
    /// </summary>
    [Fact]
    public void Too_few_charges_for_a_resume_lead_to_an_offer_and_cost_nothing()
    {
        using var stage = new OnlineStage(level: 30, coins: 5000, charges: 39);
        OpenArena(stage);
        stage.Tap("EnterButton");
        stage.RunUntil(() => stage.See("0/3") is not null, "run");
        Play(stage, "Stage1", wins: true);
        stage.Tap(LocText.CONTINUE_BUTTON);
        Play(stage, "Stage2", wins: false);
        stage.Tap(LocText.RESUME_BUTTON);
        // The offer opens on top of the outcome, which stays, so that the player can still decide.
        Assert.Equal(2, stage.Get<DialogManager>().CreatedDialogCount);
        Assert.Empty(stage.Line.Sent<ResumeArenaReq>());
        Assert.Equal(39, stage.Get<ChargesManager>().TotalCharges);
    }

    /// <summary>
    /// Opens the dialog directly, without a game, for a rank of three points. A lost game of 0 lies
    /// below the first point and lights only that one; 4 lies beyond the last and lights all three.
    /// Either way one error is logged.
    /// </summary>
    [Theory, InlineData(0, "+--", "low"), InlineData(4, "+++", "high")]
    public void A_resume_of_a_point_that_cannot_be_lights_the_nearest_and_is_logged(int lostGame, string lit, string wrong)
    {
        using var stage = new OnlineStage(level: 30);
        var marks = "";
        var outcome = stage.Get<DialogManager>().CreateDialog(ResumeTournamentDialog.Path).SceneObject.GetComponent<ResumeTournamentDialog>()!;
        // The callback writes down the marks at the moment it is called, a plus for a lit one;
        // until then the text is empty and matches neither case.
        outcome.SetWithResume(1, 0, lostGame, 3, () => marks = string.Concat(
            outcome.SceneObject.GetComponentsInChildren<StageMark>().Select(static mark => mark.Checkmark.Alpha == 1 ? '+' : '-')));
        // The server knows of no rank to resume here, so the answer is given in its place.
        stage.Line.AnswerNext<ResumeTournamentReq>(new ResumeTournamentRes());
        stage.Settle();
        stage.Tap(LocText.RESUME_BUTTON);
        stage.RunUntil(() => marks == lit, "resumed rank");
        Assert.Contains($"AnimateResume too {wrong}: _pointViews.Count = 3, _lastGameIndex = {lostGame}", Assert.Single(stage.Errors));
    }

    /// <summary>
    /// Goes to one page at once and to the next by sliding, as both ways must end with the middle
    /// cup at full size and the other at none.
    /// </summary>
    [Fact]
    public void A_cup_is_whole_only_on_the_page_in_the_middle()
    {
        using var stage = new OnlineStage(level: 30);
        var rooms = stage.Get<RoomPanel>();
        rooms.SetPage(1, instant: true);
        stage.Settle();
        Assert.Equal((1, 0), (SizeOfCup(0), SizeOfCup(1)));
        rooms.SetPage(2, instant: false);
        stage.Settle();
        Assert.Equal((0, 1), (SizeOfCup(0), SizeOfCup(1)));

        float SizeOfCup(int group) => rooms.FindArena(group)!.Cup.Transform.LocalScale.Y;
    }

    /// <summary>
    /// The result is put straight into the data before the page is opened. One from the current
    /// week opens one dialog, one from the week before none.
    /// </summary>
    [Theory, InlineData(0, 1), InlineData(1, 0)]
    public void The_outcome_of_a_game_is_told_only_in_its_own_week(int weeksAgo, int dialogs)
    {
        using var stage = new OnlineStage(level: 30);
        var data = stage.Get<TournamentDataProvider>().Data;
        data.SelfRankData = new() { ActiveRankNo = 1 };
        data.SetLastMatchResult(didWon: true, stage.Get<TournamentRepresentation>().TournamentInfo!.WeekId - weeksAgo);
        stage.Tap("TournamentTile");
        Assert.Equal(dialogs, stage.Get<DialogManager>().CreatedDialogCount);
    }

    [Fact]
    public void A_new_week_announces_its_ring_once()
    {
        using var stage = new OnlineStage(level: 30);
        // A restart a week later finds a new week on, whichever day the test runs.
        stage.RestartGame(after: TimeSpan.FromDays(7));
        stage.RunUntil(() => stage.See(LocText.TOURNAMENT_WEEKLY_RING_TEXT) is not null, "ring", 30);
        stage.Settle();
        stage.Save("gallery/competitions/weekly-ring");
        stage.Tap(LocText.OK_BUTTON);
        stage.RunUntil(() => stage.Get<MainMenuUI>().TournamentButton.Badge == "!", "badge");
        // Once the ring has been dismissed it counts as shown, so the next start doesn't bring it
        // again; the badge on the button remains as the sign of it.
        Assert.False(TournamentWeeklyRingDialog.ShouldShow(stage.Services));
        Assert.Empty(stage.Errors);
    }

    private static Task PrepareArt() => Task.WhenAll(MenuArt.Prepare(), LadderPlaces.Theatre.Picture.Prepare(), LadderPlaces.Temple.Picture.Prepare());

    private static ArenaPanel OpenArena(OnlineStage stage)
    {
        stage.Get<RoomPanel>().SetPage(1, instant: true);
        stage.Settle();
        stage.Tap("Arena0");
        return stage.Get<ArenaPanel>();
    }

    /// <summary>From the button through the search and the last move, until the outcome is told.</summary>
    private static void Play(OnlineStage stage, string place, bool wins, bool restarts = false)
    {
        // Something still opening in the menu could take the tap meant for the button.
        stage.AwaitQuietMenu();
        // The table is laid before the tap, for the server to deal it to the game that the tap
        // starts. It is one move from its end, so a game takes little time.
        stage.Server.NextTable(wins ? TestGames.AboutToWin() : TestGames.AboutToLose());
        Assert.True(stage.World.Input.Tap(stage.See(place)!.GetComponentInChildren<Button>()!.SceneObject));
        var game = new OnlineGame(stage);
        stage.RunUntil(() => game.Controller is not null, "table", 40);
        game.RunUntilRunning();
        if (restarts)
        {
            // The former controller is kept to tell the game after the restart from the one before
            // it.
            var former = game.Controller;
            stage.RestartGame();
            game.RunUntilAnother(former).RunUntilRunning();
            stage.Settle();
            var marks = stage.See(nameof(ArenaPointsPanel))!.GetComponentsInChildren<StageMark>();
            // Holds for a third game only, so a caller may ask for a restart just after two wins.
            Assert.Equal(2, marks.Count(static mark => mark.Checkmark.Alpha == 1));
        }
        // Ranks and arena runs show their points on panels of their own; the button's name tells
        // which one is on the table.
        var points = stage.See(place == "PlayRank" ? nameof(TournamentPointsPanel) : nameof(ArenaPointsPanel))!;
        if (!wins)
        {
            // A game to be lost is expected to come after exactly one win.
            Assert.Equal(1, points.GetComponentsInChildren<StageMark>().Count(static mark => mark.Checkmark.Alpha == 1));
            stage.Save($"gallery/competitions/{points.Name}");
        }
        game.PlayToEnd();
        game.Leave();
        // Looks for the base type, which serves the outcome of a rank and of an arena run alike.
        stage.RunUntil(() => stage.Get<DialogManager>().GetDialog<ResumeBaseDialog>() is not null, "outcome", 30);
    }

    /// <summary>
    /// Waits until the dialogs have closed, so that the caller can compare the coins right
    /// afterwards.
    /// </summary>
    private static void Claim(OnlineStage stage)
    {
        stage.RunUntil(() => stage.World.Find<ClaimCoinsDialog>() is not null, "reward");
        stage.Settle();
        stage.World.Input.Tap(stage.World.Find<ClaimCoinsDialog>()!.ClaimButton.SceneObject);
        stage.RunUntil(() => stage.Get<DialogManager>().CreatedDialogCount == 0, "claim");
    }
}
