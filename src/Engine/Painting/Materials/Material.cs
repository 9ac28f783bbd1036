using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a material looks like at one place of its picture: red, green and blue from 0 to 1.</summary>
public delegate Vector3 MaterialRecipe(float x, float y);

/// <summary>
/// A natural surface: grown once by a recipe, kept in a file from then on, and laid on shapes as a picture that tiles by
/// mirroring. One of its pixels is one unit. Until it is there, its plain tone takes its place, so nobody waits for it.
/// </summary>
/// <param name="name">Also the name of its file.</param>
/// <param name="version">Raise it with every change of the recipe: files of other versions are ignored.</param>
public sealed class Material(string name, int version, int width, int height, SKColor tone, MaterialRecipe recipe) : IPrepared
{
    // Finer ways of sampling take fifty times as long, for nothing that the eye would find in a natural surface.
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly Lock door = new();
    private volatile SKImage? image;
    private Task? work;

    public string Name => name;

    public int Width => width;

    public int Height => height;

    public bool IsReady => image is not null;

    /// <summary>Fetches or grows the picture on other threads.</summary>
    public Task Prepare()
    {
        lock (door) return work ??= BackgroundWork.Run(() => { image = MaterialFile.Read(name, version, width, height) ?? Grow(); });
    }

    /// <summary>As a paint: turned, moved and enlarged.</summary>
    public SKShader Paint(float degrees = 0, float dx = 0, float dy = 0, float scale = 1)
    {
        var place = SKMatrix.CreateTranslation(dx, dy).PreConcat(SKMatrix.CreateRotationDegrees(degrees));
        return Shader(place.PreConcat(SKMatrix.CreateScale(scale, scale)));
    }

    /// <summary>A plank cut from the material: its grain runs along the longer side, and each seed cuts another piece.</summary>
    public SKShader Plank(SKRect r, float seed, float scale = 0.8f)
    {
        bool isUpright = r.Height > r.Width;
        float length = MathF.Max(r.Width, r.Height) / scale, breadth = MathF.Min(r.Width, r.Height) / scale;
        float along = Part(seed * 0.37f) * MathF.Max(0, width - length), across = Part(seed * 0.61f) * MathF.Max(0, height - breadth);
        var place = SKMatrix.CreateTranslation(isUpright ? r.Right : r.Left, r.Top);
        if (isUpright) place = place.PreConcat(SKMatrix.CreateRotationDegrees(90));
        return Shader(place.PreConcat(SKMatrix.CreateScale(scale, scale)).PreConcat(SKMatrix.CreateTranslation(-along, -across)));
    }

    private static float Part(float value) => value - MathF.Floor(value);

    private SKShader Shader(in SKMatrix place)
    {
        if (image is { } grown) return grown.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Mirror, Smooth, place);
        Prepare();
        return SKShader.CreateColor(tone);
    }

    private SKImage Grow()
    {
        var pixels = new byte[width * height * 4];
        BackgroundWork.Share(height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                var color = (Vector3.Clamp(recipe(x, y), Vector3.Zero, Vector3.One) * 255) + new Vector3(0.5f);
                int at = ((y * width) + x) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)color.X, (byte)color.Y, (byte)color.Z, 255);
            }
        });
        var grown = SKImage.FromPixelCopy(MaterialFile.Format(width, height), pixels);
        MaterialFile.Write(name, version, grown);
        return grown;
    }
}
