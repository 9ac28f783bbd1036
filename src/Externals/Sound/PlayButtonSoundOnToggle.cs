using Engine;

namespace Externals;

/// <summary>The toggle on this object makes the click of a button. In a group only the one that is switched on does.</summary>
public sealed class PlayButtonSoundOnToggle : Component
{
    private Toggle? toggle;

    protected override void OnCreated()
    {
        toggle = GetComponent<Toggle>();
        PlayButtonSoundOnClick.Preload();
    }

    protected override void OnEnabled()
    {
        if (toggle is not null) toggle.ValueChanged += Play;
    }

    protected override void OnDisabled()
    {
        if (toggle is not null) toggle.ValueChanged -= Play;
    }

    private void Play(bool isOn)
    {
        if (isOn || toggle!.Group is null) PlayButtonSoundOnClick.PlaySound();
    }
}
