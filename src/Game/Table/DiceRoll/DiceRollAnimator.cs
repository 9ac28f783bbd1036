/*
 * Plays throws whose values are already known. A caller passes the look, the values and the
 * direction to PlayRollDice or PlayRollDie; this picks the view of that player, sets model and
 * faces, shows it and starts a random throw. For two dice it adds the look's board effect at once,
 * and sound and effect of a double when the throw is reported done. Clear ends the show by hiding
 * all four views and removing the board effects.
 */
using System.Numerics;
using Board;
using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>Throws the dice that the game has decided on, each player's with his own look.</summary>
public sealed class DiceRollAnimator : Component
{
    private const float EffectSeconds = 5;

    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableList diceList = null!;
    [Inject] private readonly Container container = null!;
    /// <summary>
    /// At most one board effect is held for each direction; null when there is none.
    /// </summary>
    private SceneObject? boardEffectForward, boardEffectReversed;
    /// <summary>
    /// Both hold true until OnStarted reads the remote values, which also fall back to true. They
    /// concern only the player who does not move forward.
    /// </summary>
    private bool playDoublesEffectOpponent = true, playDoublesSoundOpponent = true;

    /// <summary>Of who moves forward: two dice for a turn, one for the opening.</summary>
    public required DiceRollView Player1Dice { get; init; }

    /// <inheritdoc cref="Player1Dice"/>
    public required DiceRollView Player1Die { get; init; }

    /// <summary>Of the other one.</summary>
    public required DiceRollView Player2Dice { get; init; }

    /// <inheritdoc cref="Player2Dice"/>
    public required DiceRollView Player2Die { get; init; }

    public AudioUnit? DoublesAudio { get; init; }

    public AudioUnit? Doubles66Audio { get; init; }

    public AudioUnit? DoublesOpponentAudio { get; init; }

    /// <summary>On each die of a double, unless the dice have an effect of their own.</summary>
    public Template? DoublesParticleEffect { get; init; }

    public Template? DoublesOpponentParticleEffect { get; init; }

    /// <summary>
    /// Follows only the opening die of the second player: a throw of two dice does not change it.
    /// </summary>
    public int DiceIdCurrentlyUsedByLeftPlayer => Player2Die.LastSetDiceId;

    public IEnumerable<Vector3> InitialDiceWorldPositions => Player1Die.DieWorldPositions.Concat(Player2Die.DieWorldPositions);

    /// <param name="diceId">How the dice look.</param>
    /// <param name="rolls">Two values.</param>
    /// <param name="direction">Whose throw.</param>
    /// <param name="instant">Nobody waits for it.</param>
    /// <param name="onDone">They lie still.</param>
    public void PlayRollDice(int diceId, int[] rolls, ControllerDirection direction, bool instant, Action? onDone)
    {
        // An id that is not found as Dice gives an empty look: no sounds or effects of its own, so
        // the usual ones are used for a double.
        var look = diceList.GetItemById(diceId) as Dice ?? new Dice();
        var view = direction == ControllerDirection.FORWARD ? Player1Dice : Player2Dice;
        // Model first, then faces, then the throw: the handlers told below are looked up in the
        // model that this call puts in place.
        view.SetDiceAndEnsurePositionGood(diceId, look.LoopingSound);
        view.SetRolls(rolls);
        view.Show();
        view.PlayRandom(instant, Finish, look.RollSound, look.RollSoundDelay);
        ShowBoardEffect(look, direction, view);
        // The handlers learn the value as the throw begins, not when the dice lie still.
        Tell(view.Dice1, rolls[0]);
        Tell(view.Dice2, rolls[1]);

        void Finish()
        {
            // The double's effect starts before the caller hears that the throw is done. Either
            // value would do, as both are equal.
            if (view.IsDouble) PlayDoublesEffect(look, direction, view, rolls[0]);
            onDone?.Invoke();
        }
    }

    /// <summary>One die, for the opening throw.</summary>
    public void PlayRollDie(int diceId, int roll, ControllerDirection direction, bool instant, Action? onDone)
    {
        var view = direction == ControllerDirection.FORWARD ? Player1Die : Player2Die;
        // An opening throw brings no loop, no board effect and no look's own roll sound, and
        // leaves IsDouble as it was.
        view.SetDiceAndEnsurePositionGood(diceId, loopingSound: null);
        view.SetRoll(0, roll);
        view.Show();
        view.PlayRandom(instant, onDone, overrideSound: null, overrideSoundDelay: 0);
        Tell(view.Dice1, roll);
    }

    /// <summary>Takes all dice off the board.</summary>
    public void Clear(bool instant)
    {
        Player1Dice.Hide(instant);
        Player2Dice.Hide(instant);
        Player1Die.Hide(instant);
        Player2Die.Hide(instant);
        boardEffectForward?.Destroy();
        boardEffectReversed?.Destroy();
        // Forgotten after being destroyed, so a second Clear does not destroy them again.
        boardEffectForward = boardEffectReversed = null;
    }

    /// <summary>Shows something on the board for a while.</summary>
    public void ShowEffect(Template template, Vector3 place, float seconds)
    {
        var effect = container.CreateTree(template, Transform);
        effect.Transform.Position = place;
        // Bound to the effect's own transform, so effects shown at the same time each keep their
        // own clock.
        Tweens.Sequence().For(effect.Transform).Interval(seconds).Call(effect.Destroy);
    }

    protected override void OnStarted()
    {
        playDoublesEffectOpponent = FirebaseRemote.Bool(FirebaseRemoteKeys.PlayDoublesEffectOpponent, true);
        playDoublesSoundOpponent = FirebaseRemote.Bool(FirebaseRemoteKeys.PlayDoublesSoundOpponent, true);
    }

    private void ShowBoardEffect(Dice look, ControllerDirection direction, DiceRollView view)
    {
        if (look.BoardEffectTemplate is not { } template) return;
        bool isForward = direction == ControllerDirection.FORWARD;
        // A reference to the field itself, so that the lines below replace the effect of this
        // direction and leave the other player's alone.
        ref var shown = ref isForward ? ref boardEffectForward : ref boardEffectReversed;
        shown?.Destroy();
        shown = container.CreateTree(template, view.Transform);
        var scale = view.DiceRootTransform.LocalScale;
        // Half a turn about Y together with a negated X scale mirrors the effect along Z only: a
        // point at (1, 0, 2) ends up at (1, 0, -2).
        if (isForward && look.FlipBoardEffectAsMirror)
        {
            shown.Transform.LocalEulerAngles = new Vector3(0, 180, 0);
            scale.X = -scale.X;
        }
        shown.Transform.LocalScale = scale;
    }

    private void PlayDoublesEffect(Dice look, ControllerDirection direction, DiceRollView view, int value)
    {
        bool isForward = direction == ControllerDirection.FORWARD;
        // The special sound for two sixes is for the forward player alone; the other has one sound
        // for any double.
        if (isForward) (value == 6 ? Doubles66Audio : DoublesAudio)?.Play();
        else if (playDoublesSoundOpponent) DoublesOpponentAudio?.Play();

        // Comes after the sound on purpose of order: the opponent's sound and effect have separate
        // switches, and turning off the effect must not silence the sound.
        if (!isForward && !playDoublesEffectOpponent) return;
        if ((look.DoublesEffectTemplate ?? (isForward ? DoublesParticleEffect : DoublesOpponentParticleEffect)) is not { } template) return;
        Vector3[] places = [.. view.DieWorldPositions];
        // Halfway between the dice: with X at 3 and 5 the effect stands at 4.
        if (look.SingleDoublesEffect) ShowEffect(template, (places[0] + places[1]) / 2, EffectSeconds);
        else foreach (var place in places) ShowEffect(template, place, EffectSeconds);
    }

    private static void Tell(SceneObject? die, int roll)
    {
        // Without a model there is nobody to tell, and the loop runs over an empty list.
        foreach (var handler in die?.GetComponentsInChildren<IDiceRollNumberHandler>() ?? []) handler.Handle(roll);
    }
}
