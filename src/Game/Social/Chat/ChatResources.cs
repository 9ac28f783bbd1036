/*
 * Registers the chat dialog's template and the chat sounds under their paths; a static flag makes
 * every call after the first do nothing.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What conversations load by path.</summary>
public static class ChatResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;

        Resources.Register(ChatDialog.Path, static () => new Template<DialogSimple>(ChatDialog.Build));
        ChatSounds.Register();
    }
}
