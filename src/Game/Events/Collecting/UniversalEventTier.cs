namespace Game;

/// <summary>What a collecting event gives once so much is collected.</summary>
public sealed record UniversalEventTier(
    int Threshold, int CoinsEarned = 0, int GiftboxTier1Tickets = 0, bool HasWheelSpin = false, bool HasFreeScratchCard = false,
    bool HasWildCard = false)
{
    public UniversalEventTier(int threshold, string trophyId) : this(threshold) => TrophyId = trophyId;

    /// <summary>Empty for none.</summary>
    public string TrophyId { get; } = "";

    public bool ContainsCoins => CoinsEarned > 0;

    public bool ContainsTrophy => TrophyId.Length > 0;

    public bool ContainsGiftboxes => GiftboxTier1Tickets > 0;

    public bool ContainsWheelSpin => HasWheelSpin;

    public bool ContainsFreeScratchCard => HasFreeScratchCard;

    public bool ContainsWildCard => HasWildCard;
}

/// <summary>Which of a collecting event's answers are reported.</summary>
public sealed record UniversalEventAnalytics(bool ItemReceived = true, bool StageClaimed = true)
{
    public static UniversalEventAnalytics All => new();
}
