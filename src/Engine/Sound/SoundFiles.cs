using NVorbis;
using SDL;

namespace Engine;

/// <summary>Reads sound files. What can't be read is told in the log and stays silent.</summary>
internal static class SoundFiles
{
    public static AudioClip Read(string file) =>
        Path.GetExtension(file).Equals(".wav", StringComparison.OrdinalIgnoreCase) ? ReadWave(file) : ReadVorbis(file);

    private static unsafe AudioClip ReadWave(string file)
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
            int perChannel = count / sizeof(short) / Math.Max(1, spec.channels);
            var clip = new AudioClip(Path.GetFileNameWithoutExtension(file), perChannel, spec.channels, spec.freq);
            new ReadOnlySpan<short>(samples, clip.Data.Length).CopyTo(clip.Data);
            return clip;
        }
        finally
        {
            SDL3.SDL_free(samples);
            SDL3.SDL_free(raw);
        }
    }

    private static AudioClip ReadVorbis(string file)
    {
        var reader = new VorbisReader(file);
        try
        {
            return new AudioClip(Path.GetFileNameWithoutExtension(file), (int)reader.TotalSamples, reader.Channels, reader.SampleRate,
                clip => Decode(reader, clip, file));
        }
        catch
        {
            reader.Dispose();
            throw;
        }
    }

    /// <summary>Runs beside the game: a track of minutes takes longer to read than a frame may last.</summary>
    private static void Decode(VorbisReader reader, AudioClip clip, string file)
    {
        using (reader)
        {
            string fault = "samples are missing";
            int done = 0;
            try
            {
                var part = new float[clip.Frequency / 4 * clip.Channels];
                while (done < clip.Count && reader.ReadSamples(part) is > 0 and var count)
                {
                    clip.Write(part.AsSpan(0, count), done);
                    done = Math.Min(clip.Count, done + (count / clip.Channels));
                    clip.Ready = done;
                }
            }
            catch (Exception exception)
            {
                fault = exception.Message;
            }
            // Some writers count a few samples too many.
            if (clip.Count - done > clip.Frequency / 50)
            {
                float missing = (float)(clip.Count - done) / clip.Frequency;
                EngineLog.Error($"The sound \"{file}\" is damaged; its last {missing:0.0} s are silent: {fault}");
            }
            clip.Ready = clip.Count;
        }
    }
}
