using Engine;

namespace Externals;

/// <summary>Mirrors the picture of a trail by the way it goes, so that what is painted as its upper side stays above.</summary>
public sealed class TrailRendererOrientationFixer : Component
{
    private Flip? flip;
    private float lastX;

    public enum MoveBehaviour { ToLeft = 0, ToRight = 1, Stationary = 2 }

    /// <summary>Shorter ways add up until they are as long as this.</summary>
    public float MinimalMoveToDoAnything { get; set; } = 0.1f;

    public (bool X, bool Y) ToLeftFlip { get; set; } = (true, false);

    /// <summary>Holds until the first move, too.</summary>
    public (bool X, bool Y) ToRightFlip { get; set; } = (false, true);

    public MoveBehaviour Moves { get; private set; } = MoveBehaviour.Stationary;

    protected override void OnStarted()
    {
        lastX = Transform.Position.X;
        if (GetComponent<Ribbon>() is not { Picture: { } picture } ribbon) return;
        flip = SceneObject.AddComponent<Flip>();
        flip.Set(picture, mirrored => ribbon.Picture = mirrored);
    }

    protected override void OnUpdated()
    {
        float x = Transform.Position.X;
        if (MathF.Abs(x - lastX) >= MinimalMoveToDoAnything)
        {
            Moves = x > lastX ? MoveBehaviour.ToRight : MoveBehaviour.ToLeft;
            lastX = x;
        }
        if (flip is null) return;
        (flip.FlipXAxis, flip.FlipYAxis) = Moves == MoveBehaviour.ToLeft ? ToLeftFlip : ToRightFlip;
    }
}
