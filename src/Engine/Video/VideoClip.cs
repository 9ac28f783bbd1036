using System.Text.Json;
using SkiaSharp;

namespace Engine;

/// <summary>The pictures of a video, as code. Register one under <see cref="Folder"/> and its name.</summary>
/// <param name="Paint">Paints the moment, in seconds from the beginning, in the units of its clip.</param>
public sealed record Film(Action<SKCanvas, float> Paint)
{
    public const string Folder = "Films/";
}

/// <summary>A video's file. It holds no pictures, only the name of the <see cref="Film"/> that paints them.</summary>
public sealed record VideoClip(int Width, int Height, float Rate, int Frames, string Painting)
{
    public const int MostBytes = 10_000;

    /// <summary>Null for anything but a sound file.</summary>
    public static VideoClip? Read(byte[] content)
    {
        try
        {
            var clip = JsonSerializer.Deserialize<VideoClip>(content, JsonSerializerOptions.Web);
            return clip is { Width: > 0, Height: > 0, Rate: >= 1 and <= 240, Frames: > 0, Painting.Length: > 0 }
                && clip.Painting.All(char.IsAsciiLetterOrDigit) ? clip : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
