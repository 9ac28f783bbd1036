/*
 * Plays through the menu on an OnlineStage as a user would, with taps, keys and pointer, and
 * checks the page, dialog, scene or request that follows. A test sets level, coins and window when
 * it opens the stage; later changes are made on the stage's server and reach the menu through
 * Exchange. Settle, Run or RunUntil must then let time pass before the result is read. Page 0
 * holds the other game modes and the rooms begin on page 1, so room group n is found on page n +
 * 1. The layout tests compare the boxes that the input locates on the screen.
 */
using DataMainServer.GameEvents;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Tests.Stage.Menu;

/// <summary>What a player does in the menu, and where it takes him.</summary>
public sealed class MenuJourneyTests
{
    [Theory]
    [InlineData("PlayerVsAI", false)]
    [InlineData("PlayerVsPlayer", true)]
    public void A_game_on_the_device_begins_on_page_zero_and_is_left_to_the_menu(string tile, bool areBothPeople)
    {
        using var stage = new OnlineStage();
        Assert.False(stage.World.Display.HoldsOffScreenSaver);
        stage.Tap("PreviousPage");
        Assert.NotNull(stage.See(LocText.EXTRA_MODES_NAME));
        Assert.Null(stage.See("MoreGames"));
        var grid = stage.See("ModeTiles")!.GetComponent<MainMenuLayoutGroup>()!;
        var tiles = grid.SceneObject.GetComponentsInChildren<MainMenuLayoutElement>();
        // The cells of all tiles together must equal the cells of the grid, so a tile that is
        // added, removed or resized without a balance elsewhere fails here.
        Assert.Equal(grid.ColumnCount * grid.FitsRows, tiles.Sum(one => one.GetWidthCells() * one.GetHeightCells()));
        stage.Tap(tile);
        // The scene is named "Game" while the transition may still be fading, so both are awaited
        // before the table is used.
        stage.RunUntil(() => stage.Scene == "Game" && !TransitionBase.IsFading(stage.World), "table");
        Assert.Equal(areBothPeople, stage.Get<GameLaunchSettings>().HasOnlyLocalPlayers());
        Assert.True(stage.World.Display.HoldsOffScreenSaver);

        stage.Settle();
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap(areBothPeople ? "Leave" : "Resign");
        stage.RunUntilMenu();
        Assert.False(stage.World.Display.HoldsOffScreenSaver);
        // The menu comes back on page 1, where it opened, and not on page 0, from which the game
        // was started.
        Assert.Equal(1, stage.Get<RoomPanel>().CurrentPage());
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_game_against_the_computer_ends_back_in_the_menu()
    {
        using var stage = new OnlineStage();
        stage.Get<GameLauncher>().LaunchPlayerVsAI();
        stage.RunUntil(() => stage.Scene == "Game", "table");
        var table = new GameTable(stage);
        table.BearOff(table.Opponent, 15);
        // Nobody here plays the player's turn. If it is at the MOVE state it is ended by hand, so
        // that the game can go on to its end dialog.
        if (table.Player is ControllerUser { TurnState: ControllerTurnState.MOVE } player) player.EndTurn();
        stage.RunUntil(() => stage.See("GameEnd") is not null, "end dialog", 60);
        stage.Settle();
        stage.Tap(LocText.CONTINUE_BUTTON);
        stage.RunUntilMenu();
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void More_games_are_offered_once_they_have_an_address()
    {
        // The override is set before the stage opens and is not tied to the stage, hence the
        // finally: left behind, it could show "MoreGames" to the test that expects it to be
        // absent.
        FirebaseRemoteConfigOverrideStorage.SetOverride(FirebaseRemoteKeys.MoreGamesUrl, "https://games.example.invalid/");
        try
        {
            using var stage = new OnlineStage();
            using var browser = new Browser();
            stage.Get<RoomPanel>().SetPage(0, instant: true);
            stage.Frames(2);
            stage.Tap("MoreGames");
            Assert.Equal("games.example.invalid", Assert.Single(browser.Opened).Host);
        }
        finally
        {
            FirebaseRemoteConfigOverrideStorage.ClearAllOverrides();
        }
    }

    /// <summary>
    /// Page and yellow room follow different rules. With 500 coins the menu opens on page 1, with
    /// 501 on page 2, yet the yellow room stays BetRoom1_Page0 because no room of the next group
    /// can be lost ten times. At level 9 even 9,000,000 coins lead no further than BetRoom2_Page1,
    /// since the level bounds the choice too. A null means that no room is yellow.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, null)]
    [InlineData(9, 500, 1, "BetRoom1_Page0")]
    [InlineData(9, 501, 2, "BetRoom1_Page0")]
    [InlineData(9, 9_000_000, 2, "BetRoom2_Page1")]
    [InlineData(40, 9_000_000, 5, "BetRoom1_Page4")]
    public void The_menu_opens_where_the_player_has_coins_to_spare_and_the_dearest_room_that_he_could_lose_ten_times_is_lemon(
        int level, long coins, int page, string? lemon)
    {
        using var stage = new OnlineStage(level, coins);
        Assert.Equal(page, stage.Get<RoomPanel>().CurrentPage());
        Assert.NotNull(stage.See(RoomGroupName.Get(page - 1)));
        // SingleOrDefault also guards the rule that there is at most one: a second yellow room in
        // the world would throw here.
        Assert.Equal(lemon, stage.World.FindAll<BetRoomButton>().SingleOrDefault(room => room.Arch.Enter.Kind == ButtonKind.Lemon)?.Name);
    }

    [Fact]
    public void On_every_page_the_yellow_button_is_the_proposed_room_or_the_arrow_that_leads_there()
    {
        using var stage = new OnlineStage(level: 40, coins: 9_000);
        var panel = stage.Get<RoomPanel>();
        // Each page is visited in turn, and the index in the result is the page. "Enter" at index
        // 2 means that the proposed room is on page 2; the pages before it point forwards and
        // those after it back.
        string[] lemon = [.. Enumerable.Range(0, panel.RoomPages.Count).Select(page =>
        {
            panel.SetPage(page, instant: true);
            stage.Settle();
            return LemonOf(page);
        })];
        Assert.Equal(["NextPage", "NextPage", "Enter", "PreviousPage", "PreviousPage", "PreviousPage"], lemon);

        // The panel still stands on page 5, the last one visited. The new coins move the proposal
        // there, so the yellow must pass from the arrow to a room without a page being turned.
        stage.Server.Do<Ledger>(ledger => ledger.GiveCoins(stage.UserId, 9_000_000, default));
        stage.Exchange();
        Assert.Equal("Enter", LemonOf(page: 5));

        // The page and the page turner are searched together, so Assert.Single fails both when
        // nothing is yellow and when a room and an arrow are yellow at once.
        string LemonOf(int page) => Assert.Single(
            ((SceneObject[])[panel.RoomPages[page].SceneObject, stage.See("PageTurner")!])
                .SelectMany(static part => part.GetComponentsInChildren<GlazedButton>()),
            button => button.Kind == ButtonKind.Lemon).Name;
    }

    [Fact]
    public void A_tap_passes_the_level_and_the_coins_before_it_searches_and_a_game_takes_the_badges_up_to_its_room()
    {
        using var stage = new OnlineStage(level: 2, coins: 99);
        var rooms = stage.Get<RoomPanel>().RoomPages[1].Rooms.ToArray();
        // The third room is shut at level 2, so its tap must end at the level and say nothing of
        // coins. The second is open but costs more than 99, so its tap ends at the coins. Neither
        // may send a request.
        stage.Tap(rooms[2].Name);
        Assert.Null(stage.See(LocText.NOTIFICATION_NOTENOUGHCOINS));
        stage.Tap(rooms[1].Name);
        Assert.NotNull(stage.See(LocText.NOTIFICATION_NOTENOUGHCOINS));
        Assert.Empty(stage.Line.Sent<StartMatchmakingBetReq>());
        CloseDialogs(stage);

        // 99 and 901 make 1,000, ten times a stake of 100, which is just enough for the second
        // room to turn yellow.
        stage.Server.Do<Ledger>(ledger => ledger.GiveCoins(stage.UserId, 901, default));
        stage.Exchange();
        Assert.Equal(ButtonKind.Lemon, rooms[1].Arch.Enter.Kind);
        foreach (var room in rooms) room.MarkAsNew();
        // The third room is marked as well, but a room that is shut does not show its badge. The
        // mark itself is kept, as the last line of the test confirms.
        Assert.Equal([true, true, false], rooms.Select(room => room.Arch.IsNew));
        int started = 0;
        // The second action replaces the first. The different steps tell the cases apart: 1 is
        // right, 10 would mean the first alone and 11 both.
        rooms[1].AddActionOnGameStartedFromThisRoom(() => started += 10);
        rooms[1].AddActionOnGameStartedFromThisRoom(() => started++);
        stage.Tap(rooms[1].Name);
        stage.RunUntil(() => stage.Scene == "Game", "table", 60);
        Assert.Equal(("room1", 1), (Assert.Single(stage.Line.Sent<StartMatchmakingBetReq>()).RoomId, started));
        var marks = new NewRoomsStorage();
        // Playing in the second room clears its own mark and that of the cheaper one before it;
        // the dearer one stays new.
        Assert.Equal([false, false, true], rooms.Select(room => marks.IsNewBetRoom(0, room.BetId)));
    }

    [Fact]
    public void An_event_that_opens_all_rooms_opens_their_shutters_at_once_but_chooses_no_page()
    {
        using var stage = new OnlineStage(level: 5, coins: 9_000_000);
        var room = stage.Get<RoomPanel>().RoomPages[2].Rooms.Last();
        Assert.True(room.Arch.IsShut);
        stage.Server.Begin(GameEventId.ALL_ROOMS_UNLOCKED_WEEKEND);
        stage.Exchange();
        Assert.False(room.Arch.IsShut);
        stage.RunUntil(() => stage.See(LocText.ALL_ROOMS_UNLOCKED_TITLE) is not null, "the reason");
        // Even when asked for the closest bet the menu stays on page 2. The same coins open page 5
        // at level 40, so rooms that are open just for the event must not count in this choice.
        stage.Get<MainMenuUI>().ShowBetRooms(findClosestBet: true);
        stage.Settle();
        Assert.Equal(2, stage.Get<RoomPanel>().CurrentPage());
    }

    [Fact]
    public void Tiles_open_with_their_level_while_the_player_looks_on()
    {
        using var stage = new OnlineStage(level: 5);
        var menu = stage.Get<MainMenuUI>();
        // Each pair is a level and the number of gates open at it. They open at 6, 12 and 20, and
        // the levels just before the second and third are tried too. With 2 open the expected
        // locks are false, false, true.
        foreach (var (level, open) in new[] { (5, 0), (6, 1), (11, 1), (12, 2), (19, 2), (20, 3) })
        {
            stage.Server.Do<Levels>(levels => levels.RaiseTo(stage.UserId, level));
            stage.Exchange();
            Assert.Equal([open < 1, open < 2, open < 3],
                new[] { menu.LeaderboardLock, menu.QuestsLock, menu.TournamentLock }.Select(gate => gate.IsLocked));
        }
    }

    [Fact]
    public void The_keyboard_turns_pages_reaches_a_room_and_asks_before_quitting()
    {
        using var stage = new OnlineStage(level: 5, coins: 400);
        stage.Press(Key.Right);
        stage.Settle();
        Assert.Equal(2, stage.Get<RoomPanel>().CurrentPage());

        var room = stage.Get<RoomPanel>().RoomPages[1].Rooms.First();
        BetRoomButton? entered = null;
        // The override takes the tap in place of the search, so the test stays in the menu and can
        // see which room was entered.
        room.SetOnBetClickOverride(tapped => entered = tapped);
        // Page 2 is showing while the room is on page 1: reaching it by Tab must also turn the
        // page back, which the assertion below checks. The limit of 40 keeps a room that cannot be
        // reached from looping for ever.
        for (int i = 0; i < 40 && !room.Arch.Enter.IsSelected; i++) stage.Press(Key.Tab);
        stage.Press(Key.Enter);
        stage.Settle();
        Assert.Equal((room, 1), (entered, stage.Get<RoomPanel>().CurrentPage()));

        // The check at the top of the second round is the one that proves that "no" did not quit.
        foreach (string answer in (string[])[LocText.NO_BUTTON, LocText.YES_BUTTON])
        {
            Assert.False(stage.World.QuitRequested);
            stage.Press(Key.Escape);
            stage.Settle();
            stage.Tap(answer);
        }
        Assert.True(stage.World.QuitRequested);
    }

    [Theory]
    [InlineData(0), InlineData(1)]
    public void The_tab_key_reaches_every_button_of_the_fullest_menu(int page)
    {
        using var stage = new OnlineStage(level: 40, coins: 10);
        MenuSamples.Fill(stage);
        stage.Get<RoomPanel>().SetPage(page, instant: true);
        stage.Settle();
        string[] zones = ["TopBar", "Tiles", "BelowArchesLeft", "BelowArchesRight", "OfPage"];
        var missed = zones.Select(zone => stage.See(zone)!).Append(stage.Get<RoomPanel>().RoomPages[page].SceneObject)
            .SelectMany(zone => zone.GetComponentsInChildren<Button>())
            // A room's clash points are a short cut for the pointer; the keys get there through the clubs' tile.
            .Where(button => button is { Interactable: true, Name: not "ClashBadge" } and not RoomArch).ToList();
        // Guards against a search that finds nothing, which would let the test pass without a
        // single button being tried.
        Assert.True(missed.Count > 20);
        for (int i = 0; i < 90 && missed.Count > 0; i++)
        {
            stage.Press(Key.Tab);
            missed.RemoveAll(button => button.IsSelected);
        }
        Assert.Empty(missed.Select(button => button.Name));
    }

    [Fact]
    public void A_key_that_is_pressed_twice_enters_a_room_once()
    {
        using var stage = new OnlineStage();
        stage.Get<RoomPanel>().RoomPages[1].Rooms.First().Arch.Enter.Select();
        // Nothing settles between the two presses, so the second arrives while the first is still
        // taking effect. It must not open a second search dialog.
        stage.Press(Key.Enter);
        stage.Press(Key.Enter);
        stage.Settle();
        Assert.Single(stage.World.FindAll<MatchMakingDialog>());
    }

    [Fact]
    public void The_menu_rests_behind_a_full_screen_dialog_and_comes_back_with_its_end()
    {
        using var stage = new OnlineStage();
        var dialogs = stage.Get<DialogManager>();
        var dialog = dialogs.PreCreateDialog(ModeUnlockedDialog.Path);
        // The flag is set between creation and opening, so that the dialog is already full screen
        // when the manager shows it and puts the menu to rest.
        dialog.FullscreenDialog = true;
        dialogs.CreateDialogFromPrecreated(dialog);
        stage.Settle();
        Assert.Null(stage.See("PlayerCard"));
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.NotNull(stage.See("PlayerCard"));
        Assert.Equal(0, dialogs.CreatedDialogCount);
    }

    [Fact]
    public void Another_player_who_signs_in_meanwhile_gets_a_menu_of_his_own()
    {
        using var stage = new OnlineStage();
        var (before, other, tokens) = (stage.Get<MainMenuUI>(), stage.Server.NewPlayer(level: 30), stage.Get<AuthTokenStorage>());
        // The other player's own connection is closed first, so that his token is free for this
        // device. Cutting and mending the line then makes the client sign in again with the token
        // that is now primary.
        other.Disconnect();
        tokens.AddToken(other.Token);
        tokens.PromoteToPrimary(other.Token);
        stage.Line.Cut();
        stage.Exchange();
        stage.Line.Mend();
        // The old menu's end is awaited first; otherwise the wait for a menu could be met by the
        // one that is about to go.
        stage.RunUntil(() => before.IsDestroyed, "new scene");
        stage.RunUntilMenu();
        Assert.Equal((other.Id, true), (stage.UserId, stage.Get<MainMenuUI>().AreTournamentsUnlocked()));
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    [InlineData(640, 716)]
    [InlineData(480, 800)]
    public void At_its_fullest_nothing_in_the_menu_overlaps_or_leaves_the_window_whatever_size_it_is_given(int width, int height)
    {
        // The stage opens at another size and is resized afterwards, so a layout that is worked
        // out once at the start would fail.
        using var stage = new OnlineStage(level: 40, coins: 100_000, width: 1500, height: 900);
        MenuSamples.Fill(stage);
        stage.World.Display.Resize(width, height);
        stage.Settle();
        var page = stage.Get<RoomPanel>().HorizontalScrollSnap.CurrentPageObject()!;
        string[] zones = ["OfferRow", "LeftColumn", "BelowArchesLeft", "BelowArchesRight", "PageTurner", "Tiles", "TopBar"];
        // The boxes are the direct children of each zone. OfferRow is a zone itself, so where it
        // appears as a child it is left out, or it would overlap its own contents. A part that
        // cannot be located becomes an empty box at zero, which passes both checks.
        var boxes = zones.Select(zone => stage.See(zone)!).Append(page).SelectMany(zone => zone.Children)
            .Where(part => part.Active && part.Name != "OfferRow")
            .Select(part => stage.World.Input.TryLocate(part, out var box) ? (part.Name, box.Min, box.Max) : default).ToArray();
        Assert.True(boxes.Length > 30);
        Assert.All(boxes, box => Assert.True(box.Min is { X: >= 0, Y: >= 0 } && box.Max.X <= width && box.Max.Y <= height, box.Name));
        // Each pair is compared once, as the inner loop starts behind the outer one. The
        // comparisons are strict, so boxes that merely touch do not overlap.
        Assert.Empty(
            from one in boxes.Index()
            from other in boxes.Skip(one.Index + 1)
            where one.Item.Min.X < other.Max.X && other.Min.X < one.Item.Max.X && one.Item.Min.Y < other.Max.Y
                && other.Min.Y < one.Item.Max.Y
            select (one.Item.Name, other.Name));
    }

    [Theory]
    [InlineData(480, 800, "ar")]
    [InlineData(640, 716, "en")]
    [InlineData(1024, 768, "en")]
    public void In_a_small_window_everything_can_still_be_pressed_with_a_finger(int width, int height, string language)
    {
        using var stage = new OnlineStage(level: 40, coins: 100_000, width: 1280, height: 720, language: language);
        stage.World.Display.Resize(width, height);
        stage.Settle();
        string[] zones = ["TopBar", "LeftColumn", "BelowArchesLeft", "BelowArchesRight", "BetRooms", "Tiles"];
        var buttons = zones.SelectMany(zone => stage.See(zone)!.GetComponentsInChildren<Button>())
            // A counter opens the same as its small button.
            .Where(button => button.IsUsable && button.SceneObject.GetComponentInParent<Purse>() is null).ToList();
        Assert.True(buttons.Count > 20);
        // The shorter side decides: a button of 200 by 30 is reported although it is wide. Buttons
        // that cannot be located are passed over.
        Assert.Empty(
            from button in buttons
            where stage.World.Input.TryLocate(button.SceneObject, out var box) && Math.Min(box.Max.X - box.Min.X, box.Max.Y - box.Min.Y) < 39.5f
            select button.Name);
    }

    [Theory]
    [InlineData(640, 716)]
    [InlineData(1280, 720)]
    public void A_message_in_the_menu_covers_nothing_that_is_pressed_or_read_also_after_a_dialog(int width, int height)
    {
        using var stage = new OnlineStage(level: 9, coins: 9_000, width: width, height: height);
        InGameNotificationManagerSingleton.DisplayNotification("A message that takes the whole of a line, and a few words of the next.");
        stage.Run(1);
        Assert.Empty(Covered());
        stage.Get<DialogManager>().CreateDialog(WriteUsDialog.Path);
        stage.Run(0.7);
        stage.Get<DialogManager>().ForemostDialog!.CloseDialog();
        stage.Run(1);
        Assert.Empty(Covered());

        // The message is located anew at each call, because it may stand elsewhere after the
        // dialog. Compared with it are labels that have text and usable controls that take focus,
        // without the message's own parts.
        IEnumerable<string> Covered()
        {
            Assert.True(stage.World.Input.TryLocate(stage.World.Find<InGameNotificationBase>()!.NotificationPanel.SceneObject, out var message));
            return
                from part in stage.World.FindAll<Component>()
                where part is Label { Text.Length: > 0 } or Selectable { TakesFocus: true, IsUsable: true }
                where part.SceneObject.GetComponentInParent<InGameNotificationBase>() is null
                    && stage.World.Input.TryLocate(part.SceneObject, out var box)
                    && box.Min.X < message.Max.X && message.Min.X < box.Max.X && box.Min.Y < message.Max.Y && message.Min.Y < box.Max.Y
                select part.Name;
        }
    }

    [Fact]
    public void The_views_sway_with_the_pointer_and_come_to_rest()
    {
        using var stage = new OnlineStage();
        var view = stage.See("BetRoom1_Page0")!.GetComponentInChildren<PanoramaView>()!;
        // The first hover gives the pointer a known place and the second moves it from there, so
        // the view has a movement to follow.
        stage.Hover("PlayerCard");
        stage.Hover("NextPage");
        Assert.NotEqual(default, view.Drift);
        stage.Settle();
        Assert.Equal(default, view.Drift);
    }

    private static void CloseDialogs(OnlineStage stage)
    {
        foreach (var dialog in stage.Get<DialogManager>().ActiveDialogs) dialog.CloseDialog();
        stage.Settle();
    }
}
