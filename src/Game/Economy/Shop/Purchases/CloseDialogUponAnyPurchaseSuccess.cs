using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

public sealed class CloseDialogUponAnyPurchaseSuccess : ZuvoBehaviour
{
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly IAPStore store = null!;

    protected override void OnStarted() => store.OnPurchaseSuccess += Close;

    protected override void OnDestroyed() => store.OnPurchaseSuccess -= Close;

    private void Close(string productId, ProcessPurchaseRes res) => dialog.CloseDialog();
}
