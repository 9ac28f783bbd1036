/*
 * Goes through the scenes and tools that a developer reaches from the console: previewer, debug
 * menu, dice test, launcher, spectator, catalogue check and screenshot. Each test opens its scene
 * by the console entry or button that leads there, works its controls and then looks at the game's
 * objects or the log. Loops over buttons or list entries first take a copy of them, since clicking
 * changes what is on the stage. An empty list of errors at the end is often part of the result.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using SkiaSharp;

namespace Tests.Stage;

public sealed class DeveloperSceneTests
{
    [Fact]
    public void Every_dialog_opens_from_the_previewer_and_closes_again()
    {
        using var stage = Developer.SignedIn(level: 20);
        var dialogs = stage.Get<DialogManager>();
        stage.Use("ShowAllDialogs");
        stage.Settle();
        var previewer = dialogs.ForemostDialog!;
        stage.Save("gallery/developer/dialog-previewer");
        var buttons = previewer.SceneObject.GetComponentInChildren<GridLayout>()!.SceneObject.GetComponentsInChildren<GlazedButton>().ToArray();
        // Guards the loop below, which would pass without testing anything if no buttons were
        // found.
        Assert.Contains(buttons, button => button.Text == "SettingsDialog");
        // Collects the names instead of stopping at the first, so that one run tells every dialog
        // that would not close.
        List<string> stuck = [];
        foreach (var button in buttons)
        {
            button.Click();
            stage.Settle();
            // A dialog may lead to another when it closes, so closing is tried up to five times
            // until the previewer is in front again.
            for (int tries = 0; tries < 5 && dialogs.ForemostDialog != previewer; tries++)
            {
                // Shortcuts rest while a text field has the focus, and some dialogs may open with
                // one; without this the keys could go into the field.
                stage.World.Input.Select(null);
                stage.Chord(Key.Shift, Key.F4);
                stage.Settle();
            }
            if (dialogs.ForemostDialog == previewer) continue;
            stuck.Add(button.Text);
            // Clears away what is left so that the next button starts from the previewer alone.
            // The list is copied first because destroying dialogs can change the one that is being
            // read.
            dialogs.ActiveDialogs.Except([previewer]).ToList().ForEach(dialog => dialog.SceneObject.Destroy());
        }
        Assert.Empty(stuck);
    }

    [Fact]
    public void The_debug_menu_opens_its_own_dialogs_and_says_where_to_see_those_that_it_cannot()
    {
        using var stage = Developer.SignedIn(level: 20);
        stage.OpenScene("DebugScene", DebugMenuController.SceneName);
        var dialogs = stage.Get<DialogManager>();
        // The dialog buttons are found as neighbours of the filter field, below the same parent.
        foreach (var button in stage.See("DialogFilter")!.Parent!.GetComponentsInChildren<GlazedButton>().ToArray())
        {
            button.Click();
            stage.Settle();
            Assert.True(dialogs.ForemostDialog is not null, button.Text);
            stage.Chord(Key.Shift, Key.F4);
            // The name of the button goes into the wait, so a dialog that stays open is named in
            // the failure.
            stage.RunUntil(() => dialogs.ForemostDialog is null, $"end of {button.Text}");
        }
        Assert.Empty(stage.Errors);

        // This one cannot be shown from the menu: the advice must appear and no dialog may open.
        stage.Fill("DialogFilter", "SpinTheWheelContainer");
        stage.Tap("Open");
        stage.RunUntil(() => stage.See(DialogPreviewerDialog.NotHere) is not null, "advice");
        Assert.Null(dialogs.ForemostDialog);
    }

    [Fact]
    public void The_dice_test_throws_every_die_and_lays_every_board()
    {
        using var stage = Developer.SignedIn();
        stage.OpenScene("DiceTestScene", DiceTestController.SceneName);
        stage.Tap("Right");
        Assert.True(stage.See("Right")!.GetComponentInParent<Toggle>()!.IsOn);
        stage.Tap("Left");
        // A die has no 9. The log is expected to show 6, so a number that is too high ends at the
        // highest face.
        stage.Fill("ForcedRoll", "9");
        var entries = stage.World.FindAll<SimpleSceneObjectListItem>().ToArray();
        int dice = stage.Services.Resolve<ICollectableList>(CollectablesServiceConstants.DiceCollectablesId).GetAllItems().Count;
        // The list holds the dice first and the boards after them, so the count of dice is where
        // it is divided.
        foreach (var entry in entries.Take(dice))
        {
            entry.Click();
            stage.Frames(1);
        }
        // Each entry throws a pair, hence two lines in the log for each.
        Assert.Equal(2 * dice, stage.Log.Count(line => line.Text.Contains("6</color></b>(upper die)")));
        stage.Settle();
        stage.Save("gallery/developer/dice-test");

        // In one frame, so that only the last of them is painted.
        foreach (var entry in entries.Skip(dice)) entry.Click();
        Assert.Equal(entries.Length - dice, stage.Log.Count(line => line.Text.Contains("Loading board ")));
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The keys start the demonstrations, and forty frames give them time to create their objects:
    /// two groups, 500 and 100, are counted by the start of their names.
    /// </summary>
    [Fact]
    public void The_librarys_demonstrations_follow_their_keys()
    {
        using var stage = Developer.SignedIn();
        stage.OpenScene("LibraryDemo", LibraryDemoScene.SceneName);
        foreach (var key in (Key[])[Key.P, Key.C, Key.S]) stage.Press(key);
        stage.Frames(40);
        stage.Save("gallery/developer/library");
        Assert.Equal(500 + 100, stage.World.FindAll<ThingGraphic>().Count(coin => coin.Name.StartsWith("CreatedObj")));
        Assert.NotNull(stage.World.Find<TestConfigUseCase>()!.Img.Picture);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_debug_menu_makes_a_player_of_level_20_without_a_dialog()
    {
        using var stage = Developer.SignedIn(level: 1);
        stage.OpenScene("DebugScene", DebugMenuController.SceneName);
        stage.Tap("Level 20");
        stage.RunUntil(() => stage.IsSignedIn && stage.Get<UserRepStorage>().UserRepData!.Level == 20, "level 20");
        // A rise in level would normally leave a notification that opens a dialog. None may be
        // waiting, or the player would be held up at the next menu.
        Assert.Equal((20, 0), (stage.Get<UserRepStorage>().UserRepData!.Level, stage.Get<PersistentNotificationsManager>().GetAll().Count));
        stage.Tap("Schedule all");
        // The ids continue from 555, so this looks for the last of the list and shows that
        // scheduling went through to its end.
        Assert.NotNull(stage.Get<AndroidNotificationsCenter>().DueTimeOf(555 + MobileNotificationsList.All.Count));
        stage.Save("gallery/developer/debug-menu");

        stage.Tap("Board and checkers");
        var boards = stage.See("Board")!.GetComponent<ChoiceBox>()!;
        boards.Value++;
        // The choice has to reach the game's setup at once, with no button to confirm it.
        Assert.Equal(boards.Options[boards.Value], stage.Get<GameSceneSetup>().Board.Name);
        stage.Save("gallery/developer/board-config");
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// This game is played on the device against the computer, so its end is a
    /// SingleplayerWinDialog and not the dialog of an online game.
    /// </summary>
    [Fact]
    public void A_game_on_the_device_is_started_by_the_launcher_and_won_by_the_console()
    {
        using var stage = Developer.SignedIn();
        stage.OpenScene("GameLaunchScene", GameLaunchMenu.SceneName);
        stage.Save("gallery/developer/launcher");
        stage.Tap("Player against computer");
        stage.RunUntil(() => stage.Scene == "Game" && stage.Get<GameController>().GameState == GameController.State.RUNNING, "game", 30);
        stage.Use("WinGame");
        stage.RunUntil(() => stage.World.Find<SingleplayerWinDialog>() is not null, "end of the game", 30);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_office_s_screen_watches_one_table_after_the_other()
    {
        // A lively server has tables of its own to watch, although nobody in the test plays.
        using var stage = new OnlineStage(server: new TestServer(staging: true, lively: true));
        stage.OpenScene("DebugScene", DebugMenuController.SceneName);
        stage.Tap("Office spectator");
        stage.RunUntil(() => stage.World.Find<NetworkGameSpectatorController>() is not null, "table", 20);
        var first = stage.World.Find<NetworkGameSpectatorController>();
        // Each table gets a new controller, so another object means that the view has moved on.
        // The wait is long because the first table is watched for a while.
        stage.RunUntil(() => stage.World.Find<NetworkGameSpectatorController>() is { } next && next != first, "next table", 70);
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// First the untouched lists must match, once for each of the four collections. Then the
    /// server's answer is altered in memory and compared again, which shows that the check can fail
    /// and is not merely silent.
    /// </summary>
    [Fact]
    public void The_catalogue_check_finds_no_difference_but_would_name_one()
    {
        using var stage = Developer.SignedIn();
        var lists = stage.Server.NewPlayer().Call<GetAllUserCollectionsStateRes>(new GetAllUserCollectionsStateReq());
        var verifiers = Enum.GetNames<DebugConsoleProjectOptions.CollectionIds>().Select(id => stage.Services.Create<CollectionEditorVerifier>(id)).ToList();
        verifiers.ForEach(verifier => verifier.Initialize());
        stage.Exchange();
        Assert.Equal(4, stage.Log.Count(line => line.Text.Contains("Server and local are the same")));

        // Two different faults are planted: item 1 gets another set, and item 2 another id. The
        // second is told twice, as 9999 found only on the server and 2 found only here.
        var boards = lists.Collections!.Find(list => list.Info!.Id == "Boards")!.Info!.CollectableItems!;
        (boards[1].SetId, boards[2].Id) = (77, 9999);
        verifiers[0].CompareClientAndServerCollection(lists);
        // All differences come in a single error, so the three parts are looked for in the same
        // text.
        string told = Assert.Single(stage.Errors);
        Assert.All(["Server Only collectableItems Boards ID's: 9999.", "Local Only collectableItems Boards ID's: 2.", "(id 1): server setId: 77"],
            part => Assert.Contains(part, told));
    }

    [Fact]
    public void A_screenshot_is_larger_than_the_window_and_leaves_it_as_it_was()
    {
        using var stage = new Stage(GameProgram.StartAtTable, 320, 1900);
        using var picture = SKBitmap.Decode(new ScreenshotCapture(stage.World).Save(DataFolder.PathOf("shots")));
        // The picture is twice the window in both directions, 320 × 1900 becoming 640 × 3800,
        // while the window keeps its size.
        Assert.Equal((640, 3800, new SKSizeI(320, 1900)), (picture.Width, picture.Height, stage.World.Display.Size));
        // A point close to the lower right corner: if only the window's own area had been painted,
        // it would have stayed black.
        Assert.NotEqual(SKColors.Black, picture.GetPixel(630, 3790));
    }
}
