using DataMainServer.HourlyBonus;
using DataMainServer.SpinTheWheelService;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

public interface IDoubleSpinRewardTicketHandler
{
    /// <returns>Whether the ticket is used, so that nobody else is asked.</returns>
    bool OnTicketEarned();
}

/// <summary>A free wheel's claim remembers the adverts that were watched to double a spin.</summary>
public abstract class FreeSpinClaim(string doubleTicketsKey) : TicketHandlers<IDoubleSpinRewardTicketHandler>
{
    public int DoubleRewardTickets
    {
        get => ZuvoPlayerPrefs.GetInt(doubleTicketsKey);
        set
        {
            ZuvoPlayerPrefs.SetInt(doubleTicketsKey, value);
            ZuvoPlayerPrefs.Save();
        }
    }

    public void IncrementDoubleRewardTickets()
    {
        DoubleRewardTickets++;
        NotifyHandlers(static handler => handler.OnTicketEarned());
    }
}

/// <summary>The spin that ends the hourly bonus.</summary>
public sealed class SpinTheWheelClaim(MainServerConnection mainServer, BonusInfoRepresentation bonusInfo, SpinTheWheelRepresentation wheels)
    : FreeSpinClaim(DOUBLE_SPIN_REWARD_TICKETS_KEY)
{
    public const string DOUBLE_SPIN_REWARD_TICKETS_KEY = "DOUBLE_SPIN_REWARD_TICKETS_KEY";

    private const long RehearsedPrize = 1000;

    public void ClaimSpin(bool doubleReward, Action<ClaimFinalSpinTheWheelRes>? onComplete, Action? onFail, EngineObject? target = null)
    {
        var (complete, fail) = (CallbackWithTarget.Create(onComplete, target), CallbackWithTarget.Create(onFail, target));
        int multiplier = doubleReward ? 2 : 1;

        // Lets a developer see the wheel turn without waiting five hours. Nothing is paid.
        if (BuildFlags.IsDebugBuild && World.Current.Input.IsHeld(Key.LeftControl))
        {
            SpendDoubleTicket();
            complete.Invoke(new ClaimFinalSpinTheWheelRes
            {
                BonusInfo = bonusInfo.HourlyBonusInfo, ChosenBaseRewardCoins = RehearsedPrize,
                ClaimedRewardCoins = RehearsedPrize * multiplier,
            });
            return;
        }
        mainServer.HourlyBonusService.ClaimFinalSpinTheWheel(new ClaimFinalSpinTheWheelReq { RewardMultiplier = multiplier })
            .Insistently()
            .OnComplete(answer =>
            {
                if (answer.Result == ClaimBonusResult.SUCCESS) SpendDoubleTicket();
                wheels.SetUserInfo(answer.SpinTheWheelUserInfo);
                complete.Invoke(answer);
            })
            .OnFailed(() =>
            {
                fail.Invoke();
                LogUtil.Log("Failed to claim the reward");
            });

        void SpendDoubleTicket()
        {
            if (doubleReward && DoubleRewardTickets > 0) DoubleRewardTickets--;
        }
    }
}

/// <summary>The free spins that rewards bring.</summary>
public sealed class SpinTheWheelBasicNonHourlyClaim(MainServerConnection mainServer, SpinTheWheelRepresentation wheels)
    : FreeSpinClaim(DOUBLE_SPIN_REWARD_TICKETS_KEY)
{
    public const string DOUBLE_SPIN_REWARD_TICKETS_KEY = "WHEEL_BASIC_NON_HOURLY_DOUBLE_FOR_AD";

    /// <summary>An advert's ticket is spent only when its spin is paid, yet of several claims at once it doubles only one.</summary>
    private int doubledClaimsUnderWay;

    /// <summary>Those of the last sign-in that are left. No push tells of new ones: whoever hands one out opens the wheel.</summary>
    public int Tickets { get; private set; }

    public void SetTickets(int tickets) => Tickets = tickets;

    public void ClaimSpin(Action<ClaimWheelRes>? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        var (complete, fail) = (CallbackWithTarget.Create(onComplete, target), CallbackWithTarget.Create(onFail, target));

        bool isDoubled = DoubleRewardTickets > doubledClaimsUnderWay;
        if (isDoubled) doubledClaimsUnderWay++;
        mainServer.SpinTheWheelService.ClaimFreeWheel(new ClaimFreeWheelReq { EarningsMultiplier = isDoubled ? 2 : 1 })
            .Insistently()
            .OnComplete(answer =>
            {
                End();
                if (isDoubled) DoubleRewardTickets--;
                wheels.SetUserInfo(answer.UserWheelInfo);
                complete.Invoke(answer);
            })
            .OnFailed(() =>
            {
                End();
                fail.Invoke();
                LogUtil.Log("Failed to claim the free reward. Maybe the player had no tickets?");
            });

        void End()
        {
            Tickets = Math.Max(0, Tickets - 1);
            if (isDoubled) doubledClaimsUnderWay--;
        }
    }

    /// <summary>Without showing a wheel.</summary>
    public void TryToClaim(int count)
    {
        for (int i = 0; i < count; i++) ClaimSpin();
    }

    public void ClaimAll() => TryToClaim(Tickets);
}
