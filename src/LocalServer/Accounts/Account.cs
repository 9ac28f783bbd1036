using System.Diagnostics.CodeAnalysis;

namespace LocalServer;

/// <summary>A player as stored at the moment of reading. The order of the members is that of the table's columns.</summary>
/// <param name="AvatarData">Null until the player has a face.</param>
/// <param name="Xp">What was earned since the level was reached.</param>
/// <param name="MaxCoins">The most that the player has ever owned.</param>
/// <param name="LastSeenAt">The time of the latest sign-in or sign-out.</param>
public sealed record Account(
    string Id,
    bool IsResident,
    DateTime CreatedAt,
    string Name,
    string? AvatarData = null,
    string? PictureUrl = null,
    string Country = Account.NoCountry,
    string Language = "en",
    int Level = 1,
    int Xp = 0,
    long Coins = 0,
    long MaxCoins = 0,
    int Charges = 0,
    int ActiveDiceId = 0,
    int AvatarFrameId = 0,
    DateTime LastSeenAt = default,
    DateTime? ConsentAt = null)
{
    public const string NoCountry = "??";

    public static bool IsCountry([NotNullWhen(true)] string? code) =>
        code is NoCountry || (code is { Length: 2 } && code.All(char.IsAsciiLetter));
}

[DataFile("accounts.json")]
public sealed record AccountRules(
    long StartCoins, int StartCharges, int FreeChargeLimit, int XpPerLevel, int SteeperFrom, int HighestLevel) : IChecked
{
    /// <summary>How much XP leads from this level to the next.</summary>
    public int XpFor(int level) => XpPerLevel * level * (level < SteeperFrom ? 1 : 2);

    public void Check(DataCheck check)
    {
        check.That(StartCoins >= 0 && StartCharges >= 0, "the start", "it can't be below zero");
        check.That(XpPerLevel is > 0 and <= 10_000, nameof(XpPerLevel), "it must lie between 1 and 10,000");
        check.That(HighestLevel is > 1 and <= 10_000, nameof(HighestLevel), "it must lie between 2 and 10,000");
    }
}
