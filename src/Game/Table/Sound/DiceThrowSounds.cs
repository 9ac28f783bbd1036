using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>Dice, from the hand to their rest, and what they bring.</summary>
internal static class DiceThrowSounds
{
    public static void Register()
    {
        foreach (var kind in DieThrowKind.All)
        {
            for (int dice = 1; dice <= 2; dice++)
            {
                int count = dice;
                Resources.Register($"Sounds/{kind.Name}{count}", () => Throw(kind, count));
            }
        }
        Resources.Register("Sounds/DiceThrownAgain", static () => Varied("Dice thrown again", 0.7f, Loudness.Soft, static sound => sound
            .Rattle(Body.Die, 560, 0, 0.16f, knocks: 9, level: 0.6f).Rattle(Body.Leather, 420, 0.2f, 0.2f, knocks: 7)
            .Rattle(Body.Die, 900, 0.2f, 0.22f, knocks: 12, level: 0.4f).Room(0.1f)));
        Resources.Register("Sounds/Doubles", static () => Melody("Doubles", 1.3f, Loudness.Usual, static sound => sound
            .Call(0.1f, D5, D5, A5).Room(0.1f)));
        Resources.Register("Sounds/DoubleSix", static () => Melody("Double six", 1.7f, Loudness.Strong, static sound => sound
            .Call(0.1f, D5, G5, A5, D6).Strike(Body.Bar, D5, at: 0.3f, level: 0.7f).Room(0.12f, lasting: 0.5f)));
        Resources.Register("Sounds/DoublesOfOpponent", static () => Melody("Doubles of the opponent", 1.1f, Loudness.Soft, static sound => sound
            .Call(0.1f, G4, G4).Room(0.08f)));
        // Of the list beside the board. It is heard with each of those three, and so has no tune.
        Resources.Register("Sounds/TwoMoreDice", static () => Varied("Two more dice", 0.6f, Loudness.Soft, static sound => sound
            .Strike(Body.Die, 720, level: 0.8f).Strike(Body.Die, 810, at: 0.09f).Room(0.08f)));
    }

    /// <summary>
    /// Each touch that one sees is a blow on the wood and a clatter of edges after it. At last a die tumbles from edge to edge, ever
    /// faster, until it lies: no two throws have the same rhythm.
    /// </summary>
    private static AudioUnit Throw(DieThrowKind kind, int dice) => Varied(kind.Name, kind.Seconds + 0.45f, Loudness.Usual, sound =>
    {
        for (int die = 0; die < dice; die++)
        {
            float level = 1 - (0.1f * die), pitch = 560 + (80 * die), late = DieThrowKind.Late * die;
            float[] touches = [.. kind.Touches];
            foreach (float touch in touches)
            {
                sound.Strike(Body.Die, pitch, late + touch, level).Strike(Body.Table, 240 + (20 * die), late + touch, level * 0.55f)
                    .Rattle(Body.Die, pitch * 1.15f, late + touch + 0.008f, 0.045f, knocks: 4, level * 0.45f);
                level *= 0.78f;
            }
            float tips = late + touches[^2];
            sound.Rattle(Body.Die, pitch * 1.1f, tips, 0.15f, knocks: 12, level * 0.8f).Rattle(Body.Table, 260, tips, 0.13f, knocks: 5, level * 0.3f)
                .Fall(Body.Die, pitch * 0.95f, late + touches[^1], level * 0.7f, flight: 0.028f, spring: 0.68f);
        }
        return sound.Room(0.12f);
    }, recordings: 6);
}
