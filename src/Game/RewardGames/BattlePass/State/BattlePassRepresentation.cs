using DataMainServer.BattlePassService;
using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>The season and the player's progress in it, as the server told them last.</summary>
public sealed class BattlePassRepresentation(MainServerConnection mainServer, GameEventsManager events) : IInitializable
{
    public enum ChangeReason { Authentication, Other }

    /// <param name="onlyLocalChange">Only <see cref="NotYetReportedPoints"/> has changed.</param>
    public delegate void ChangeHandler(bool onlyLocalChange, ChangeReason reason);

    public event ChangeHandler? OnChanged;

    /// <summary>The ticket or the boost has arrived; <see cref="OnChanged"/> was told before.</summary>
    public event Action? OnPurchaseProcessed;

    public BattlePassFullInfo? FullInfo { get; private set; }

    public BattlePassEventInfo? PassInfo => FullInfo?.PassInfo;

    public BattlePassUserInfo? UserInfo => FullInfo?.UserInfo;

    public int HighestPlayedSeasonPassNumber { get; private set; } = CollectablesServiceConstants.UnassignedBoundSeasonPassNumber;

    /// <summary>For the checkers that are off in the running game.</summary>
    public int NotYetReportedPoints
    {
        get;
        set
        {
            field = value;
            OnChanged?.Invoke(onlyLocalChange: true, ChangeReason.Other);
        }
    }

    /// <summary>The event of the stored season, for as long as it runs.</summary>
    public GameEvent? RunningSeason =>
        PassInfo is { } pass && events.GetActiveEvent(pass.GameEventId) is { } season && season.EndTimestampUTC >= TimeGetter.UtcNow.Ticks
            ? season
            : null;

    public void Initialize() => mainServer.BattlePassService.OnBattlePassPurchaseProcessed += bought =>
    {
        Set(bought.UserInfo);
        OnPurchaseProcessed?.Invoke();
    };

    public void SetFullInto(BattlePassFullInfo? fullInfo, int highestPlayedSeasonPassNumber)
    {
        (FullInfo, HighestPlayedSeasonPassNumber) = (fullInfo, highestPlayedSeasonPassNumber);
        LogUtil.Log($"HighestPlayedSeasonPassNumber = {highestPlayedSeasonPassNumber}");
        OnChanged?.Invoke(onlyLocalChange: false, ChangeReason.Authentication);
    }

    /// <summary>Without news the old progress stays.</summary>
    public void Set(BattlePassUserInfo? userInfo)
    {
        if (FullInfo is null || userInfo is null) return;
        FullInfo.UserInfo = userInfo;
        OnChanged?.Invoke(onlyLocalChange: false, ChangeReason.Other);
    }
}
