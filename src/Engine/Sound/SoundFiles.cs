/*
 * Loads a WAV file through SDL, converts it to 16-bit samples with channels and frequency
 * unchanged, and copies them into a new AudioClip named after the file.
 */
using SDL;

namespace Engine;

/// <summary>Reads sound files.</summary>
internal static class SoundFiles
{
    public static unsafe AudioClip Read(string file)
    {
        SDL_AudioSpec spec, wanted;
        byte* raw = null, samples = null;
        uint length;
        int count;
        try
        {
            if (!SDL3.SDL_LoadWAV(file, &spec, &raw, &length)) throw new InvalidDataException(SDL3.SDL_GetError());
            wanted = spec with { format = SDL_AudioFormat.SDL_AUDIO_S16LE };
            if (!SDL3.SDL_ConvertAudioSamples(&spec, raw, (int)length, &wanted, &samples, &count))
                throw new InvalidDataException(SDL3.SDL_GetError());
            // From bytes to samples to samples per channel: 1764 bytes of stereo are 882 samples,
            // 441 for each channel.
            int perChannel = count / sizeof(short) / Math.Max(1, spec.channels);
            var clip = new AudioClip(Path.GetFileNameWithoutExtension(file), perChannel, spec.channels, spec.freq);
            new ReadOnlySpan<short>(samples, clip.Data.Length).CopyTo(clip.Data);
            return clip;
        }
        finally
        {
            // SDL_free ignores null, so this holds wherever the try block was left.
            SDL3.SDL_free(samples);
            SDL3.SDL_free(raw);
        }
    }
}
