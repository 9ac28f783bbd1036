using Engine;

namespace Externals;

public static class ToggleExtensions
{
    /// <summary>Shows a state without telling any listener.</summary>
    public static void SetIsOn(this Toggle toggle, bool isOn) => toggle.SetQuietly(isOn);
}
