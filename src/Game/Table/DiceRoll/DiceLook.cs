/*
 * Builds the scene objects for the dice and wires them together. For each player there is a hand
 * of two dice and a hand of one; each joins a DiceHand that computes the throw, an Animator that
 * starts it and a DiceRollView that shows, hides and times it. A DiceRollAnimator above the four
 * hands picks the view to use. The second player's values are the first's, turned half round the
 * vertical axis by the sign of side.
 */
using System.Numerics;
using Engine;

namespace Game;

/// <summary>All dice of the table. Each player throws from his own side into his half.</summary>
public static class DiceLook
{
    /// <summary>
    /// Distance along X from the middle of the board to the middle of a half; the sign of side
    /// picks the half.
    /// </summary>
    private const float MiddleOfHalf = 4.2f;

    /// <summary>
    /// Normalized because DiceHand.Heading has to be one unit long; it comes to about (-0.39, 0,
    /// 0.92), and is negated for the second player.
    /// </summary>
    private static readonly Vector3 FromHand = Vector3.Normalize(new(-0.42f, 0, 1));

    public static SceneObject Build() => new("Dice")
    {
        Components = [new DiceRoller(), new DiceRollerInitialRoll { DiceReRollSound = GameSounds.Named("DiceThrownAgain"), DiceReRollEffectPerDice = TableBursts.Tie }],
        Children = [BuildHands()],
    };

    /// <summary>Dice without a game that throws them.</summary>
    public static SceneObject BuildHands()
    {
        var (player1Dice, player1Die) = (Hand("Player1Dice", isForward: true, dice: 2), Hand("Player1Die", isForward: true, dice: 1));
        var (player2Dice, player2Die) = (Hand("Player2Dice", isForward: false, dice: 2), Hand("Player2Die", isForward: false, dice: 1));
        return new SceneObject("Hands")
        {
            Components =
            [
                new DiceRollAnimator
                {
                    Player1Dice = player1Dice.View, Player1Die = player1Die.View, Player2Dice = player2Dice.View, Player2Die = player2Die.View,
                    DoublesAudio = GameSounds.Named("Doubles"), Doubles66Audio = GameSounds.Named("DoubleSix"), DoublesOpponentAudio = GameSounds.Named("DoublesOfOpponent"),
                    DoublesParticleEffect = TableBursts.Doubles, DoublesOpponentParticleEffect = TableBursts.DoublesOfOpponent,
                },
            ],
            Children = [player1Dice.Place, player1Die.Place, player2Dice.Place, player2Die.Place],
        };
    }

    private static (SceneObject Place, DiceRollView View) Hand(string name, bool isForward, int dice)
    {
        float side = isForward ? 1 : -1;
        // Forward this gives (8.2, 4, -12), for the other side (-8.2, 4, 12): the height stays, X
        // and Z change sign.
        var start = new Vector3(MiddleOfHalf + 4, 4, -12) * new Vector3(side, 1, side);
        // The arrays here are needed: a lazy Select would make new objects each time it is read,
        // and the view would then hold other dice than the scene does.
        var holders = Enumerable.Range(0, dice).Select(static _ => new DiceSwitcher()).ToArray();
        var turned = holders.Select(static holder => new SceneObject("Die") { Components = [holder] }).ToArray();
        // Two objects for each die: the throw moves and turns the outer one, while the view turns
        // the inner one to the rolled face, so neither overwrites the other.
        var moved = turned.Select(die => new SceneObject("Thrown") { Transform = { LocalPosition = start }, Children = [die] }).ToArray();
        var hand = new DiceHand
        {
            Dice = [.. moved.Select(static die => die.Transform)], Middle = new(MiddleOfHalf * side, 0, 0), Heading = FromHand * side,
        };
        var place = new SceneObject(name) { Children = moved };
        // The kind's name is both the trigger in Animations and the state in the Animator, so the
        // two lists must keep the same names. Durations come from DiceHand.SecondsOf, the same sum
        // that gives the length of the tween.
        var view = new DiceRollView
        {
            DiceTemplateSwitchers = holders, DieTransforms = [.. turned.Select(static die => die.Transform)], AnimationMoveRoots = hand.Dice,
            DieRotationMaps = [.. holders.Select(static _ => DieLook.Rotations)], ShadowPlaneTemplate = DieLook.Shadow, DiceRootTransform = place.Transform,
            Animations = [.. DieThrowKind.All.Select(kind => new DieRollAnimation(kind.Name, DiceHand.SecondsOf(kind, dice), GameSounds.Named(kind.Name + dice), 0))],
            Animator = new Animator
            {
                States = [new("Rest"), .. DieThrowKind.All.Select(kind => new AnimationState(kind.Name) { On = kind.Name, Play = line => line.Append(Throw(kind)) })],
            },
        };
        place.AddComponent(hand);
        place.AddComponent(view.Animator);
        place.AddComponent(view);
        return (place, view);

        // Looks up the view only when a throw starts, because IsDouble changes with each roll. It
        // is found through the hand, so both components must sit on the same object.
        Tween Throw(DieThrowKind kind) => hand.Throw(kind, hand.GetComponent<DiceRollView>()!.IsDouble);
    }
}
