/*
 * Plays the opening of a board: once the board is seen, checkers fly in from the left and then
 * from the right, while the doubling cube moves to its place. Play keeps the callback and waits;
 * Open starts the board, the camera and four groups of points; the two SetOut methods turn a group
 * into staggered single flights. A shared count of unfinished flights decides when the callback
 * runs.
 */
using System.Numerics;
using Engine;

namespace Game;

public interface IOpeningAnimationController
{
    /// <summary>Brings the camera into its place.</summary>
    void Play();
}

/// <summary>Sets the checkers on the table when a game opens, quarter by quarter.</summary>
public sealed class OpeningBoardAnimController
{
    private const float MOVE_SPEED = 12, MOVE_DELAY = 0.06f, SFX_DELAY_FROM_END = 0.2f;

    [Inject] private readonly GameBoard gameBoard = null!;
    [Inject] private readonly IInGameAudioPlayer inGameAudioPlayer = null!;
    [Inject] private readonly GameBoardView boardView = null!;
    [Inject] private readonly IOpeningAnimationController initialCameraAnimation = null!;
    [Inject] private readonly DoublingCubeView doublingCube = null!;
    private int tweenCount;
    private Action? onDone;

    /// <summary>They must stand on their points already: each flies to where it stands.</summary>
    public void Play(Action onDone)
    {
        this.onDone = onDone;
        boardView.WhenSeen(Open);
    }

    private void Open()
    {
        boardView.PlayOpenAnimation();
        initialCameraAnimation.Play();
        Vector3 left = new(-10, 0, 0), right = new(10, 0, 0);
        // Both groups of a side start together, but only one of them is heard, so the landing
        // sounds are not doubled.
        SetOut(6, 11, left, playSound: true, startDelay: 0);
        SetOut(12, 17, left, playSound: false, startDelay: 0);
        SetOut(0, 5, right, playSound: true, startDelay: 0.57f);
        SetOut(18, 23, right, playSound: false, startDelay: 0.57f);

        var cube = doublingCube.Transform;
        var doublingCubePosition = cube.Position;
        cube.Position = new Vector3(-3, 5, 5);
        cube.MoveTo(doublingCubePosition, 0.45f).Ease(Ease.InOutSine);
    }

    /// <summary>The lowest checkers of all points first, then those above them.</summary>
    private void SetOut(int startIndex, int endIndex, Vector3 from, bool playSound, float startDelay)
    {
        int highest = 0;
        for (int point = startIndex; point <= endIndex; point++) highest = Math.Max(highest, gameBoard.GetCheckerPoint(point).Count);
        for (int level = 0; level < highest; level++)
        {
            for (int point = startIndex; point <= endIndex; point++)
            {
                var stack = gameBoard.GetCheckerPoint(point);
                if (stack.Count <= level) continue;
                SetOut(stack[level].Transform, from, playSound, startDelay);
                // The delay grows with each checker, not with each level: in a group starting at
                // 0.57 the third checker leaves at 0.57 + 2 * 0.06 = 0.69 seconds.
                startDelay += MOVE_DELAY;
            }
        }
    }

    private void SetOut(Transform checker, Vector3 from, bool playSound, float startDelay)
    {
        // The goal must be read before the checker is moved to its start, or the flight would end
        // where it begins.
        var place = checker.Position;
        Vector3[] way = [from, from + ((place - from) * 0.65f) + new Vector3(0, 5, 0), place];
        checker.Position = from;
        checker.SceneObject.Active = false;
        // Counted when set out, not when the flight starts, so a checker still waiting out its
        // delay holds back onDone.
        tweenCount++;
        float seconds = new Route(way).Length / MOVE_SPEED;
        checker.MoveAlong(way, seconds).Ease(Ease.InOutSine).Delay(startDelay).OnStart(() => Appear(checker)).OnComplete(() =>
        {
            if (--tweenCount == 0) onDone?.Invoke();
        });
        if (!playSound) return;
        // The sound comes 0.2 seconds before landing: a flight of 1 second delayed by 0.57 is
        // heard at 1.37.
        Tweens.Sequence().For(checker).Interval(startDelay + Math.Max(0, seconds - SFX_DELAY_FROM_END)).Call(() => inGameAudioPlayer.CheckerPlaced(checker.Position));
    }

    private static void Appear(Transform checker)
    {
        checker.SceneObject.Active = true;
        checker.ScaleTo(1, 0.2f).From(Vector3.Zero);
    }
}
