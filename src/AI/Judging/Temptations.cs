using System.Numerics;
using Board;

namespace BackgammonAI;

/// <summary>
/// What draws a player who isn't the best away from the best turn. He wants the right things, but one of them too much today and
/// another tomorrow. So he errs where there is something to gain by it, and never leaves a blot or breaks a point for nothing.
/// </summary>
internal sealed class Temptations(Skill skill, RandomRange random)
{
    private const int Steps = 1000;

    /// <summary>The higher, the more it is one thing alone that he wants.</summary>
    private const int Singleness = 8;

    private readonly float safety = Draw(skill.Temptation, random);
    private readonly float hits = Draw(skill.Temptation, random);
    private readonly float points = Draw(skill.Temptation, random);
    private readonly float company = Draw(skill.Temptation, random);
    private readonly float flight = Draw(skill.Temptation, random) - Draw(skill.Temptation, random);
    private readonly float home = Draw(skill.Temptation, random);

    /// <summary>How much better a turn seems than it is, compared with others that play the same roll.</summary>
    public float Of(in Position result)
    {
        var (own, other) = (result.Own, result.Other);
        var isRace = !result.HasContact;
        var made = BitOperations.PopCount(own.Made);
        var alone = BitOperations.PopCount(own.Held) - made;
        var (near, far) = (0, 0);
        for (var point = 0; point <= Side.Bar; point++)
        {
            if (point < Side.HomePoints) near += own[point];
            else if (point >= Side.Bar / 2) far += own[point] * (point - (Side.Bar / 2) + 1);
        }
        return (isRace ? 0 : (hits * 1.5f * other[Side.Bar]) + (points * made) - (company * alone)
                - (safety * new Shots(own, other).CountHits().Loss / 3))
            - (flight * far / 8) + (home * (near + (2 * (Side.CheckersAtStart - own.Checkers))) / 2);
    }

    private static float Draw(float strength, RandomRange random) => strength * MathF.Pow((float)random(0, Steps + 1) / Steps, Singleness);
}
