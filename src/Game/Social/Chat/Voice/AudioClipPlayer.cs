using Engine;
using Externals;

namespace Game;

public interface IAudioClipDecoder
{
    /// <param name="onDataDecoded">Always called, in a later frame; with null for a clip that is broken or holds no sound.</param>
    void Decode(byte[] clip, Action<AudioClip?> onDataDecoded);
}

public sealed class AudioClipPlayer : IAudioClipDecoder
{
    public void Decode(byte[] clip, Action<AudioClip?> onDataDecoded) => Worker.Do(
        "AudioClipPlayer.Decode",
        () => new AudioClip(
            "AudioMicrophoneHelper", AudioEncodingUtils.DecodeOpusInlinedFramesToSamples(clip), AudioEncodingUtils.CHANNELS,
            AudioEncodingUtils.FREQUENCY),
        onDataDecoded);
}
