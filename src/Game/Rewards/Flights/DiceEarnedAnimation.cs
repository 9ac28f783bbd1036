/*
 * Runs the presentation of new dice as one sequence of tweens. OnCreated hides all but the die and
 * remembers its scale. AnimateEarnedDice then darkens the screen and moves the die to its target,
 * where Celebrate shows fireworks, glow and words. At the end the shade and words fade out, while
 * the die stays parked with its glow.
 */
using System.Numerics;
using Engine;

namespace Game;

/// <summary>New dice are presented: the screen darkens, they grow to their place among fireworks, and there they stay.</summary>
public sealed partial class DiceEarnedAnimation : Component
{
    private const float Delay = 0.4f, MoveSeconds = 0.3f, FadeSeconds = 0.35f, WordsSeconds = 0.2f, ShownSeconds = 2;

    /// <summary>
    /// The die's scale as built. Growth is reckoned from this and not from the current scale, so a
    /// second run with multiplier 2 ends at 2 again, not at 4.
    /// </summary>
    private Vector3 startScale;
    private Sequence? show;

    public required SceneObject DiceEarnedFireworks { get; init; }

    public required RectTransform DiceMovable { get; init; }

    /// <summary>Where it parks: a sibling with the same anchors.</summary>
    public required RectTransform DiceEarnedTarget { get; init; }

    public required DiceImage DiceImage { get; init; }

    public required GroupAlpha DiceGlowFade { get; init; }

    /// <summary>The words that announce it.</summary>
    public required GroupAlpha DiceUnlockedFade { get; init; }

    public required GroupAlpha AllScreenFade { get; init; }

    public void SetDiceSprite(int diceId) => DiceImage.Set(diceId);

    public void AnimateEarnedDice(float scaleMultiplier = 2, Action? onDone = null)
    {
        // Seconds from the start: the die is parked at 0.4 + 0.3 = 0.7, the words begin to fade at
        // 2.7, and onDone runs when that fade is over, at 3.05.
        const float parked = Delay + MoveSeconds, end = parked + ShownSeconds;
        // Finishes a run still under way, including its onDone. This must come before Reveal,
        // because that run's ending switches the shade off.
        show?.Complete();
        Reveal(AllScreenFade);
        GameSounds.Named("RewardRises").Play();
        // An earlier run left the words at full size, and they have to grow from nothing.
        DiceUnlockedFade.Transform.LocalScale = Vector3.Zero;
        show = Tweens.Sequence().For(this)
            .Insert(0, AllScreenFade.FadeTo(1, FadeSeconds).Ease(Ease.OutSine))
            .Insert(Delay, DiceMovable.AnchorTo(DiceEarnedTarget.AnchoredPosition, MoveSeconds).Ease(Ease.OutSine))
            .Join(DiceMovable.ScaleTo(scaleMultiplier * startScale, MoveSeconds).Ease(Ease.OutSine))
            .CallAt(parked, Celebrate)
            .Insert(parked, DiceUnlockedFade.Transform.ScaleTo(1, MoveSeconds).Ease(Ease.OutBack))
            .Join(DiceUnlockedFade.FadeTo(1, WordsSeconds).Ease(Ease.OutSine))
            .Join(DiceGlowFade.FadeTo(1, FadeSeconds).Ease(Ease.OutSine))
            .Insert(end, DiceUnlockedFade.FadeTo(0, FadeSeconds).Ease(Ease.OutSine))
            .Join(AllScreenFade.FadeTo(0, FadeSeconds).Ease(Ease.OutSine))
            .OnComplete(() =>
            {
                // Only the shade is switched off here. The words are already transparent, and the
                // glow stays lit around the die.
                AllScreenFade.SceneObject.Active = false;
                onDone?.Invoke();
            });
    }

    protected override void OnCreated()
    {
        startScale = DiceMovable.LocalScale;
        DiceEarnedFireworks.Active = false;
        foreach (var part in (GroupAlpha[])[DiceUnlockedFade, DiceGlowFade, AllScreenFade])
            (part.Alpha, part.SceneObject.Active) = (0, false);
    }

    /// <summary>
    /// Transparent as it becomes active, so the part doesn't flash up before its fade begins.
    /// </summary>
    private static void Reveal(GroupAlpha part) => (part.Alpha, part.SceneObject.Active) = (0, true);

    /// <summary>
    /// Called at the moment when the die is parked, just as the tweens of words and glow set in.
    /// Both parts are inactive until then and must be woken for their fades to be seen.
    /// </summary>
    private void Celebrate()
    {
        DiceEarnedFireworks.Active = true;
        Reveal(DiceUnlockedFade);
        Reveal(DiceGlowFade);
        GameSounds.Named("Success").Play();
    }
}
