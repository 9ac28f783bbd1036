using Engine;
using Externals;

namespace Game;

/// <summary>Shuts the game's own doors to the outside when the random tester begins.</summary>
public sealed class MonkeyTesterStarterLocalProject : IInitializable, IDisposable
{
    public void Initialize() => MonkeyTester.OnMonkeyTesterStarted += ShutDoors;

    public void Dispose()
    {
        MonkeyTester.OnMonkeyTesterStarted -= ShutDoors;
        SetShut(false);
    }

    private static void ShutDoors() => SetShut(true);

    private static void SetShut(bool isShut) =>
        FacebookManager.TEST_DisableFacebookLogin = ShareInvitationLinkButton.TEST_DisableInvitationLinkSharing = isShut;
}
