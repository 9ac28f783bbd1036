using Engine;

namespace Externals;

/// <summary>The button on this object makes a sound of its own.</summary>
public sealed class PlayCustomSoundOnClick : Component
{
    private Button? button;

    public AudioClip? CustomSound { get; set; }

    protected override void OnEnabled()
    {
        button = GetComponent<Button>();
        if (button is not null) button.Clicked += Play;
    }

    protected override void OnDisabled()
    {
        if (button is not null) button.Clicked -= Play;
    }

    private void Play() => SoundManager2D.playOneShotSound(CustomSound);
}
