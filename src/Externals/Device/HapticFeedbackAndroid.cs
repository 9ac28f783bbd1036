namespace Externals;

/// <summary>The device's motor. A computer has none, so nothing is felt.</summary>
public static class HapticFeedbackAndroid
{
    /// <param name="milliseconds">How long.</param>
    /// <param name="amplitude">How strong, from 1 to 255.</param>
    public static void Vibrate(int milliseconds, int amplitude) { }
}
