/*
 * Starts a horn sound on pointer down and fades it out on pointer up, while the picture jumps to a
 * larger scale and eases back.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Sounds for as long as it is held.</summary>
public sealed class HornButton : Component, IPointerDown, IPointerUp
{
    private const float PressedHornScale = 1.18f, FadeSeconds = 0.2f;

    [Inject] private readonly GameAudioMixerGroupsData groupsData = null!;

    public required AudioSource AudioSource { get; init; }

    public required Transform HornTransform { get; init; }

    public void OnPointerDown(PointerEvent e)
    {
        // A press may come during the last release's fade. Both tweens must end first, or they
        // would go on lowering the new sound and shrinking the picture.
        Tweens.Kill(HornTransform);
        Tweens.Kill(AudioSource);
        (HornTransform.LocalScale, AudioSource.Group, AudioSource.Volume) = (new(PressedHornScale), groupsData.GroupGame, 1);
        AudioSource.Play();
    }

    public void OnPointerUp(PointerEvent e)
    {
        AudioSource.VolumeTo(0, FadeSeconds).Ease(Ease.OutSine).OnComplete(AudioSource.Stop);
        HornTransform.ScaleTo(1, FadeSeconds).Ease(Ease.OutSine);
    }
}
