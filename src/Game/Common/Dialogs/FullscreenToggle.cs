using Engine;

namespace Game;

/// <summary>Lets the game fill the screen. It follows when that is changed elsewhere, and is gone where there is no window.</summary>
public sealed class FullscreenToggle : Component
{
    public required Toggle Toggle { get; init; }

    protected override void OnCreated()
    {
        if (World.Display.Window is not { } window)
        {
            SceneObject.Active = false;
            return;
        }
        Toggle.ValueChanged += isOn => window.IsFullScreen = isOn;
    }

    protected override void OnUpdated()
    {
        if (World.Display.Window is { } window && window.IsFullScreen != Toggle.IsOn) Toggle.SetQuietly(window.IsFullScreen);
    }
}
