/*
 * Plays a tutorial by looking at the scene for what is asked and answering with pointer input.
 * FollowUntil calls TryStep from the stage's run loop; TryStep gets an action from FindNextStep,
 * which prefers the hostess's button, then a guided checker move, then a button that is pointed
 * at. The checker moves come from a fixed queue that is used up, so one Pupil serves for one run
 * of that game.
 */
using System.Numerics;
using Board;
using Engine;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>A newcomer who does what Daphne says, with the pointer alone.</summary>
internal sealed class Pupil(OnlineStage stage)
{
    private const int Off = -1;

    /// <summary>
    /// Taken from the front, one pair for each guided move; a fifteenth request would throw on the
    /// empty queue. Off as the target means the home, so (18, Off) bears a checker off from point
    /// 18.
    /// </summary>
    private readonly Queue<(int From, int To)> moves = new(
    [
        (18, 19), (16, 19), (0, 1), (11, 16), (11, 16), (11, 16), (16, 21), (16, 21), (18, Off), (19, Off), (19, Off), (20, Off), (20, Off), (21, Off),
    ]);

    public bool Drags { get; init; }

    /// <summary>Before each thing that he does.</summary>
    public Action<Pupil>? BeforeEachStep { get; init; }

    public int Steps { get; private set; }

    private HostessUI? Hostess => stage.World.Find<HostessUI>();

    /// <summary>From the first start to Daphne's first words.</summary>
    public static OnlineStage Arrive(int width = 1280, int height = 720, string language = "en", TestServer? server = null)
    {
        var stage = OnlineStage.FirstStart(server, width: width, height: height, language: language, isNewcomer: true);
        stage.Settle();
        stage.Tap(LocText.OK_BUTTON);
        stage.RunUntil(() => stage.World.Find<HostessUI>() is { IsShown: true }, "hostess", 30);
        return stage;
    }

    /// <summary>
    /// The condition is asked before a step, so that none is taken too many, and again after it, so
    /// that the run stops at once.
    /// </summary>
    public void FollowUntil(Func<bool> condition, string what) => stage.RunUntil(() => condition() || (TryStep() && condition()), what, 120);

    public void Move(int from, int to, bool drags)
    {
        // Slots count from zero: with three checkers on the point the topmost is in slot 2. The
        // point must not be empty.
        var start = PixelOf(from, stage.Get<GameBoard>().GetCheckerPoint(from).Count - 1);
        var home = stage.Get<BoardHomesAndBars>().GetHome(ControllerDirection.FORWARD);
        // Only a drag uses the target; a tap names the checker and leaves the destination to the
        // game.
        if (drags) stage.Drag(start, to == Off ? Pixel(home.Transform.Position) : PixelOf(to, 1), 0.4);
        else Tap(start);
    }

    public void Tap(Vector2 pixel)
    {
        stage.World.Input.Post(InputEvent.Moved(pixel));
        stage.World.Input.Post(InputEvent.Pressed(pixel));
        stage.Frames(3);
        stage.World.Input.Post(InputEvent.Released(pixel));
        stage.Frames(2);
    }

    /// <summary>False when nothing is asked of him.</summary>
    public bool TryStep()
    {
        if (FindNextStep() is null) return false;
        // He takes a moment to read, and what was about to come is there by then.
        stage.Settle();
        if (FindNextStep() is null) return false;
        BeforeEachStep?.Invoke(this);
        // Searched for again because the callback may have changed the scene. It must not have
        // made the request vanish, or this call fails on null.
        FindNextStep()!();
        Steps++;
        stage.Settle();
        return true;
    }

    private Action? FindNextStep()
    {
        // Returns the deed without doing it, so asking several times per step is harmless: a move
        // leaves the queue only when the action runs. There Peek reads From before Dequeue removes
        // the same pair.
        if (Hostess is { IsShown: true, OkButton.SceneObject: { ActiveInHierarchy: true } answer }) return () => TapOn(answer);
        if (stage.World.Find<GameHeldCheckerController>()?.GetFilter() is GuidedMoveStage)
            return () => Move(moves.Peek().From, moves.Dequeue().To, Drags);
        // A button is looked for only while a hand or an arrow is playing; otherwise the pupil
        // waits.
        if (stage.World.Find<TutorialHandController>() is not { IsPlaying: true } && stage.World.Find<TutorialArrowController>() is not { IsPlaying: true }) return null;
        return stage.World.FindAll<TutorialFilterTag>()
            .Where(static tag => tag.FilterTag is not ("PauseMenuButton" or "SkipButton" or "HostessButton") && tag.GetComponent<Button>() is not null)
            .Select(static tag => tag.SceneObject).FirstOrDefault(IsAllowed) is { } button ? () => TapOn(button) : null;
    }

    /// <summary>
    /// With no filter set the answer is false, so he never taps buttons at random.
    /// </summary>
    private bool IsAllowed(SceneObject button) => stage.World.Input.OnFilterDrag?.Invoke(button) == true;

    private void TapOn(SceneObject thing)
    {
        stage.World.Input.Tap(thing);
        stage.Frames(2);
    }

    private Vector2 PixelOf(int point, int slot) => Pixel(stage.Get<IGameBoardPositions>().GetPointPosition(point, slot).WorldPos);

    private Vector2 Pixel(Vector3 place) => stage.World.Input.InWindow(Camera.Main!.WorldToScreen(place).AsVector2());
}
