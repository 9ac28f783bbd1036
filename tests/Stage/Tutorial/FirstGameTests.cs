using System.Numerics;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class FirstGameTests
{
    private const string AutoRollKey = "AUTO_ROLL_KEY";

    [Theory, InlineData(false), InlineData(true)]
    public void A_newcomer_wins_the_first_game_and_is_shown_to_the_first_room(bool drags)
    {
        using var stage = Pupil.Arrive();
        var pupil = new Pupil(stage) { Drags = drags };
        long coins = stage.Account.Coins;
        pupil.FollowUntil(() => stage.See("Continue") is not null, "end of the first game");
        Assert.Equal(10, stage.Get<GameController>().WinnerControllerId);
        Assert.Equal(coins, stage.Account.Coins);

        stage.Settle();
        stage.Tap("Continue");
        pupil.FollowUntil(() => stage.World.Find<MatchMakingDialog>() is not null, "search");
        stage.RunUntil(() => stage.World.Find<NetworkGameController>() is not null, "table", 30);
        Assert.False(stage.Get<TutorialState>().HasSteps);
        Assert.True(stage.Get<FirstTimeUserExperienceStarter>() is { FinishedMainMenuTutorial: true, AvatarAndNameTutorialScheduled: true });

        // Back from that match he is asked for a picture and a name, which costs nothing, and gets his welcome gift.
        var match = new OnlineGame(stage);
        match.RunUntilRunning();
        stage.World.Find<NetworkGameController>()!.Resign();
        match.RunUntilEndDialog().Leave();
        int charges = stage.Get<ChargesManager>().TotalCharges;
        pupil.FollowUntil(() => stage.World.Find<UploadPhotoAvatarDialog>() is not null && stage.World.Input.OnFilterClick is null, "picture's dialog");
        stage.Press(Key.Escape);
        pupil.FollowUntil(() => stage.World.Find<NameChangeDialog>() is not null && stage.World.Input.OnFilterClick is null, "name's dialog");
        stage.Settle();
        stage.Type("Marina");
        stage.Tap(LocText.ACCEPT_BUTTON);
        stage.RunUntil(() => stage.World.Find<WelcomeBonusDialog>() is not null, "welcome gift");
        Assert.Equal(("Marina", charges), (stage.Account.Name, stage.Get<ChargesManager>().TotalCharges));
        Assert.Empty(stage.Errors);
    }

    [Theory, InlineData(640, 716), InlineData(480, 800)]
    public void In_a_small_window_her_words_hide_nothing_that_is_pointed_at(int width, int height)
    {
        using var stage = Pupil.Arrive(width, height);
        int pointed = 0;
        var pupil = new Pupil(stage)
        {
            BeforeEachStep = pupil =>
            {
                if (stage.World.Find<HostessUI>() is not { IsShown: true } hostess) return;
                stage.Save($"gallery/lesson/{width}-{pupil.Steps:00}");
                foreach (var end in stage.World.Find<TutorialArrowController>()?.Ends ?? []) AssertFree(end);
                if (stage.World.FindAll<TutorialHandController>().FirstOrDefault(static hand => hand.IsDragging) is { } hand) AssertFree(hand.ScreenPoint);

                void AssertFree(Vector2 place)
                {
                    var (min, max) = hostess.Bubble.Bounds;
                    var inside = hostess.Bubble.FromScreen(place);
                    Assert.False(inside.X > min.X && inside.X < max.X && inside.Y > min.Y && inside.Y < max.Y, $"step {pupil.Steps}");
                    pointed++;
                }
            },
        };
        pupil.FollowUntil(() => stage.See("Continue") is not null, "end of the first game");
        Assert.True(pointed > 10);
    }

    [Theory, InlineData(640, 716), InlineData(480, 800)]
    public void In_a_small_window_her_button_stays_in_its_place_when_the_hand_comes(int width, int height)
    {
        using var stage = Pupil.Arrive(width, height);
        stage.Run(0.5);
        var button = stage.Get<HostessUI>().OkButton;
        var place = button.ToScreen(Vector2.Zero);
        stage.RunUntil(() => stage.World.FindAll<TutorialHandController>().Any(static hand => hand.IsPlaying), "hand");
        stage.Run(2);
        Assert.Equal(place, button.ToScreen(Vector2.Zero));
    }

    [Fact]
    public void A_pause_of_the_script_lasts_as_long_as_it_says()
    {
        using var stage = Pupil.Arrive();
        var (pupil, hostess) = (new Pupil(stage), stage.Get<HostessUI>());
        pupil.FollowUntil(() => pupil.Steps == 1 && hostess.IsShown, "her second page");

        // The opening throw has 2.25 seconds to itself.
        hostess.UI_Ok();
        stage.Run(2.1);
        Assert.False(hostess.IsShown);
        stage.Settle();
        Assert.True(hostess.IsShown);
    }

    [Fact]
    public void The_arrow_leaves_with_a_move_by_a_quick_tap()
    {
        using var stage = Pupil.Arrive();
        new Pupil(stage).FollowUntil(() => stage.World.Find<GameHeldCheckerController>()?.GetFilter() is GuidedMoveStage, "first move");
        var checker = stage.Get<GameBoard>().GetCheckerOnTop(18)!;
        var at = stage.World.Input.InWindow(Camera.Main!.WorldToScreen(checker.Transform.Position).AsVector2());
        foreach (var input in (InputEvent[])[InputEvent.Moved(at), InputEvent.Pressed(at), InputEvent.Released(at)]) stage.World.Input.Post(input);
        stage.RunUntil(() => stage.Get<GameBoard>().GetCheckerPoint(19).Count == 1, "the move", 2);
        Assert.False(stage.Get<TutorialArrowController>().IsPlaying);
    }

    [Fact]
    public void Whatever_else_he_tries_changes_nothing_and_no_server_is_needed()
    {
        using var stage = Pupil.Arrive();
        stage.Line.Cut();
        new Pupil(stage) { BeforeEachStep = Fidget }.FollowUntil(() => stage.See("Continue") is not null, "end of the first game");
        Assert.Equal(10, stage.Get<GameController>().WinnerControllerId);
        Assert.DoesNotContain(stage.Errors, static line => line.Contains("tutorial stage"));

        void Fidget(Pupil pupil)
        {
            var (board, hud) = (stage.Get<GameBoard>(), stage.Get<HUD>());
            string before = Position();
            Assert.False(hud.UndoButtonRoot.IsShown);
            foreach (var button in (Component[])[hud.UndoButton, hud.AutoRollToggle])
            {
                if (button.IsActive) stage.World.Input.Tap(button.SceneObject);
            }
            // Each of these is a legal move at some step, and asked for at none.
            foreach (var (from, to) in ((int, int)[])[(0, 3), (11, 14), (16, 17), (18, 21)])
            {
                if (board.GetCheckerPoint(from).Count == 0) continue;
                pupil.Move(from, to, drags: true);
                stage.Settle();
            }
            Assert.Equal(before, Position());
            Assert.False(hud.AutoRoll);

            string Position() => string.Join(' ', Enumerable.Range(0, 24).Select(point => board.GetCheckerPoint(point).Count));
        }
    }

    [Theory, InlineData(0), InlineData(4), InlineData(7)]
    public void Skipping_asks_first_and_leaves_auto_roll_and_the_menu_as_they_were(int steps)
    {
        using var stage = new OnlineStage(prepareDevice: static _ => ZuvoPlayerPrefs.SetBool(AutoRollKey, true));
        stage.Get<FirstTimeUserExperienceStarter>().StartGameTutorial();
        stage.RunUntil(() => stage.World.Find<HostessUI>() is { IsShown: true }, "hostess");
        var pupil = new Pupil(stage);
        pupil.FollowUntil(() => pupil.Steps == steps, "step");

        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap(LocText.NO_BUTTON);
        pupil.FollowUntil(() => pupil.Steps == steps + 1, "next step");
        stage.Tap(LocText.TUTORIAL_SKIP_BUTTON);
        stage.Tap(LocText.YES_BUTTON);
        stage.RunUntil(() => stage.Scene == "MainMenu", "menu");
        stage.Settle();

        Assert.False(stage.Get<TutorialState>().HasSteps || stage.Get<HostessUI>().IsShown || stage.Get<TutorialBackgroundAreaFade>().IsVisible);
        Assert.False(stage.Get<TutorialHandController>().IsPlaying || stage.Get<TutorialArrowController>().IsPlaying);
        Assert.Null(stage.World.Input.OnFilterClick);
        Assert.True(ZuvoPlayerPrefs.GetBool(AutoRollKey));
        Assert.Empty(stage.Errors);
    }
}
