namespace Externals;

/// <summary>What a vibration shall feel like.</summary>
public enum ImpactFeedbackStyle { Heavy = 0, Medium = 1, Light = 2, Rigid = 3, Soft = 4 }

/// <summary>Lets the player feel what happens, unless the settings forbid it.</summary>
public sealed class HapticFeedbackUniversal(SettingsService settings)
{
    public void Vibrate(ImpactFeedbackStyle style)
    {
        var (milliseconds, amplitude) = style switch
        {
            ImpactFeedbackStyle.Heavy => (100, 255),
            ImpactFeedbackStyle.Light => (100, 15),
            ImpactFeedbackStyle.Rigid => (70, 150),
            ImpactFeedbackStyle.Soft => (100, 10),
            _ => (100, 120),
        };
        Vibrate(milliseconds, amplitude);
    }

    /// <summary>Something was picked up or chosen.</summary>
    public void SelectionChanged() => Vibrate(100, 25);

    private void Vibrate(int milliseconds, int amplitude)
    {
        if (settings.HapticFeedbackEnabled) HapticFeedbackAndroid.Vibrate(milliseconds, amplitude);
    }
}
