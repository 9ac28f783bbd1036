namespace Game;

/// <summary>
/// A voice clip is a row of slots without a header, each with one packet and zeros behind it. The codec believes the samples to be
/// three times slower than they are; all peers do the same, so it must stay.
/// </summary>
public static class AudioEncodingUtils
{
    public const int FREQUENCY = 24_000, CHANNELS = 1, SAMPLES_PER_FRAME = 20, BYTES_IN_ENCODED_FRAME = 20;
    public const int BITRATE = 48_000, SAMPLING_RATE = 8_000;

    public static OpusAudioCodec CreateOpusCodec() => new(new(SAMPLING_RATE, SAMPLES_PER_FRAME, CHANNELS), BITRATE, complexity: 0);

    public static float EstimateTimeSeconds(byte[] clip) => clip.Length / BYTES_IN_ENCODED_FRAME * SAMPLES_PER_FRAME / (float)FREQUENCY;

    /// <summary>For other threads. What doesn't fill a frame is left out.</summary>
    public static byte[] EncodeSamples(ReadOnlySpan<float> samples)
    {
        var codec = CreateOpusCodec();
        int frames = samples.Length / SAMPLES_PER_FRAME;
        var clip = new byte[frames * BYTES_IN_ENCODED_FRAME];
        Span<short> frame = stackalloc short[SAMPLES_PER_FRAME];
        for (int i = 0; i < frames; i++)
        {
            for (int k = 0; k < frame.Length; k++) frame[k] = (short)(Math.Clamp(samples[(i * frame.Length) + k], -1, 1) * short.MaxValue);
            var slot = clip.AsSpan(i * BYTES_IN_ENCODED_FRAME, BYTES_IN_ENCODED_FRAME);
            slot[codec.Encode(frame, slot)..].Clear();
        }
        return clip;
    }

    /// <summary>For other threads. The last slot is not decoded. Throws for what is no clip.</summary>
    public static float[] DecodeOpusInlinedFramesToSamples(ReadOnlySpan<byte> clip)
    {
        var codec = CreateOpusCodec();
        int frames = Math.Max(0, (clip.Length / BYTES_IN_ENCODED_FRAME) - 1);
        var samples = new short[frames * SAMPLES_PER_FRAME];
        for (int i = 0; i < frames; i++)
        {
            codec.Decode(
                clip.Slice(i * BYTES_IN_ENCODED_FRAME, BYTES_IN_ENCODED_FRAME).TrimEnd((byte)0),
                samples.AsSpan(i * SAMPLES_PER_FRAME, SAMPLES_PER_FRAME));
        }
        return Array.ConvertAll(samples, static sample => sample / (float)short.MaxValue);
    }
}
