using Engine;

namespace Externals;

/// <summary>The button on this object makes the click that all buttons make.</summary>
public sealed class PlayButtonSoundOnClick : Component
{
    private static AudioUnit? unit;
    private Button? button;

    /// <summary>Loads the sound ahead, so that the first click is not late.</summary>
    public static void Preload() => unit ??= Resources.Load<AudioUnit>("ButtonSound");

    public static void PlaySound()
    {
        Preload();
        unit?.Play();
    }

    /// <summary>For a button whose listeners were all removed, by this component's owner or others: it clicks again, once.</summary>
    public void EnsureSoundAdded()
    {
        RemoveSound();
        button = GetComponent<Button>();
        if (button is not null) button.Clicked += PlaySound;
    }

    protected override void OnCreated() => Preload();

    protected override void OnEnabled() => EnsureSoundAdded();

    protected override void OnDisabled() => RemoveSound();

    private void RemoveSound()
    {
        if (button is not null) button.Clicked -= PlaySound;
    }
}
