using DataMainServer.InAppPurchase;
using Externals;

namespace Game;

/// <summary>Buys a price tier without fixed contents: first the server is told what it shall hold.</summary>
public sealed class PersonalizedIAPHelper(MainServerConnection mainServer, PersonalizedPurchaseDeclarationHistory history, IAPStore store)
{
    private bool isDeclaring;

    /// <summary>The action runs when the server couldn't be told, so that no purchase begins.</summary>
    public void DeclareAndPurchase(
        PersonalizedIapRewards? personalizedRewards, string productId, string? analyticsOrigin, Action? onNotDeclared = null)
    {
        if (isDeclaring) return;
        if (!IAPProductIdPrefixes.IsPersonalizedOffer(productId)) LogUtil.LogError("This is not personalized offer.");
        else if (personalizedRewards is null) LogUtil.LogError("PersonalizedIapRewards not set.");
        else Declare(personalizedRewards, productId, analyticsOrigin, onNotDeclared);
    }

    private void Declare(PersonalizedIapRewards rewards, string productId, string? origin, Action? onFailed)
    {
        isDeclaring = true;
        mainServer.InAppPurchaseService.DeclarePersonalizedIapRewards(new() { RequestedPersonalizedRewards = rewards })
            .NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                isDeclaring = false;
                history.Add(rewards, productId, origin);
                store.PurchaseProduct(productId, origin);
            })
            .OnFailed(() =>
            {
                isDeclaring = false;
                onFailed?.Invoke();
            });
    }
}
