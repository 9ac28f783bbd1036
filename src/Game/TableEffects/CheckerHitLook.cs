using Engine;
using Externals;

namespace Game;

/// <summary>What is seen and heard when a checker is hit.</summary>
public static class CheckerHitLook
{
    public static CheckerMover Mover() => new()
    {
        CheckerHitEffectTemplate = TableBursts.Hit, CheckerHitSound = Resources.Load<AudioUnit>("Sounds/HitByPlayer"),
        CheckerHitEffectTemplateNegative = TableBursts.HitByOpponent, CheckerHitSoundNegative = Resources.Load<AudioUnit>("Sounds/HitByOpponent"),
    };
}
