namespace Externals;

/// <summary>A currency that can fly. Two kinds are the same only when they are the same object.</summary>
/// <param name="name">For the log.</param>
/// <param name="limitGetter">The most that a player can have, where there is such a thing.</param>
public sealed class EarningKind(string name, Func<long>? limitGetter = null)
{
    public string Name => name;

    public bool HasLimit => limitGetter is not null;

    public long Limit => limitGetter?.Invoke() ?? long.MaxValue;

    public bool HapticFeedbackUponParticleHit { get; set; } = true;
}
