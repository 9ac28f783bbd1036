using DataMainServer.HourlyBonus;
using Engine;

namespace Game;

/// <summary>A wheel that costs nothing. It can't be left without a spin, which an advert doubles.</summary>
public abstract class FreeRewardWheel<TClaim>(int priority) : GenericRewardWheel, IDoubleSpinRewardTicketHandler
    where TClaim : FreeSpinClaim
{
    private const string PREFIX_2X_REWARD = "<color=#FFC200>2x</color>  ";

    public required Button NormalSpinButton { get; init; }

    public required Button DoubleSpinButton { get; init; }

    [Inject] protected TClaim Claim { get; private set; } = null!;

    protected bool DoubleReward { get; private set; }

    protected virtual bool MarksStoredDouble => true;

    public override void LoadPrizes(Action<bool>? onComplete)
    {
        string? prefix = MarksStoredDouble && Claim.DoubleRewardTickets > 0 ? PREFIX_2X_REWARD : null;
        PrizeList.Clear();
        PrizeList.AddRange(Slots(Manager.GetFreePrizesList(0)).Select(slot => new WheelPrize(slot.Item.Coins)
        {
            CoinsPrefix = prefix, SpinningFrenzyPoints = FrenzyPointsOf(slot.Index),
        }));
        SpinTheWheelUtils.RotateHighestRewardFirst(PrizeList);
        SetPrizes(PrizeList);
        onComplete?.Invoke(PrizeList.Count > 0);
    }

    public override void ConfirmClose(Action onConfirm) => onConfirm();

    public override void StartSpin()
    {
        if (Spinning) return;
        BeginSpin();
        ReportSpinRequested();
        EnableButtons(false);
        SendClaim();
    }

    public bool OnTicketEarned()
    {
        if (Spinning) return false;
        DoubleReward = true;
        foreach (var prize in PrizeList) prize.CoinsPrefix = PREFIX_2X_REWARD;
        SetPrizes(PrizeList);
        StartSpin();
        return true;
    }

    protected abstract void SendClaim();

    /// <param name="prizeIndex">In the server's list.</param>
    protected virtual int FrenzyPointsOf(int prizeIndex) => 0;

    protected override void PostStart()
    {
        EnableButtons(false);
        NormalSpinButton.Clicked += StartSpin;
        DoubleReward = Claim.DoubleRewardTickets > 0;
        Claim.AddHandler(this, priority);
        WaitForShowComplete(() =>
        {
            if (DoubleReward) StartSpin();
            else EnableButtons(true);
        });
    }

    protected override void PostDestroy() => Claim.RemoveHandler(this);

    private void EnableButtons(bool enabled) => (NormalSpinButton.Interactable, DoubleSpinButton.Interactable) = (enabled, enabled);
}

/// <summary>The last stage of the hourly bonus.</summary>
public sealed class BasicRewardWheel() : FreeRewardWheel<SpinTheWheelClaim>(priority: 2)
{
    [Inject] private readonly BonusInfoRepresentation bonusInfo = null!;

    protected override int FrenzyPointsOf(int prizeIndex) => Frenzy.GetBasicWheelPoints(prizeIndex);

    protected override void SendClaim() => Claim.ClaimSpin(DoubleReward, answer =>
    {
        // Also after a refusal: it may answer the repeat of a spin that was paid.
        bonusInfo.SetHourlyBonusInfo(answer.BonusInfo ?? bonusInfo.HourlyBonusInfo);
        if (answer.Result == ClaimBonusResult.SUCCESS) PresentSpin(answer.ChosenBaseRewardCoins, answer.ClaimedRewardCoins);
        else FailSpin();
    }, FailSpin, this);
}

/// <summary>A free spin that a reward has brought. It earns no points in the frenzy.</summary>
public sealed class BasicNonHourlyRewardWheel() : FreeRewardWheel<SpinTheWheelBasicNonHourlyClaim>(priority: 1)
{
    protected override bool MarksStoredDouble => false;

    protected override void SendClaim() =>
        Claim.ClaimSpin(answer => PresentSpin(answer.ChosedBaseReward?.Coins ?? 0, answer.ClaimedReward?.Coins ?? 0), FailSpin, this);
}
