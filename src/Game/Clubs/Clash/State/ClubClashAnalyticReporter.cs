using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>Reports the purchase of a shield. Its product also pays for other things, so the declaration tells which it was.</summary>
public sealed class ClubClashAnalyticReporter(
    IAPStore store, PersonalizedPurchaseDeclarationHistory history, ClubClashGeneralFeatureInfoRepStorage general)
        : IInitializable, IDisposable
{
    public void Initialize() => store.OnPurchaseSuccess += Report;

    public void Dispose() => store.OnPurchaseSuccess -= Report;

    private void Report(string productId, ProcessPurchaseRes result)
    {
        if (productId == general.ClubClashGeneralFeatureInfo?.ShieldIapKey
            && history.DidDeclareRecently(ClubClashShieldsPurchaseButton.OneShield, productId, TimeSpan.FromMinutes(5), out _))
            Analytics.Event("ClubClashShieldPurchased");
    }
}
