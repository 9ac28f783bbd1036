using Externals;

namespace Game;

/// <summary>The game's two currencies, as flights and counters know them.</summary>
public sealed class EarningKinds(ChargesManager chargesManager)
{
    public EarningKind Coins { get; } = new("coins");

    public EarningKind Charges { get; } = new("charges", () => chargesManager.FreeChargeLimit);
}
