using Engine;
using Externals;

namespace Game;

/// <summary>The account is open on another device. Only the player's own press takes it back, so two devices never fight for it.</summary>
public sealed partial class TakeControlPanel : ZuvoBehaviour
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly AuthenticationManager authenticationManager = null!;

    public required Button TakeControlButton { get; init; }

    /// <summary>For developers, who want a second player.</summary>
    public required Button CreateGuestAccountButton { get; init; }

    protected override void OnCreated()
    {
        TakeControlButton.Clicked += mainServer.AuthenticateConnection;
        CreateGuestAccountButton.Clicked += authenticationManager.CreateAndAuthenticateNewGuestAccountAsPrimary;
        CreateGuestAccountButton.SceneObject.Active = BuildFlags.IsDebugBuild;
    }
}
