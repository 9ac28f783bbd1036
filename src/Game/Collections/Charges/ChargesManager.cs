using DataMainServer.Charges;
using Engine;
using Externals;

namespace Game;

/// <summary>The second currency, which pays for special dice. The server owns the balance.</summary>
public sealed class ChargesManager : IInitializable, IDisposable
{
    private const string UNREPORTED_CONSUMED_CHARGES_KEY = "UNREPORTED_CONSUMED_CHARGES_KEY";

    [Inject] private readonly MainServerConnection mainServer = null!;
    private int currentChargeAmount;

    public event Action? OnChargesChange;

    /// <summary>What the player may spend.</summary>
    public int TotalCharges => Math.Max(0, currentChargeAmount - UnreportedConsumedCharges);

    /// <summary>Spent on this device, without the server knowing yet.</summary>
    public int UnreportedConsumedCharges => ZuvoPlayerPrefs.GetInt(UNREPORTED_CONSUMED_CHARGES_KEY);

    public void Initialize() => mainServer.ChargesService.OnChargesIncreased += OnChargesIncreased;

    public void Dispose() => mainServer.ChargesService.OnChargesIncreased -= OnChargesIncreased;

    /// <summary>As the server tells it at a sign-in.</summary>
    public void SetInfo(ChargesAuthInfo? info)
    {
        if (info is not null) SetBalance(info.CurrentChargeAmount);
    }

    private void OnChargesIncreased(ChargesIncreasedEvt increase) => SetBalance(increase.CurrentChargeAmount);

    private void SetBalance(int charges)
    {
        currentChargeAmount = charges;
        OnChargesChange?.Invoke();
    }
}
