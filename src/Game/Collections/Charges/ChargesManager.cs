using DataMainServer.Charges;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>
/// The second currency, which pays for special dice and other treats. The server owns the balance; the device spends at once, so
/// that no roll waits for the network, and reports what it has spent in batches, one at a time.
/// </summary>
public sealed class ChargesManager : IInitializable, IDisposable
{
    private const int MostUnreported = 9;
    private const float ReportTimeoutSeconds = 10, RetrySeconds = 1;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    private List<Waiter> nextWaiters = [];
    private int currentChargeAmount;
    private bool isReporting;

    public event Action? OnChargesChange;

    public event Action? OnChargesReported;

    public int FreeChargeLimit { get; private set; }

    /// <summary>What the player may spend.</summary>
    public int TotalCharges => Math.Max(0, currentChargeAmount - UnreportedConsumedCharges);

    /// <summary>Spent on this device, without the server knowing yet.</summary>
    public int UnreportedConsumedCharges => Spending.Unreported;

    private ChargeSpending Spending => new(userRepStorage.UserRepData?.UserId);

    public void Initialize() => mainServer.ChargesService.OnChargesIncreased += OnChargesIncreased;

    public void Dispose() => mainServer.ChargesService.OnChargesIncreased -= OnChargesIncreased;

    /// <summary>As the server tells it at a sign-in, when it is known who has signed in.</summary>
    public void SetInfo(ChargesAuthInfo? info)
    {
        if (info is null) return;
        (currentChargeAmount, FreeChargeLimit) = (info.CurrentChargeAmount, info.FreeChargeLimit);
        Spending.SettleUnanswered(currentChargeAmount);
        OnChargesChange?.Invoke();
    }

    /// <summary>The last charge pays for anything. False when nothing was spent, as for a count of 0.</summary>
    public bool ConsumeCharges(int count)
    {
        if (count < 1 || TotalCharges < 1) return false;
        Spending.Add(count);
        if (UnreportedConsumedCharges > MostUnreported || TotalCharges == 0) ReportConsumedCharges();
        if (TotalCharges == 0) Analytics.Event("DiceManager_OutOfCharges");
        OnChargesChange?.Invoke();
        return true;
    }

    /// <summary>Tells the server of all that was spent until now. The callbacks run only while their target exists.</summary>
    public void ReportConsumedCharges(Action? onComplete = null, Action? onFail = null, EngineObject? target = null)
    {
        nextWaiters.Add(new Waiter(CallbackWithTarget.Create(onComplete, target), CallbackWithTarget.Create(onFail, target)));
        ReportNext();
    }

    /// <summary>For claims whose answer carries a new balance.</summary>
    public void RunAfterReportingConsumedCharges(Action? onSuccess, Action? onFail, EngineObject? target)
    {
        if (UnreportedConsumedCharges > 0) ReportConsumedCharges(onSuccess, onFail, target);
        else onSuccess?.Invoke();
    }

    private void ReportNext()
    {
        if (isReporting || nextWaiters.Count == 0) return;
        (var waiters, nextWaiters, isReporting) = (nextWaiters, [], true);
        Attempt(waiters, World.Current.Time.Now + ReportTimeoutSeconds);
    }

    /// <summary>The call isn't left to repeat itself: a sign-in in between may show that the server has taken the charges.</summary>
    private void Attempt(List<Waiter> waiters, double deadline)
    {
        var spending = Spending;
        int count = spending.Unreported;
        if (count == 0) EndReport(waiters, isDone: true);
        else if (RpcCallExtensions.MainServer is not { IsAuthenticated: true }) Retry();
        else
        {
            spending.NoteReport(count, currentChargeAmount);
            mainServer.ChargesService.ConsumeCharge(new ConsumeChargeReq { ConsumedChargeCount = count })
                .NotSettingTargetOnPurpose()
                .OnComplete(Settle)
                .OnFailed(Retry);
        }

        void Settle(ConsumeChargeRes answer)
        {
            spending.SettleAnswered();
            if (spending == Spending) currentChargeAmount = answer.CurrentChargeCount;
            EndReport(waiters, isDone: true);
            OnChargesReported?.Invoke();
        }

        void Retry()
        {
            if (World.Current.Time.Now + RetrySeconds < deadline) Run.After(RetrySeconds, () => Attempt(waiters, deadline));
            else EndReport(waiters, isDone: false);
        }
    }

    private void EndReport(List<Waiter> waiters, bool isDone)
    {
        isReporting = false;
        foreach (var waiter in waiters) ZuvoRun.TryRun("Charges report", (isDone ? waiter.OnComplete : waiter.OnFail).Invoke);
        ReportNext();
    }

    private void OnChargesIncreased(ChargesIncreasedEvt increase)
    {
        currentChargeAmount = increase.CurrentChargeAmount;
        Spending.NoteBalance(currentChargeAmount);
        OnChargesChange?.Invoke();
    }

    private sealed record Waiter(CallbackWithTarget.CallbackNoParam OnComplete, CallbackWithTarget.CallbackNoParam OnFail);
}
