using Engine;
using Externals;

namespace Game;

/// <summary>The dialogs in which players wait, by path.</summary>
public static class LoadingResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register(LoadingProgressDialog.Path, static () => new Template<DialogSimple>(LoadingProgressDialog.Build));
    }
}
