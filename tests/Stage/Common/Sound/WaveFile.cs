/*
 * Writes samples as a WAV file of 16 bits, the header field by field and then the data, all in the
 * little-endian order that BinaryWriter uses and the format wants.
 */
namespace Tests.Stage;

/// <summary>Saves sounds for who wants to hear them.</summary>
internal static class WaveFile
{
    /// <param name="samples">From -1 to 1; the channels in turns.</param>
    public static void Save(string folder, string name, float[] samples, int channels, int frequency)
    {
        Directory.CreateDirectory(folder);
        string path = Path.Combine(folder, $"{name}.wav");
        // A name already taken is never overwritten: after "Horn.wav" comes "Horn 2.wav", then
        // "Horn 3.wav".
        for (int i = 2; File.Exists(path); i++) path = Path.Combine(folder, $"{name} {i}.wav");
        int bytes = samples.Length * sizeof(short);
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write("RIFF"u8);
        // The size of all that follows this field: 36 more bytes of header, then the samples.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(frequency);
        writer.Write(frequency * channels * sizeof(short));
        writer.Write((short)(channels * sizeof(short)));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        // Full scale maps 1 to 32767 and -1 to -32767.
        foreach (float sample in samples) writer.Write((short)MathF.Round(sample * short.MaxValue));
    }
}
