using Engine;
using Externals;

namespace Game;

/// <summary>What the player's account needs by path.</summary>
public static class AccountsResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register(GDPRDialog.Path, static () => new Template<DialogSimple>(GDPRDialog.Build));
    }
}
