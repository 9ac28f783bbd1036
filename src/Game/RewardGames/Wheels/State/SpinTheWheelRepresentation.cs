using DataMainServer.SpinTheWheelService;

namespace Game;

/// <summary>What the server last told of the wheels: prizes, tiers, and the player's tickets and claims.</summary>
public sealed class SpinTheWheelRepresentation
{
    public event Action? OnInfoChanged;

    public WheelFullInfo? WheelFullInfo { get; private set; }

    public UserWheelInfo? UserInfo => WheelFullInfo?.UserWheelInfo;

    public List<PriceStep> PriceSteps => WheelFullInfo?.TiersInfo?.PaidWheelPriceStepsForTiers ?? [];

    public void SetFullInto(WheelFullInfo? info)
    {
        WheelFullInfo = info;
        OnInfoChanged?.Invoke();
    }

    public void SetUserInfo(UserWheelInfo? info)
    {
        (WheelFullInfo ??= new()).UserWheelInfo = info;
        OnInfoChanged?.Invoke();
    }
}
