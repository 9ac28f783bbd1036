using Engine;
using Externals;

namespace Game;

/// <summary>The dialogs at the end of a game, by path.</summary>
public static class GameEndResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register("UI/GameEndSingleplayerDialog", static () => new Template<DialogSimple>(GameEndSingleplayerLook.Build));
    }
}
