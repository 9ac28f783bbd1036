using Externals;

namespace Game;

/// <summary>Whether adverts may follow the player across programs, on systems that make a program ask.</summary>
public interface IAppTrackingTransparency
{
    event Action? OnPermissionChanged;

    bool IsTrackingAllowed { get; }

    bool CanRequestPermission { get; }

    void RequestPermission();
}

/// <summary>A desktop has no such permission.</summary>
public sealed class AlwaysAllowedAppTrackingTransparency : IAppTrackingTransparency
{
    public event Action? OnPermissionChanged { add { } remove { } }

    public bool IsTrackingAllowed => true;

    public bool CanRequestPermission => false;

    public void RequestPermission() => LogUtil.LogError("No support of permissions for this platform yet.");
}
