using System.Numerics;
using DataMainServer.Giftboxes;
using Engine;
using Externals;

namespace Game;

/// <summary>The box itself. Each motion first brings the last one to its end.</summary>
public sealed partial class GiftboxBoxView : Component
{
    private static readonly Vector3 Squashed = new(1.2f, 0.8f, 1);

    private Tween? motion, idling;

    public required GiftboxType GiftboxType { get; init; }

    /// <summary>Stands on the floor of the whole view, and is squashed towards it.</summary>
    public required RectTransform Box { get; init; }

    public required RectTransform Lid { get; init; }

    public required Graphic Shadow { get; init; }

    public required GroupAlpha Glow { get; init; }

    public required ParticleEmitter Sparks { get; init; }

    public Transform CardOriginPoint => Sparks.Transform;

    public Tween FadeInBox()
    {
        SceneObject.Active = true;
        (Box.AnchoredPosition, Shadow.Alpha, Transform.LocalScale) = (AboveScreen, 0, new Vector3(0.9f));
        return Begin().Interval(0.3f)
            .Append(Box.AnchorTo(Vector2.Zero, 0.3f).Ease(Ease.InSine)).Join(Box.ScaleTo(Squashed, 0.3f).Ease(Ease.InSine))
            .Join(Shadow.FadeTo(1, 0.3f).Ease(Ease.InSine))
            .Append(Box.ScaleTo(1, 0.1f).Ease(Ease.OutSine));
    }

    /// <summary>Something inside wants out.</summary>
    public void PlayIdleClosedAnimation() => idling = Tweens.Sequence().For(this).Interval(0.5f)
        .Append(Box.PunchTurn(new(0, 0, 3), 0.5f, swings: 6)).Join(Lid.PunchPosition(new(0, 12, 0), 0.5f, swings: 4, elasticity: 0))
        .Interval(0.7f).Loop();

    /// <summary>The lid springs up, and the box makes room for its cards.</summary>
    public Tween OpenBox()
    {
        idling?.Kill();
        (Box.LocalRotation, Lid.AnchoredPosition) = (Quaternion.Identity, Vector2.Zero);
        Glow.SceneObject.Active = true;
        Sparks.Emit(30);
        float besideCards = TallDialog.IsTall(World.Display) ? -GiftboxViews.TallAside : -GiftboxViews.Aside;
        return Begin()
            .Append(Rect.AnchorXTo(besideCards, 0.5f).Ease(Ease.InSine)).Join(Transform.ScaleTo(0.8f, 0.5f).Ease(Ease.InSine))
            .Join(Lid.AnchorTo(LidLifted, 0.35f).Ease(Ease.OutBack)).Join(Lid.TurnTo(LidTilted, 0.35f).Ease(Ease.OutBack))
            .Join(Glow.FadeTo(1, 0.35f))
            .Interval(0.2f).Call(PlayIdleOpenedAnimation);
    }

    /// <summary>It hops as a card comes out.</summary>
    public void PlayItemAnimation()
    {
        Sparks.Emit(14);
        Begin().Append(Box.PunchPosition(new(0, 50, 0), 0.5f, swings: 0, elasticity: 0))
            .Join(Box.PunchScale(new(-0.2f, 0.2f, 0), 0.5f, swings: 0, elasticity: 0));
    }

    public Tween FadeOutBox()
    {
        idling?.Kill();
        return Begin()
            .Append(Box.ScaleTo(Squashed, 0.1f).Ease(Ease.InSine)).Join(Glow.FadeTo(0, 0.1f))
            .Join(Lid.AnchorTo(Vector2.Zero, 0.1f)).Join(Lid.TurnTo(Vector3.Zero, 0.1f))
            .Append(Box.AnchorTo(AboveScreen, 0.3f).Ease(Ease.OutSine)).Join(Box.ScaleTo(1, 0.3f).Ease(Ease.OutSine))
            .Join(Shadow.FadeTo(0, 0.3f))
            .Call(() => SceneObject.Active = false);
    }

    private void PlayIdleOpenedAnimation() => idling = Lid.AnchorYTo(LidLifted.Y + 10, 1.1f).Ease(Ease.InOutSine).BackAndForth();

    private Sequence Begin()
    {
        motion?.Complete();
        var next = Tweens.Sequence().For(this);
        motion = next;
        return next;
    }
}
