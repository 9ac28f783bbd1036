namespace Game;

/// <summary>What is seen and heard when a checker is hit.</summary>
public static class CheckerHitLook
{
    public static CheckerMover Mover() => new()
    {
        CheckerHitEffectTemplate = TableBursts.Hit, CheckerHitSound = GameSounds.Named("HitByPlayer"),
        CheckerHitEffectTemplateNegative = TableBursts.HitByOpponent, CheckerHitSoundNegative = GameSounds.Named("HitByOpponent"),
    };
}
