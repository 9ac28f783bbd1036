using Concentus;
using Concentus.Enums;

namespace Game;

public readonly record struct AudioFormat(int SamplingRate, int SamplesPerFrame, int Channels);

/// <summary>Each frame leans on those before it, so a codec serves one clip, in order.</summary>
public sealed class OpusAudioCodec(AudioFormat format, int bitrate, int complexity)
{
    // Peers' clips are decoded here: by managed code, whatever libraries the machine has.
    static OpusAudioCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    private IOpusEncoder Encoder => field ??= CreateEncoder();

    private IOpusDecoder Decoder => field ??= OpusCodecFactory.CreateDecoder(format.SamplingRate, format.Channels);

    /// <returns>The length of the packet, which fits the room that it was given.</returns>
    public int Encode(ReadOnlySpan<short> frame, Span<byte> packet) => Encoder.Encode(frame, format.SamplesPerFrame, packet, packet.Length);

    /// <param name="packet">For an empty one, the sound before it goes on and dies away.</param>
    public void Decode(ReadOnlySpan<byte> packet, Span<short> frame) => Decoder.Decode(packet, frame, format.SamplesPerFrame);

    private IOpusEncoder CreateEncoder()
    {
        var encoder = OpusCodecFactory.CreateEncoder(format.SamplingRate, format.Channels, OpusApplication.OPUS_APPLICATION_VOIP);
        (encoder.Bitrate, encoder.Complexity, encoder.UseVBR) = (bitrate, complexity, true);
        (encoder.SignalType, encoder.ForceMode) = (OpusSignal.OPUS_SIGNAL_VOICE, OpusMode.MODE_SILK_ONLY);
        return encoder;
    }
}
