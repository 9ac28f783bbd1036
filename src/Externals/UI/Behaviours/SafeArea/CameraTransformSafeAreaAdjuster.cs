namespace Externals;

/// <summary>Moves a camera, or what it looks at, aside by the width of the notch.</summary>
public sealed class CameraTransformSafeAreaAdjuster : SafeAreaAdjuster
{
    private float startPosX;

    /// <summary>How far to go for a notch as wide as the whole screen.</summary>
    public float NotchToXShiftRatio { get; set; }

    protected override void OnCreated()
    {
        startPosX = Transform.LocalPosition.X;
        base.OnCreated();
    }

    protected override void UpdateSafeArea()
    {
        float shift = NotchToXShiftRatio * (SafeAreaHelper.GetNotchSize() / World.Display.Size.Width);
        bool isOnTheRight = SafeAreaHelper.CurrentOrientation == ScreenOrientation.LandscapeRight;
        Transform.LocalPosition = Transform.LocalPosition with { X = isOnTheRight ? startPosX - shift : startPosX + shift };
    }
}
