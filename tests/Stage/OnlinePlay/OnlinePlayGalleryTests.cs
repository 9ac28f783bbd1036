/*
 * Stages moments of online play against the local server and saves a picture of each under
 * gallery/online-play, with assertions along the way. Every test builds its own OnlineStage and
 * disposes of it at the end, so no state passes from one test to the next. Where a table is
 * needed, OnlineGame seats the stage's player and acts through the client, while the opponent's
 * seat is moved by the script; the two must take their turns in the order the dice dictate. Save
 * decides whether a screen is caught in motion or at rest.
 */
using DataGameServer;
using DataMainServer.Rematch;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class OnlinePlayGalleryTests
{
    [Fact]
    public async Task The_search()
    {
        await Materials.Prepare();
        using var stage = new OnlineStage(level: 4);
        MatchJourneyTests.EnterFirstRoom(stage);
        Save(stage, "search", after: 1.2);
        // RunUntilSeen itself runs on for 0.3 seconds once the title is there, so the next picture
        // is taken about 2.3 seconds after it appeared.
        new OnlineGame(stage).RunUntilSeen(LocText.MATCH_MAKING_FOUND_TITLE);
        Save(stage, "search-found", after: 2);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task The_table()
    {
        await Materials.Prepare();
        using var stage = new OnlineStage(level: 12, coins: 48_000, charges: 2);
        var ben = stage.Server.NewPlayer(level: 14, coins: 9000);
        // The dice are used in pairs. The opening 1 and 3 give the player the 1 and Ben the 3, so
        // Ben moves first; 6 and 6 are the player's roll after the accepted double, and 4 and 4
        // are Ben's last roll. A turn added in between shifts all pairs after it.
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3, 6, 6, 4, 4] }, "room4", ben).RunUntilRunning();
        var watcher = stage.Server.Watch(stage.Server.NewPlayer(level: 7), ben.Id);
        game.Opponent.PlayTurn();
        game.RunUntilSeen("Doubling");
        game.Opponent.Say("GOODLUCK_1");
        watcher.Say("SPECTATOR_LIKE", ChatMessageType.SPECTATOR_REACTION);
        Save(stage, "table", after: 1);
        stage.Tap("Chat");
        Save(stage, "chat", after: 1.2);
        stage.Tap("Emote 13");
        game.Opponent.Say("INLOVE_1", ChatMessageType.EMOTICON);
        Save(stage, "emotes-at-the-table", after: 1.7);
        stage.Tap("Chat");
        Save(stage, "chat-waiting");
        // Escape does a different job at each press: it leaves the chat, then the list of
        // spectators, and with nothing left open it brings up the pause menu, which a last press
        // closes. The stage settles before the next input, so that a press meets the screen it is
        // meant for.
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap("Watching");
        Save(stage, "spectators");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Press(Key.Escape);
        Save(stage, "pause");
        stage.Press(Key.Escape);
        stage.Settle();
        // The double has to be offered before the player rolls, which is why PlayTurn comes only
        // after Ben's answer.
        stage.Tap("Doubling");
        Save(stage, "double-offered", after: 3);
        game.Opponent.Answer(takes: true);
        Save(stage, "double-accepted", after: 0.8);
        stage.Settle();
        stage.Settle();
        game.PlayTurn();
        stage.Exchange();
        // Ben took the last double and so holds the cube; he is the one who may double now, at the
        // start of his own turn.
        game.Opponent.Double();
        Save(stage, "double-or-nothing", after: 4);
        stage.Tap(LocText.DOUBLE_OR_NOTHING_DIALOG_DOUBLE);
        stage.Exchange();
        game.Opponent.Roll();
        // Ben goes after his roll and before his move, so the table is left waiting in the middle
        // of his turn.
        game.Opponent.Disconnect();
        Save(stage, "opponent-away", after: 6);
        // Checked before the line is cut, so what the lost connection may report is not counted.
        Assert.Empty(stage.Errors);
        stage.Line.Cut();
        Save(stage, "reconnecting", after: 2);
    }

    [Fact]
    public async Task Waiting_and_watching_a_blitz_game()
    {
        await Materials.Prepare();
        using var stage = new OnlineStage();
        TestPlayer anna = stage.Server.NewPlayer(level: 9), ben = stage.Server.NewPlayer(level: 21);
        // With Anna not ready no first turn comes, so the test waits for the text of the waiting
        // table; RunUntilRunning would wait in vain.
        var game = OnlineGame.Begin(stage, new TableSetup(), opponent: anna, isOpponentReady: false);
        game.RunUntilSeen(LocText.LEAVE_GAME_INFO);
        Save(stage, "waiting");
        stage.Tap(LocText.LEAVE_BUTTON);
        // The old table must be gone before Watch is called. Watch takes any controller it finds
        // for the new table, and would return at once with the one left behind.
        stage.RunUntil(() => stage.Scene == "MainMenu", "menu");
        stage.Settle();
        // Anna has the 3 and Ben the 1, so she begins. No more dice are needed: Ben doubles in
        // place of rolling, and her refusal ends the game.
        var (annas, bens) = stage.Server.Seat(anna, ben, new TableSetup { Dice = [3, 1] }, "room0-blitz");
        OnlineGame.Watch(stage, anna.Id).RunUntilRunning();
        stage.Settle();
        stage.Tap("Chat");
        Save(stage, "watching-blitz", after: 2);
        stage.Press(Key.Escape);
        annas.PlayTurn();
        bens.Double();
        Save(stage, "watching-a-double");
        annas.Answer(takes: false);
        Save(stage, "watched-to-the-end", after: 1);
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData("won", Game.MatchType.BET, true)]
    [InlineData("lost", Game.MatchType.BET, false)]
    [InlineData("tournament", Game.MatchType.RANKED_TOURNAMENT, true)]
    [InlineData("arena", Game.MatchType.ARENA, false)]
    public async Task The_end(string name, Game.MatchType type, bool wins)
    {
        await Materials.Prepare();
        using var stage = new OnlineStage(level: 12, coins: 48_000);
        // Leaves him ten short: with an ExpToLevelUp of 500 he is given 490.
        stage.Server.Do<Levels>(levels => levels.GiveXp(stage.UserId, stage.Get<UserExpRepresentation>().ExpToLevelUp - 10));
        // From here to the piggy bank the values are put straight into the client's data. The rank
        // asks for 4 points and he has 2; the piggy bank holds 12,400, over its limit of 12,000.
        stage.Get<RoomInfosRepresentation>().RoomInfos!.TournamentRankRooms = [new() { RankNo = 2, RequiredPoints = 4 }];
        stage.Get<TournamentDataProvider>()
            .Data.SetEnteredTournamentData(new() { WeekId = 31 }, new() { ActiveRankNo = 2, ActiveRankPoints = 2 });
        stage.Get<ArenaDataProvider>().Data.SetArenaData(new() { ConsecutiveWins = 1 }, new() { GroupId = 1 });
        stage.Get<WinPointManager>().SetWinPoints(new() { WinPointsInfo = new() { CurrentWinPointCount = 4 } });
        stage.Get<PiggyBankInfoRepresentation>().SetPiggyBankInfo(new() { PiggyBankTotalCoins = 12_400 }, piggyCoinLimit: 12_000);
        var ben = stage.Server.NewPlayer(level: 14, coins: 9000);
        // All four cases are played in the same room. Passing this match to Begin overrides the
        // type derived from the room, and that alone makes the client take the game for a
        // tournament or an arena.
        var match = new MatchData { RoomId = "room4", BetCoins = 1000, MatchType = type };
        var game = OnlineGame.Begin(stage, wins ? TestGames.AboutToWin() : TestGames.AboutToLose(), match.RoomId, ben, match: match);
        // PlayToEnd moves only the stage's player. A person as opponent waits for the script, so
        // without this the game would stop at Ben's first turn.
        game.Opponent.PlaysByItself = true;
        // Must be attached before the last move is played. It writes 1 win point and 150 piggy
        // bank coins into the message itself, for the seat the message names, so whoever reads the
        // same message later finds them there.
        stage.Get<GameServerConnection>().GameService.OnGameWon += static won =>
            (won.PerSeatData![won.SeatId].WinPointEarnings, won.PerSeatData[won.SeatId].CoinPiggyBankEarnings) = (1, 150);
        game.PlayToEnd();
        // Sent once the end dialog stands. Ben wants a rematch in the cases won and tournament and
        // declines in lost and arena, so both answers get into the pictures.
        ben.Send(new DeclareIntentReq { OpponentUserId = stage.UserId, WantRematch = wins, RematchInfo = new() { RoomId = match.RoomId } });
        Save(stage, $"end-{name}-flights", after: 1.9);
        // The waits add up: this picture comes 4.5 seconds after Ben's answer, 1.9 and then 2.6.
        Save(stage, $"end-{name}", after: 2.6);
        if (type == Game.MatchType.RANKED_TOURNAMENT) Assert.NotNull(stage.See(LocText.TOURNAMENT_RANK_POINT_EARNED));
        // Works both ways: the arena game must leave a result behind, and the other three must
        // not.
        Assert.Equal(type == Game.MatchType.ARENA, stage.Get<ArenaDataProvider>().Data.HasLastMatchResult);
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1720, 720)]
    public async Task In_other_windows(int width, int height)
    {
        await Materials.Prepare();
        using var stage = new OnlineStage(level: 4, coins: 48_000, width: width, height: height);
        var ben = stage.Server.NewPlayer(level: 14, coins: 9000);
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3] }, "room4-blitz", ben).RunUntilRunning();
        game.Opponent.Say("GOODLUCK_1");
        stage.Tap("Chat");
        Save(stage, $"{width}-chat");
        game.Opponent.PlayTurn();
        stage.Tap(LocText.CHAT_PREDEFINED_THANK_YOU);
        game.RunUntilSeen("Doubling");
        stage.Tap("Doubling");
        Save(stage, $"{width}-double");
        // The refusal ends the game without another roll, so the opening dice are enough and the
        // test waits for the end dialog without playing on.
        game.Opponent.Answer(takes: false);
        game.RunUntilEndDialog();
        ben.Send(new DeclareIntentReq { OpponentUserId = stage.UserId, WantRematch = false });
        Save(stage, $"{width}-end", after: 3);
        // Leave presses Escape on the end dialog and returns at the menu, where the next search
        // has to start.
        game.Leave();
        MatchJourneyTests.EnterFirstRoom(stage);
        Save(stage, $"{width}-search");
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(480, 800)]
    [InlineData(640, 716)]
    [InlineData(800, 600)]
    [InlineData(1024, 768)]
    [InlineData(3840, 2160)]
    public async Task The_pause_menu_is_whole_and_can_be_hit_in_every_window(int width, int height)
    {
        await Materials.Prepare();
        using var stage = new OnlineStage(level: 12, width: width, height: height);
        OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3] }, opponent: stage.Server.NewPlayer()).RunUntilRunning();
        stage.Press(Key.Escape);
        Save(stage, $"pause-{width}x{height}");
        foreach (string name in (string[])["Resign", "Resume"])
        {
            Assert.True(stage.World.Input.TryLocate(stage.See(name)!, out var place));
            // The whole button must lie within the window; touching the edge is allowed.
            Assert.True(place.Min.X >= 0 && place.Min.Y >= 0 && place.Max.X <= width && place.Max.Y <= height, $"{name} is cut off.");
            Assert.True(place.Max.Y - place.Min.Y >= 40, $"{name} is too small.");
        }
        // All that the keyboard reaches can be seen.
        for (int i = 0; i < 30; i++)
        {
            stage.Press(Key.Tab);
            // A press of Tab that selects nothing is passed over, and the next one goes on.
            if (stage.World.Input.Selected is not { } chosen) continue;
            // Here a sideways overlap with the window is enough. At a width of 480, something from
            // -20 to 30 passes, while something that starts at 480 fails.
            Assert.True(stage.World.Input.TryLocate(chosen, out var at) && at.Min.X < width && at.Max.X > 0, $"{chosen} can't be seen.");
        }
        stage.Tap("Resume");
        Assert.Null(stage.See("Resume"));
    }

    [Fact]
    public void Who_lets_the_dice_roll_by_themselves_is_told_that_it_costs_him_the_double()
    {
        using var stage = new OnlineStage(prepareDevice: static device =>
            device.Resolve<LocalStatsService>().Modify(static stats => (stats.TotalWinCount, stats.TotalLoseCount) = (4, 4)));
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [1, 3] }, opponent: stage.Server.NewPlayer());
        stage.Get<HUD>().AutoRoll = true;
        game.RunUntilSeen(LocText.AUTO_ROLL_TIP);
        Save(stage, "auto-roll-tip");
        // Nothing is pressed in between, so the tip has to go away by itself.
        stage.RunUntil(() => stage.See(LocText.AUTO_ROLL_TIP) is null, "end of the tip");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Points_of_an_event_slide_in_and_are_added()
    {
        using var stage = new OnlineStage();
        var look = new GamePointsLook(Things.Shield, "Board brawl");
        // Panel and texts must come from the same look whose Root goes into the tree below, or the
        // totals would change on objects that aren't on the screen.
        var points = new Points { Panel = look.Panel, FullPointsText = look.FullPointsText, NewPointsText = look.NewPointsText };
        stage.Services.CreateTree(new Template<Points>(() => new ScreenObject("Event")
        {
            Components = [new ScreenCanvas { Depth = 15 }, new PlasterWall(), points],
            Children = [new ScreenObject("Column") { Place = (At.Left, 24, 0, 240, 92), Children = [look.Root] }],
        }));
        stage.Frames(2);
        points.Earn(new(OldTotalPoints: 120, OffsetPoints: 15));
        // The popup opens with the old total, 120, and counts the 15 in afterwards. The three
        // waits follow that order: 120 seen, 135 seen, 135 gone.
        stage.RunUntil(() => stage.See("120") is not null, "popup");
        Save(stage, "points", after: 1.2);
        stage.RunUntil(() => stage.See("135") is not null, "new total");
        stage.RunUntil(() => stage.See("135") is null, "end of the popup");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Emotes_and_holiday_pictures()
    {
        using var stage = new OnlineStage();
        // The cast to Graphic gives the sequence its element type, so the other kinds of pictures
        // can be joined to it. Nothing is loaded here: the sequence runs when the sheet's children
        // are built.
        var pictures = Enumerable.Range(0, 16).Select(static id => Resources.Load<Picture>($"Emotes/Icons/{id}"))
            .Select(static icon => (Graphic)new Image { Picture = icon })
            .Concat(ChatMessages.Reactions.Select(static reaction => new ThingGraphic { Thing = reaction.Picture }))
            .Concat(new[] { true, false }.SelectMany(static isFemale => FakeProfileWithCdnPictureUrlList.CreateList(isFemale, "us"))
                .Select(static profile =>
                    new PlayerPicture { Portrait = new PhotoPortrait(Resources.Load<Picture>(profile.AssetBundleName)!) }));
        stage.Services.CreateTree(new Template<ScreenCanvas>(() => new ScreenObject("Sheet")
        {
            Components =
            [
                new ScreenCanvas { Depth = 2000 }, new PlasterWall(),
                new GridLayout { CellSize = new(108), Spacing = new(8), Columns = 11 },
            ],
            Children = [.. pictures.Select(static picture => new ScreenObject("Picture") { Components = [picture] })],
        }));
        Save(stage, "faces");
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// With a time given, the stage runs just that long, which catches what is still moving or
    /// would soon vanish. Without one it settles first, for screens that stay. The name is also the
    /// path below the gallery folder, so a theory must put its case into the name or its pictures
    /// would share one.
    /// </summary>
    private static void Save(OnlineStage stage, string name, double? after = null)
    {
        if (after is { } seconds) stage.Run(seconds);
        else stage.Settle();
        stage.Save($"gallery/online-play/{name}");
    }

    private sealed class Points : GamePointsDisplay
    {
        public void Earn(ShowData points) => ScheduleDisplay(points);
    }
}
