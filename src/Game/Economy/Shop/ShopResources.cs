using Engine;
using Externals;

namespace Game;

/// <summary>The dialogs of the store and of its offers.</summary>
public static class ShopResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Dialog(TestPurchaseDialog.Path, TestPurchaseDialog.Build);
        Dialog(WaitForIAPLoadingSpinnerDialog.Path, WaitForIAPLoadingSpinnerDialog.Build);
    }

    private static void Dialog(string path, Func<ScreenObject> build) => Resources.Register(path, () => new Template<DialogSimple>(build));
}
