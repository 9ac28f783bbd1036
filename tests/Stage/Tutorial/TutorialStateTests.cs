/*
 * Checks how TutorialState runs, replaces and clears its stages, and that real tours clean up
 * after themselves when something goes wrong on the way. The first test uses noted stages that
 * write to a shared diary, so that the order across stages can be compared. The others run the
 * game's own scripts, with a Pupil or with posted clicks, and then look for leftovers such as a
 * shown hostess, a fade or a click filter.
 */
using System.Numerics;
using DataMainServer.HourlyBonus;
using Engine;
using Game;

namespace Tests.Stage;

public sealed class TutorialStateTests
{
    private readonly List<string> diary = [];

    [Fact]
    public void Stages_run_back_to_back_past_a_failure_and_a_replaced_script_waits_for_the_running_one()
    {
        using var stage = new OnlineStage();
        var tutorial = stage.Get<TutorialState>();
        bool isDone = false;
        // The second stage names a transform that does not exist and so fails. The third holds the
        // script until isDone is set, which keeps the fourth from starting.
        tutorial.SetTutorialStages(
            [Step("first"), new TutorialStage_SetTransformActive("misspelt", true), Step("waiting", () => isDone), Step("replaced")], "Old");
        stage.Frames(1);
        // All of this happens in a single frame: a stage that ends or fails does not cost the next
        // one a frame.
        Assert.Equal(["first begins", "first ends", "waiting begins"], diary);
        Assert.Contains(stage.Errors, static line => line.Contains("Failed to run tutorial stage: TutorialStage_SetTransformActive"));

        diary.Clear();
        // Set while "waiting" is still running. That stage may finish, but "replaced" is dropped
        // and never reaches the diary.
        tutorial.SetTutorialStages([Step("new", static () => false), Step("cleared")], "New");
        isDone = true;
        stage.Frames(1);
        // Only the stage that has begun is told of its cancelling; "cleared" had not begun and
        // stays silent.
        tutorial.ClearTutorialStages();
        Assert.Equal(["waiting ends", "new begins", "new is cancelled"], diary);
        Assert.False(tutorial.HasSteps);
    }

    [Fact]
    public void A_tour_whose_button_has_gone_ends_and_gives_the_menu_back()
    {
        using var stage = new OnlineStage();
        stage.Get<FirstTimeUserExperienceStarter>().StartFirstMenuTutorial();
        // Stops where the hand plays and no Ok is left to answer, which is when the tour waits for
        // the button itself.
        new Pupil(stage).FollowUntil(() => stage.World.Find<TutorialHandController>() is { IsPlaying: true } && stage.See("Ok") is null, "hand at the room");
        stage.Press(Key.Escape);
        stage.Settle();
        // During the tour Escape must not bring up a dialog of the menu.
        Assert.Equal(0, stage.Get<Externals.DialogManager>().CreatedDialogCount);

        // The tour now waits for a button that nobody can press, and has to end by itself.
        TutorialFilterTag.Find(TutorialTags.BET_ROOM_BUTTON_0_0_TAG).Active = false;
        stage.RunUntil(() => !stage.Get<TutorialState>().HasSteps, "end of the tour");
        stage.Settle();
        Assert.False(stage.Get<HostessUI>().IsShown || stage.Get<TutorialBackgroundAreaFade>().IsVisible);
        Assert.Null(stage.World.Input.OnFilterClick);
    }

    [Fact]
    public void A_click_that_ends_her_words_leaves_the_dialog_that_they_are_about_open()
    {
        using var stage = new OnlineStage();
        var tutorial = stage.Get<TutorialState>();
        tutorial.SetTutorialStages(stage.Get<FirstTimeUserExperienceStarter>().GetAvatarAndNameSetupTutorial(), FirstTimeUserExperienceStarter.ProfileTour);
        ClickBesideAll();
        Assert.NotNull(stage.World.Find<UploadPhotoAvatarDialog>());
        // Meant for the photo dialog, after which the tour has to go on to the name. The second
        // click is then tried over that dialog.
        stage.Press(Key.Escape);
        ClickBesideAll();
        Assert.NotNull(stage.World.Find<NameChangeDialog>());

        // Waits for her words, clicks far from everything, and waits until she has gone. The
        // dialog below must not take the same click as one beside itself, which would close it.
        void ClickBesideAll()
        {
            stage.RunUntil(() => stage.Get<HostessUI>().IsShown, "her words");
            stage.Settle();
            var corner = new Vector2(1270, 10);
            stage.World.Input.Post(InputEvent.Moved(corner));
            stage.World.Input.Post(InputEvent.Pressed(corner));
            // The button is held for a while, so that press and release fall into different
            // frames.
            stage.Run(0.4);
            stage.World.Input.Post(InputEvent.Released(corner));
            stage.RunUntil(() => !stage.Get<HostessUI>().IsShown, "her leaving");
            stage.Settle();
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void With_the_line_cut_a_tour_leaves_nothing_behind(bool isWalkToTournament)
    {
        using var stage = new OnlineStage(level: isWalkToTournament ? 20 : 1, prepare: static (_, me) =>
            me.Call<SetCurrentStageForTutorialRes>(new SetCurrentStageForTutorialReq()));
        var tutorial = stage.Get<TutorialState>();
        tutorial.SetTutorialStages(
            isWalkToTournament
                ? FirstTimeUserExperienceStarter.GetFullTournamentTutorial()
                : stage.Get<FirstTimeUserExperienceStarter>().GetFirstMenuTutorial(),
            "Tour");
        // Cut after the script is set but before another frame runs, so the tour meets the dead
        // line from its start.
        stage.Line.Cut();
        new Pupil(stage).FollowUntil(() => !tutorial.HasSteps, "end of the tour");
        // The end of the script may leave a search open, which needs time of its own to give up.
        stage.RunUntil(() => stage.World.Find<MatchMakingDialog>() is null, "end of the search", 60);
        stage.Settle();
        Assert.False(stage.Get<HostessUI>().IsShown || stage.Get<TutorialBackgroundAreaFade>().IsVisible);
        Assert.Null(stage.World.Input.OnFilterClick);
    }

    /// <summary>
    /// Without a condition the stage counts as done the first time it is asked.
    /// </summary>
    private NotedStage Step(string name, Func<bool>? isDone = null) => new(diary, name, isDone ?? (static () => true));

    private sealed class NotedStage(List<string> diary, string name, Func<bool> isDone) : WaitingStage
    {
        protected override bool IsDone => isDone();

        public override void Begin() => diary.Add($"{name} begins");

        public override void End() => diary.Add($"{name} ends");

        public override void Cancel() => diary.Add($"{name} is cancelled");
    }
}
