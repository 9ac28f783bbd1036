using BackgammonAI;
using Trainer;

namespace Bench;

/// <summary>Looks over a player's shoulder, and adds up the points that his turns lose against the best it can find.</summary>
internal sealed class Reviewer(Judge judge)
{
    private const int Considered = 4;

    private readonly TurnList turns = new();
    private readonly Foresight foresight = new(judge);

    public int Decisions { get; private set; }

    public double Lost { get; private set; }

    public Choice Watch(Choice player) => (in position, dice) =>
    {
        var chosen = player(position, dice);
        var all = turns.Fill(position, dice).ToArray();
        if (all.Length > 1 && chosen.Own.Rearmost >= 0)
        {
            var best = all.Select(turn => turn.Result).OrderBy(result => judge.Expect(result.Turned).Equity).Take(Considered);
            var worth = -foresight.Expect(chosen.Turned).Equity;
            Lost += best.Max(result => result.Equals(chosen) ? worth : -foresight.Expect(result.Turned).Equity) - worth is > 0 and var lost ? lost : 0;
            Decisions++;
        }
        return chosen;
    };
}
