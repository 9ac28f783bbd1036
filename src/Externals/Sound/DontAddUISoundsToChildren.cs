using Engine;

namespace Externals;

/// <summary>The kit's buttons and switches below this object make no sound by themselves.</summary>
public sealed class DontAddUISoundsToChildren : Component;

public static class WidgetSounds
{
    /// <summary>Lets a widget of the kit click when the player uses it.</summary>
    public static void AddClickSound(this Button widget)
    {
        if (widget.SceneObject.GetComponentInParent<DontAddUISoundsToChildren>() is not null) return;
        if (widget is Toggle) widget.SceneObject.GetOrAddComponent<PlayButtonSoundOnToggle>();
        else widget.SceneObject.GetOrAddComponent<PlayButtonSoundOnClick>();
    }
}
