/*
 * Takes pictures of the tutorial's pages, aids, dialogs and poses, and checks on the way that
 * nothing is logged as an error. The two tours are walked by a Pupil, whose BeforeEachStep
 * callback saves or measures the screen before he answers. The other two tests put up by hand what
 * they want to show.
 */
using DataMainServer.HourlyBonus;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class TutorialGalleryTests
{
    [Theory, InlineData(1280, 720), InlineData(1024, 768), InlineData(2560, 1080)]
    public async Task Every_page_of_the_first_game_and_the_menus_tour(int width, int height)
    {
        await Materials.Prepare();
        using var stage = Pupil.Arrive(width, height);
        // Steps grows only after a step is done, so the first picture is page-00 and each number
        // tells how many steps came before it.
        var pupil = new Pupil(stage) { BeforeEachStep = pupil => stage.Save($"gallery/tutorial/{width}/page-{pupil.Steps:00}") };
        // The walk is halted at full opacity, so that the picture does not catch the panel half
        // faded in.
        pupil.FollowUntil(() => stage.World.Find<TutorialFastForwardUI>() is { CanvasGroup.Alpha: 1 }, "jump ahead");
        stage.Save($"gallery/tutorial/{width}/jump");
        pupil.FollowUntil(() => stage.See("Continue") is not null, "end of the first game");
        stage.Settle();
        // The pupil does not press this button himself, so the test does it before he goes on with
        // the menu.
        stage.Tap("Continue");
        pupil.FollowUntil(() => stage.World.Find<MatchMakingDialog>() is not null, "search");
        Assert.Empty(stage.Errors);
    }

    [Theory, InlineData("en", 1280, 720), InlineData("ar", 1280, 720), InlineData("en", 1024, 768), InlineData("ar", 640, 716)]
    public async Task She_stands_clear_of_what_she_points_at_in_the_menu(string language, int width, int height)
    {
        await Menu.MenuArt.Prepare();
        using var stage = new OnlineStage(language: language, width: width, height: height, prepare: static (server, me) =>
            me.Call<SetCurrentStageForTutorialRes>(new SetCurrentStageForTutorialReq()));
        stage.Get<FirstTimeUserExperienceStarter>().StartFirstMenuTutorial();
        var pupil = new Pupil(stage) { BeforeEachStep = Look };
        pupil.FollowUntil(() => stage.World.Find<MatchMakingDialog>() is not null, "search");
        // Guards the step numbers that Look relies on: another step in the tour would shift them.
        Assert.Equal(4, pupil.Steps);

        void Look(Pupil pupil)
        {
            stage.Save($"gallery/tutorial/menu-{language}-{width}-{pupil.Steps}");
            // Only the first and the fourth step are measured; the others are just pictured.
            if (pupil.Steps is not (0 or 3)) return;
            float middle = stage.World.Display.Size.Width / 2f, target = stage.Get<TutorialBackgroundAreaFade>().HolePosition.X;
            // She must stand in the other half of the screen. At a width of 1280 the middle is
            // 640: with the hole at 900 the first comparison is true, so her own must be false,
            // which puts her at 640 or less.
            Assert.NotEqual(target > middle, TutorialPlaces.On(stage.See("Daphne")!.Rect)().X > middle);
        }
    }

    [Fact]
    public void What_no_script_uses()
    {
        using var stage = Pupil.Arrive();
        var dialogs = stage.Get<DialogManager>();
        // The script that is running since the arrival is ended first, so that what is seen below
        // comes from this test.
        stage.Get<TutorialStateCleaner>().EndTutorial(dialogs);

        stage.Get<TutorialProgressBar>().SetStageCount(5);
        var markers = stage.Services.CreateComponent<TutorialTargetSlotIndicatorController>();
        markers.AddIndicators(stage.Get<IGameBoardPositions>().GetPointPosition(20, 0).WorldPos);
        stage.Get<TutorialState>().AddTutorialStages(
        [
            new TutorialStage_SetProgressBar(2), new TutorialStage_SetTint(TutorialTintMode.FOCUS_BOARD), new TutorialStage_SetHomeIndicatorActive(true),
            new TutorialStage_FlashScreen(),
        ]);
        stage.Settle();
        stage.Save("gallery/tutorial/aids");

        // One dialog at a time: each is closed before the next is created, and its picture is
        // named after the last part of its path.
        foreach (string path in (string[])[TutorialOfferDialog.Path, TutorialExitDialog.Path])
        {
            var dialog = dialogs.CreateDialog(path);
            stage.Settle();
            stage.Save("gallery/tutorial/" + Path.GetFileName(path));
            dialog.CloseDialog();
        }
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Daphne_in_her_four_poses()
    {
        // The number of the pose sets the place, 318 apart from a margin of 10, so a pose of value
        // 2 stands at 10 + 636 = 646.
        using var stage = new Stage(static world => new ScreenObject("Screen")
        {
            Components = [new ScreenCanvas(), new PlasterWall()],
            Children =
            [
                .. Enum.GetValues<HostessState>().Select(static pose => new ScreenObject("Daphne")
                {
                    Place = (At.BottomLeft, 10 + (318 * (int)pose), 0, HostessFigure.Width, HostessFigure.Height), Components = [new HostessFigure { State = pose }],
                }),
            ],
        }.Transform.SetParent(world.Root.Transform, keepWorldPlace: false));
        stage.Save("gallery/tutorial/daphne");
        Assert.Empty(stage.Errors);
    }
}
