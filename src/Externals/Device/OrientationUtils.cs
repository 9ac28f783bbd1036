namespace Externals;

/// <summary>Keeps a screen that can be turned from turning. A desktop's stays as it stands, so there is only the log to tell.</summary>
public static class OrientationUtils
{
    public static void LockOrientationToCurrentLandscape() => LogUtil.Log("Blocking auto rotation to any orientation.");

    public static void RestoreAutoRotationLandscape() => LogUtil.Log("Restoring auto rotation to Lanscape Left/Right orientation.");
}
