using BackgammonAI;
using Trainer;

namespace Bench;

/// <summary>Those against whom the opponents are measured, and what they lose by their turns.</summary>
internal static class Players
{
    public static Choice With(Judge judge, Skill skill, int seed)
    {
        var brain = new BackgammonAIWeighing(judge, skill, new Random(seed).Next);
        return (in position, dice) => brain.Choose(position, dice).Result;
    }

    /// <summary>The best resident of the time before the computer learned the game by itself.</summary>
    public static Choice OldBest() => Best(OldJudge.Lead);

    /// <summary>
    /// Somebody who has just done the lesson: he hits a lonely checker if he can, then leaves as few of his own alone as he can, and
    /// beyond that has no plan.
    /// </summary>
    public static Choice Newcomer(int seed)
    {
        var random = new Random(seed);
        return Best((in result) => (result.Other[Side.Bar] * 100) - CountLonely(result) + random.NextDouble());
    }

    private delegate double Worth(in Position result);

    private static Choice Best(Worth worth)
    {
        var turns = new TurnList();
        return (in position, dice) =>
        {
            var (best, most) = (default(Position), double.NegativeInfinity);
            foreach (ref readonly var turn in turns.Fill(position, dice))
                if (worth(turn.Result) is var value && value > most)
                    (best, most) = (turn.Result, value);
            return best;
        };
    }

    private static int CountLonely(in Position position)
    {
        var lonely = 0;
        for (var point = 0; point < Side.Bar && position.HasContact; point++)
            if (position.Own[point] == 1)
                lonely++;
        return lonely;
    }
}
