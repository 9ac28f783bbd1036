using Engine;
using SkiaSharp;

namespace Externals;

public enum ScreenOrientation { Portrait = 1, PortraitUpsideDown = 2, LandscapeLeft = 3, LandscapeRight = 4, AutoRotation = 5 }

/// <summary>What a device tells of its screen. A desktop has none of this: its windows have no notch and never turn.</summary>
public interface IDeviceScreen
{
    ScreenOrientation Orientation { get; }

    /// <summary>In pixels, from the lower left: Top holds the smaller y.</summary>
    SKRect SafeArea { get; }
}

/// <summary>Knows how much of the screen a notch takes, and says when that changes.</summary>
public sealed class SafeAreaHelper(IReadOnlyList<ScreenOrientation> allowedScreenOrientations, IDeviceScreen? device = null)
    : IInitializable, ITickable
{
    private const int FramesBetweenLooks = 30;

    /// <summary>Phones of this kind keep more distance to their notch than it takes.</summary>
    private static readonly float NotchShare = OperatingSystem.IsIOS() ? 0.7f : 1;

    /// <summary>Whoever keeps clear of the notch has to look again.</summary>
    public event Action? OnShouldUpdateSafeArea;

    public ScreenOrientation CurrentOrientation { get; private set; } = ScreenOrientation.LandscapeLeft;

    public void Initialize()
    {
        if (ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.Log("Initialized with " + string.Join(",", allowedScreenOrientations));
        CurrentOrientation = device?.Orientation ?? CurrentOrientation;
    }

    public void Tick()
    {
        if (device is null || World.Current.Time.FrameCount % FramesBetweenLooks != 0) return;
        var orientation = device.Orientation;
        if (orientation != CurrentOrientation)
        {
            LogUtil.Log("Changed orientation: {0} => {1}", args: [CurrentOrientation, orientation]);
            CurrentOrientation = orientation;
            OnShouldUpdateSafeArea?.Invoke();
        }
        if (allowedScreenOrientations.Contains(orientation)) return;
        if (orientation == ScreenOrientation.AutoRotation) LogUtil.Log("Ignoring autoRotation orientation.");
        else LogUtil.LogWarning("Cannot handle orientation: {0}", args: [orientation]);
    }

    /// <summary>In pixels, on the side where it lies at present.</summary>
    public float GetNotchSize()
    {
        if (device is null) return 0;
        var screen = World.Current.Display.Size;
        var safe = device.SafeArea;
        return NotchShare * CurrentOrientation switch
        {
            ScreenOrientation.Portrait => screen.Height - safe.Bottom,
            ScreenOrientation.PortraitUpsideDown => safe.Top,
            ScreenOrientation.LandscapeLeft => safe.Left,
            ScreenOrientation.LandscapeRight => screen.Width - safe.Right,
            _ => 0,
        };
    }

    /// <summary>The part of an area that is clear of the notch.</summary>
    public SKRect CalculateBoundsRect(SKRect area)
    {
        float notch = GetNotchSize();
        return CurrentOrientation switch
        {
            ScreenOrientation.Portrait => area with { Top = area.Top + notch },
            ScreenOrientation.PortraitUpsideDown => area with { Bottom = area.Bottom - notch },
            ScreenOrientation.LandscapeLeft => area with { Left = area.Left + notch },
            _ => area with { Right = area.Right - notch },
        };
    }

    /// <summary>The same, with as much room on the other side.</summary>
    public SKRect CalculateBoundsRectBothSides(SKRect area)
    {
        float notch = GetNotchSize();
        bool isLandscape = CurrentOrientation is ScreenOrientation.LandscapeLeft or ScreenOrientation.LandscapeRight;
        return isLandscape
            ? area with { Left = area.Left + notch, Right = area.Right - notch }
            : area with { Top = area.Top + notch, Bottom = area.Bottom - notch };
    }
}
