/*
 * Walks through the sample lesson from the launch menu to the dialog for leaving it. Each step
 * waits until the hostess speaks the expected words, lets the picture settle, and then answers
 * with a touch, a move or a button. Pictures are saved on the way, and the order of steps must
 * follow the lesson's own.
 */
using System.Numerics;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class SampleLessonTests
{
    [Fact]
    public void Everything_that_the_sample_lesson_shows_works_from_the_flash_to_the_way_out()
    {
        using var stage = Developer.SignedIn();
        var pupil = new Pupil(stage);
        stage.OpenScene("GameLaunchScene", GameLaunchMenu.SceneName);
        stage.Tap("What a lesson can do");

        Await("After the flash");
        stage.Settle();
        stage.Save("gallery/developer/lesson-lights");
        Touch();
        Await("A ring");
        stage.Settle();
        stage.Save("gallery/developer/lesson-ring");
        Touch();
        Await("Marks that pass");
        stage.Settle();
        stage.Save("gallery/developer/lesson-trail");

        Await("Only the marked point");
        stage.Settle();
        stage.Save("gallery/developer/lesson-target");
        // This move is not the one asked for. Point 0 must still hold its two checkers, and only
        // the move from 16 to 19 carries the lesson on.
        pupil.Move(0, 1, drags: false);
        Assert.Equal(2, stage.Get<GameBoard>().GetCheckerPoint(0).Count);
        pupil.Move(16, 19, drags: false);
        Await("For two seconds");
        stage.Settle();
        stage.Save("gallery/developer/lesson-reward");
        Await("And now any move");
        // The very move that was refused earlier is now accepted.
        pupil.Move(0, 1, drags: false);

        Await("He was told to come in");
        Assert.Equal(0, stage.Get<BoardHomesAndBars>().ReversedBar.Count);
        stage.Settle();
        stage.Tap("Go on");
        Await("A lesson can wait");
        stage.Settle();
        stage.Tap("Go on");
        // Closing the dialog by hand must lead on to the exit dialog.
        stage.Get<DialogManager>().ForemostDialog!.CloseDialog();
        stage.RunUntil(() => stage.World.Find<TutorialExitDialog>() is not null, "the way out");
        Assert.Empty(stage.Errors);

        // Only the start of a label is compared, so the words passed in may be shortened. A
        // hostess who is absent or hidden counts as not yet speaking.
        void Await(string words) =>
            stage.RunUntil(() => stage.World.Find<HostessUI>() is { IsShown: true } hostess
                    && hostess.SceneObject.GetComponentsInChildren<Label>().Any(label => label.Text.StartsWith(words)), words, seconds: 40);

        void Touch()
        {
            stage.Settle();
            pupil.Tap(new Vector2(640, 700));
        }
    }
}
