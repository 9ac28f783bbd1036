using DataMainServer.ClubClashService;
using Engine;
using Externals;

namespace Game;

/// <summary>The clash's settings, which are the same for all players.</summary>
public sealed class ClubClashGeneralFeatureInfoRepStorage
{
    public ClubClashGeneralFeatureInfo? ClubClashGeneralFeatureInfo { get; private set; }

    /// <summary>The lead that dominates a battle.</summary>
    public int KnockoutPoints => Math.Max(1, ClubClashGeneralFeatureInfo?.ClashPointsLeadRequiredForKnockout ?? 0);

    public void Set(ClubClashGeneralFeatureInfo? info) => ClubClashGeneralFeatureInfo = info;

    /// <summary>Of a battle, for the club with this lead: from 0 for a knockout against it to 1 for its own.</summary>
    public float ShareOf(float lead) => Math.Clamp(0.5f + (lead / (2 * KnockoutPoints)), 0, 1);
}

/// <summary>
/// Where the player's club stands in the clash; asked anew when its battle or its wait is over. The client-side phases are the club's
/// own, the server-side ones those of the competition: a club without a rival waits while the others battle.
/// </summary>
public sealed class ClubClashMediumInfoRepStorage(
    MainServerConnection mainServer, ClubInfoRepresentation clubInfo, ClubClashGeneralFeatureInfoRepStorage general)
    : IInitializable, ITickable, IDisposable, IClubClashFeature
{
    private static readonly TimeSpan BetweenUpdates = TimeSpan.FromSeconds(10), BetweenChecks = TimeSpan.FromSeconds(1);

    private DateTime lastRpcUpdateTime, lastRpcCheckTime;

    /// <summary>Who changes clubs leaves one and joins the next within a second, and the second change must not be lost.</summary>
    private bool isOfFormerClub;

    public event Action? OnChanged;

    public ClubClashStateOfClub_MediumInfo? ClubClashStateOfClub_MediumInfo { get; private set; }

    public bool ClashFeatureEnabledServerSide => general.ClubClashGeneralFeatureInfo?.IsFeatureEnabled == true;

    public bool IsClientSideBattlePhaseNow =>
        ClashFeatureEnabledServerSide && ClubClashStateOfClub_MediumInfo?.CurrentClashBattleState is not null;

    public bool IsClientSideWaitingPhaseNow => ClashFeatureEnabledServerSide && !IsClientSideBattlePhaseNow;

    public bool IsServerSideWaitingPhaseNow => IsClientSideWaitingPhaseNow
        && TimeGetter.UtcNow.Ticks > ClubClashStateOfClub_MediumInfo?.CurrentClashWaitingState?.TicksUtcAfterWhichTheActualWaitPhaseStarts;

    public bool IsServerSideBattlePhaseNow => ClashFeatureEnabledServerSide && !IsServerSideWaitingPhaseNow;

    public void Initialize() => clubInfo.OnClubChanged += FollowClub;

    public void Dispose() => clubInfo.OnClubChanged -= FollowClub;

    public void Set(ClubClashStateOfClub_MediumInfo? state)
    {
        isOfFormerClub = false;
        Take(state);
    }

    public void Tick()
    {
        var now = TimeGetter.UtcNow;
        if (now - lastRpcCheckTime < BetweenChecks) return;
        lastRpcCheckTime = now;
        long? deadline = ClubClashStateOfClub_MediumInfo?.CurrentClashWaitingState?.NextClashStartTimeUtc
            ?? ClubClashStateOfClub_MediumInfo?.CurrentClashBattleState?.EndTimeTicksUtc;
        if (isOfFormerClub || deadline < now.Ticks) RequestUpdateInfo();
    }

    /// <summary>At most once in ten seconds.</summary>
    public void RequestUpdateInfo()
    {
        if (!mainServer.IsAuthenticated || TimeGetter.UtcNow - lastRpcUpdateTime < BetweenUpdates) return;
        (lastRpcUpdateTime, isOfFormerClub) = (TimeGetter.UtcNow, false);
        mainServer.ClubClashService.GetFullClashInfo(new() { ClubId = clubInfo.SelfClubId }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
        {
            if (answer.ClubClashStateOfClub_FullInfo is { } full) Take(full.MediumInfo);
        });
    }

    private void FollowClub()
    {
        isOfFormerClub = true;
        RequestUpdateInfo();
    }

    private void Take(ClubClashStateOfClub_MediumInfo? state)
    {
        ClubClashStateOfClub_MediumInfo = state;
        OnChanged?.Invoke();
    }
}
