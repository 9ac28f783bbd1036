/*
 * Shows the fragments in a row, the earned ones bright and the missing ones pale, and lets one
 * more fly in from a source. Build makes the places, the flying copy, the stop on its way and the
 * sparks as siblings. Show sets the row at once; Animate shows the state before, flies, and then
 * shows the new state and calls back.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>The fragments of a board, and the flight of a new one to its place among them.</summary>
public sealed class DiceFragmentsEarningAnim(
    IReadOnlyList<Graphic> fragments, RectTransform flying, RectTransform waitPoint, SceneObject sparks)
    : Component
{
    public const int Count = 4;

    private const float MissingAlpha = 0.3f, Size = 34, FlyingSize = 84, SparkSeconds = 1.5f;

    private bool isFlying;

    public static ScreenObject Build()
    {
        // Spaced 30 apart around the middle: (index - 1.5) * 30 gives -45, -15, 15 and 45.
        List<ScreenObject> places =
        [
            .. Enumerable.Range(0, Count).Select(static index => new ScreenObject("Fragment")
            {
                Place = (At.Center, (index - ((Count - 1) / 2f)) * 30, 0, Size, Size), Rect = { Hub = At.Center },
                Components = [new ThingGraphic { Thing = EventEmblems.Fragment, TakesPointer = false }],
            }),
        ];
        var flying = new ScreenObject("FlyingFragment")
        {
            Active = false, Place = (At.Center, 0, 0, FlyingSize, FlyingSize), Rect = { Hub = At.Center },
            Components = [new ThingGraphic { Thing = EventEmblems.Fragment, TakesPointer = false }],
        };
        var waitPoint = new ScreenObject("WaitPoint") { Place = (At.Center, 0, 84, 0, 0) };
        var sparks = new ScreenObject("Sparks")
        {
            Active = false, Place = (At.Center, 0, 0, 0, 0), Children = [Glints.Around(radius: 30, count: 7)],
        };
        return new ScreenObject("Fragments")
        {
            Components =
            [
                new DiceFragmentsEarningAnim(
                    places.ConvertAll(static place => place.GetComponent<Graphic>()!), flying.Rect, waitPoint.Rect, sparks),
            ],
            Children = [.. places, waitPoint, sparks, flying],
        };
    }

    public void Show(int unlocked)
    {
        foreach (var (index, fragment) in fragments.Index()) fragment.Alpha = index < unlocked ? 1 : MissingAlpha;
    }

    /// <summary>Ignored while another flies.</summary>
    public void Animate(int fragmentsUnlockedBefore, int fragmentsGained, RectTransform source, Action onParticleHit)
    {
        // The ignored call's onParticleHit is never run, so the caller must not count on it.
        if (isFlying) return;
        isFlying = true;
        Show(fragmentsUnlockedBefore);
        // The last of the gained fragments: 2 before and 1 gained give index 2, the third place.
        // The clamp keeps 4 before and 1 gained at index 3.
        int index = Math.Clamp(fragmentsUnlockedBefore + fragmentsGained - 1, 0, Count - 1);
        var target = fragments[index].Rect;
        (flying.Position, flying.LocalScale, flying.SceneObject.Active) = (source.Position, Vector3.Zero, true);
        // The waits and flights add up to 0.3 + 0.5 + 0.2 + 0.4 = 1.4 seconds until the hit, as a
        // joined tween runs beside the one before it. The bump of 0.2 and the sparks of 1.5
        // follow, so the next flight can start after 3.1 seconds.
        Tweens.Sequence().For(this)
            .Interval(0.3f)
            .Append(flying.AnchorTo(waitPoint.AnchoredPosition, 0.5f).Ease(Ease.InOutSine)).Join(flying.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Call(() => GameSounds.Named("FragmentAppears").Play())
            .Interval(0.2f)
            .Append(flying.AnchorTo(target.AnchoredPosition, 0.4f).Ease(Ease.InExpo))
            .Join(flying.ScaleTo(Size / FlyingSize, 0.4f).Ease(Ease.InExpo))
            .Call(() =>
            {
                (flying.SceneObject.Active, sparks.Rect.AnchoredPosition, sparks.Active) = (false, target.AnchoredPosition, true);
                Show(index + 1);
                GameSounds.Named($"FragmentEarned{index}").Play();
                onParticleHit();
            })
            .Append(target.ScaleTo(1.1f, 0.1f)).Append(target.ScaleTo(1, 0.1f).Ease(Ease.InSine))
            .Interval(SparkSeconds)
            .OnComplete(() => sparks.Active = isFlying = false);
    }
}
