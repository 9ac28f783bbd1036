using Externals;

namespace Game;

/// <summary>What the counters play when a flight sets out, and when they are hit.</summary>
public sealed record EarningSounds(
    AudioUnit AudioCoinSpawn, AudioUnit AudioCoinHitBar,
    AudioUnit AudioChargeSpawn, AudioUnit AudioChargeEarned, AudioUnit AudioChargeRejected);
