using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Lets a camera fill as much of the window as another one does, but for the notch.</summary>
public sealed class CameraSafeAreaAdjuster : SafeAreaAdjuster
{
    public Camera? ReferenceCamera { get; set; }

    public bool ReferenceCameraAlreadyUsesNotch { get; set; }

    /// <summary>For cameras made at run time, which nobody injects into.</summary>
    public void Set(SafeAreaHelper safeAreaHelper, Camera referenceCamera, bool referenceCameraAlreadyUsesNotch)
    {
        ReferenceCamera = referenceCamera;
        ReferenceCameraAlreadyUsesNotch = referenceCameraAlreadyUsesNotch;
        Follow(safeAreaHelper);
    }

    protected override void UpdateSafeArea()
    {
        if (GetComponent<Camera>() is not { } camera || !ReferenceCamera.Exists()) return;
        var window = World.Display.Size;
        var (min, max) = ReferenceCamera.Viewport;
        var area = new SKRect(min.X * window.Width, min.Y * window.Height, max.X * window.Width, max.Y * window.Height);
        if (!ReferenceCameraAlreadyUsesNotch) area = SafeAreaHelper.CalculateBoundsRect(area);
        camera.Viewport = (new Vector2(area.Left / window.Width, area.Top / window.Height), new Vector2(area.Right / window.Width, area.Bottom / window.Height));
    }
}
