using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Where the arrow points to.</summary>
public enum TutorialArrowDirection { UP = 0, DOWN = 1, LEFT = 2, RIGHT = 3 }

/// <summary>An arrow that bobs towards a place on the screen.</summary>
public sealed class TutorialArrowController : ZuvoBehaviour
{
    /// <summary>In units: how far the tip comes to the place, and how far beyond that it rests.</summary>
    private const float Nearest = 20, MoveOffset = 26;

    private const string Outline = "M22 5 H42 V30 H56 L32 59 L8 30 H22 Z";

    private static readonly Thing Arrow = new(static pen =>
    {
        pen.Line(Outline, 6, SKColors.White);
        pen.Part(Outline, Theme.Lemon);
    });

    private readonly ThingGraphic arrowImage = new() { Thing = Arrow, Alpha = 0, TakesPointer = false };
    private readonly ScreenObject arrow;
    private Func<Vector2>? target;
    private Vector2 backwards;
    private float distance;

    public TutorialArrowController() =>
        arrow = new ScreenObject("Arrow") { Active = false, Rect = { Pivot = At.Bottom, SizeDelta = new(76) }, Components = [arrowImage] };

    public bool IsPlaying => target is not null;

    /// <summary>The place it points to and its own end, as screen points; nothing while it rests.</summary>
    public Vector2[] Ends => target is null ? [] : [target(), arrow.Rect.ToScreen(new Vector2(0, arrow.Rect.Height))];

    /// <summary>Begins when this frame ends, even if it is stopped before.</summary>
    public void Play(Func<Vector2> screenPoint, TutorialArrowDirection direction, float delay) => RunAtFrameEnd(() =>
    {
        (backwards, float turn) = direction switch
        {
            TutorialArrowDirection.UP => (-Vector2.UnitY, 180),
            TutorialArrowDirection.DOWN => (Vector2.UnitY, 0),
            TutorialArrowDirection.LEFT => (Vector2.UnitX, -90),
            TutorialArrowDirection.RIGHT => (-Vector2.UnitX, 90),
            _ => (Vector2.Zero, 0),
        };
        EndMotions();
        (target, distance, arrowImage.Alpha, arrow.Active) = (screenPoint, MoveOffset, 0, true);
        arrow.Transform.LocalRotation = Angles.FromEuler(0, 0, turn);
        arrowImage.FadeTo(1, 0.25f);
        Tweens.Sequence().For(this).Delay(delay).Append(Bob(MoveOffset, 0, 0.3f)).Append(Bob(0, MoveOffset, 0.4f)).Loop();
    });

    public void Stop()
    {
        EndMotions();
        target = null;
        arrowImage.FadeTo(0, 0.125f).OnComplete(() => arrow.Active = false);
    }

    protected override void OnCreated() => this.Hang(arrow);

    protected override void OnLateUpdated()
    {
        if (target is not null) arrow.Transform.LocalPosition = new Vector3(Rect.FromScreen(target()) + (backwards * (Nearest + distance)), 0);
    }

    private Tween Bob(float from, float to, float seconds) => Tweens.Value(from, to, seconds, value => distance = value).Ease(Ease.OutSine);

    private void EndMotions()
    {
        Tweens.Kill(this);
        Tweens.Kill(arrowImage);
    }
}
