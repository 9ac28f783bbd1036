/*
 * Shows, throws and hides the dice of one hand. A throw expects this order:
 * SetDiceAndEnsurePositionGood, the rolls, Show, then PlayRandom, which triggers the Animator and
 * schedules sounds and the callback by the chosen animation's times. Hide lets the dice shrink or
 * vanish at once, and fades the looping sound. Since a new throw may begin while the last one is
 * still leaving, Show and StartLoopingSound first settle the tweens that are left over.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>One player's dice: two for a turn, or one for the opening. Hidden until they are thrown.</summary>
public sealed class DiceRollView : ZuvoBehaviour
{
    private const float LoopFade = 0.5f, TakeOffSeconds = 0.16f;
    private const int LoopPriority = 200;

    [Inject] private readonly Container diContainer = null!;
    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    private ShadowPlane[] shadows = [];
    private AudioClip? loopingSound;
    private AudioSource? loopingSoundSource;
    /// <summary>
    /// True from the start of a fade-out until the next loop starts, so that Hide followed by
    /// destruction does not begin the fade again.
    /// </summary>
    private bool loopFades;

    /// <summary>Hold the models, one for each die.</summary>
    public required IReadOnlyList<DiceSwitcher> DiceTemplateSwitchers { get; init; }

    /// <summary>The ways in which they may be thrown.</summary>
    public required IReadOnlyList<DieRollAnimation> Animations { get; init; }

    /// <summary>Turned so that each die shows its face.</summary>
    public required IReadOnlyList<Transform> DieTransforms { get; init; }

    /// <summary>For each die.</summary>
    public required IReadOnlyList<DieRotationMap> DieRotationMaps { get; init; }

    public required Animator Animator { get; init; }

    public required Template<ShadowPlane> ShadowPlaneTemplate { get; init; }

    /// <summary>Effects on the board are as large as this.</summary>
    public required Transform DiceRootTransform { get; init; }

    /// <summary>Moved by the throws.</summary>
    public required IReadOnlyList<Transform> AnimationMoveRoots { get; init; }

    public bool IsShown { get; private set; }

    /// <summary>Each player's dice have their own: one may fade while the other begins.</summary>
    public string LoopingSoundId => $"DiceRollLoop {Name}";

    /// <summary>
    /// Taken once in OnCreated, before any throw, and in the order of AnimationMoveRoots, since
    /// both are read with the same index.
    /// </summary>
    public IReadOnlyList<Vector3> InitialAnimationPositions { get; private set; } = [];

    /// <summary>Both dice show the same face.</summary>
    public bool IsDouble { get; private set; }

    public int LastSetDiceId { get; private set; }

    public IEnumerable<Vector3> DieWorldPositions => DieTransforms.Select(static die => die.Position);

    public SceneObject? Dice1 => DiceTemplateSwitchers[0].CurrentDice;

    /// <summary>
    /// Only for a hand of two: with a single holder the index is out of range.
    /// </summary>
    public SceneObject? Dice2 => DiceTemplateSwitchers[1].CurrentDice;

    public void Show()
    {
        if (IsShown) return;
        IsShown = true;
        // A take-off may still be running. Its sequence hangs on this transform and would call
        // Vanish in the middle of the new throw; the shrinking of each die is stopped below and
        // its size put back.
        Tweens.Kill(DiceRootTransform);
        foreach (var die in AnimationMoveRoots)
        {
            Tweens.Kill(die);
            die.LocalScale = Vector3.One;
        }
        SceneObject.Active = true;
        SetShadowsActive(true);
    }

    /// <param name="instant">Otherwise they are seen leaving the board.</param>
    public void Hide(bool instant)
    {
        if (IsShown)
        {
            IsShown = false;
            if (instant) Vanish();
            else TakeOff();
        }
        // Outside the test, so a loop is ended even when the dice are already hidden.
        FinishLoopingSound();
    }

    public void SetRolls(int[] rolls)
    {
        // Matches exactly two values: [3, 3] is a double, [3, 4] and [3] are not.
        IsDouble = rolls is [var first, var second] && first == second;
        for (int i = 0; i < rolls.Length; i++) SetRoll(i, rolls[i]);
    }

    /// <summary>
    /// Turns the inner transform only, so the face can be set before the throw moves the outer one.
    /// The roll must be one that the die's rotation map knows.
    /// </summary>
    public void SetRoll(int dieIndex, int roll) => DieTransforms[dieIndex].LocalEulerAngles = DieRotationMaps[dieIndex].GetRotation(roll);

    /// <returns>Whether a model was exchanged.</returns>
    public bool SetDice(int diceId, AudioClip? loopingSound)
    {
        LastSetDiceId = diceId;
        this.loopingSound = loopingSound;
        if (DiceTemplateSwitchers.Count == 0)
        {
            LogUtil.LogWarning("Dice switcher not set.");
            return false;
        }
        bool isNew = false;
        // With |= the call is made for each holder, even after one has reported a new model; ||
        // would skip the rest.
        foreach (var holder in DiceTemplateSwitchers) isNew |= holder.SetDice(diceId);
        return isNew;
    }

    public void SetDiceAndEnsurePositionGood(int diceId, AudioClip? loopingSound)
    {
        // Exchanged models end the work here. Kept ones go back to where they waited before the
        // first throw, and their trails are emptied, or the jump back could show as a streak.
        if (SetDice(diceId, loopingSound)) return;
        for (int i = 0; i < AnimationMoveRoots.Count; i++) AnimationMoveRoots[i].Position = InitialAnimationPositions[i];
        foreach (var trail in SceneObject.GetComponentsInChildren<Trail>(includeInactive: true))
        {
            LogUtil.Log($"Clearing: {trail.Name} for {Name}");
            trail.Points.Clear();
        }
    }

    /// <summary>Throws the dice in one of their ways.</summary>
    /// <param name="instant">Nobody waits for them.</param>
    /// <param name="onDone">They lie still.</param>
    /// <param name="overrideSound">The look's own sound.</param>
    /// <param name="overrideSoundDelay">Seconds after the throw.</param>
    public void PlayRandom(bool instant, Action? onDone, AudioClip? overrideSound, float overrideSoundDelay)
    {
        var animation = Animations[SharedRandom.Range(0, Animations.Count)];
        // Being instant only shortens the waits below: the throw is triggered all the same, and
        // onDone comes after a wait of 0 while the dice are still moving.
        Animator.Trigger(animation.TriggerName);
        if (overrideSound is not null) RunAfter(instant ? 0 : overrideSoundDelay, () => SoundManager2D.playOneShotSound(overrideSound));
        // Comes in addition to the look's own sound, not in place of it.
        if (animation.RollSound is { } rollSound) RunAfter(instant ? 0 : animation.RollSoundDelay, () => rollSound.Play());
        if (loopingSound is not null) StartLoopingSound(loopingSound);
        if (onDone is not null) RunAfter(instant ? 0 : animation.Duration, onDone);
        frameRateControl.BurstToHighFPS(animation.Duration);
    }

    public void SetShadowsActive(bool active)
    {
        foreach (var shadow in shadows) shadow.SceneObject.Active = active;
    }

    protected override void OnCreated()
    {
        InitialAnimationPositions = [.. AnimationMoveRoots.Select(static root => root.Position)];
        shadows = [.. DieTransforms.Select(MakeShadow)];
        // Hidden from the start, in step with IsShown, which begins as false.
        SceneObject.Active = false;
    }

    protected override void OnDestroyed() => FinishLoopingSound();

    private ShadowPlane MakeShadow(Transform die)
    {
        // Made without a parent here and kept in a list, which is why showing and hiding switch
        // the shadows separately.
        var shadow = diContainer.Create(ShadowPlaneTemplate);
        shadow.Target = die;
        shadow.SceneObject.Active = false;
        return shadow;
    }

    private void TakeOff()
    {
        frameRateControl.BurstToHighFPS(TakeOffSeconds);
        foreach (var die in AnimationMoveRoots) die.ScaleTo(0, TakeOffSeconds).Ease(Ease.InQuad);
        // Waits as long as the dice take to shrink, 0.16 seconds, then hides them. It is bound to
        // the root so that Show can cancel it.
        Tweens.Sequence().For(DiceRootTransform).Interval(TakeOffSeconds).Call(Vanish);
    }

    private void Vanish()
    {
        SceneObject.Active = false;
        SetShadowsActive(false);
    }

    private void StartLoopingSound(AudioClip sound)
    {
        // A former fade-out is brought to its end now. Left running, it would later stop the sound
        // under this id, which by then is the new one.
        if (loopingSoundSource is { } former) Tweens.Complete(former);
        loopFades = false;
        // Starts silent and rises to full volume in half a second.
        loopingSoundSource = SoundManager2D.playLoopingSound(sound, LoopingSoundId, LoopPriority, volume: 0);
        loopingSoundSource.VolumeTo(1, LoopFade).Ease(Ease.InExpo);
    }

    private void FinishLoopingSound()
    {
        if (loopingSoundSource is not { } source || loopFades) return;
        loopFades = true;
        // Stops a fade-in that may still be running, so that two tweens don't pull at the same
        // volume.
        Tweens.Kill(source);
        // Read now because the fade outlasts this call, which may come from OnDestroyed; the
        // ending then needs no name from a destroyed component.
        string id = LoopingSoundId;
        source.VolumeTo(0, LoopFade).Ease(Ease.OutExpo).Finally(() =>
        {
            SoundManager2D.stopLoopingSound(id);
            loopingSoundSource = null;
        });
    }
}
