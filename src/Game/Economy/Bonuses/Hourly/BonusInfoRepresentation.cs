using DataMainServer.HourlyBonus;
using Externals;

namespace Game;

/// <summary>The hourly bonus as the server last told it.</summary>
public sealed class BonusInfoRepresentation
{
    private const double DEFAULT_BONUS_MULTIPLIER_AD = 2;

    public event Action? OnInfoChanged;

    public HourlyBonusInfo? HourlyBonusInfo { get; private set; }

    /// <summary>For watching an advert.</summary>
    public double BonusMultiplier =>
        Math.Clamp(FirebaseRemote.Double(FirebaseRemoteKeys.HourlyBonusVideoBonusMultiplier, DEFAULT_BONUS_MULTIPLIER_AD), 1, 10);

    public void SetHourlyBonusInfo(HourlyBonusInfo? info)
    {
        HourlyBonusInfo = info;
        OnInfoChanged?.Invoke();
    }
}
