using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

public sealed class MaterialTests : IDisposable
{
    private readonly string formerFolder = DataFolder.Path;
    private readonly string folder = Directory.CreateTempSubdirectory("materials").FullName;
    private int grown;

    public MaterialTests() => DataFolder.Path = folder;

    [Fact]
    public async Task A_material_grows_once_and_is_read_from_its_file_from_then_on()
    {
        Assert.Equal(SKColors.Lime, await Show(version: 1));
        int once = grown;
        Assert.Equal(SKColors.Lime, await Show(version: 1));
        Assert.Equal(once, grown);

        await Show(version: 2);
        Assert.Equal(2 * once, grown);
        Assert.Single(Directory.GetFiles(folder, "*.material", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(60)]
    public async Task A_damaged_file_is_made_anew(int length)
    {
        await Show(version: 1);
        int once = grown;
        string file = Directory.GetFiles(folder, "*.material", SearchOption.AllDirectories).Single();
        byte[] content = File.ReadAllBytes(file);
        File.WriteAllBytes(file, content[..length]);
        Assert.Equal(SKColors.Lime, await Show(version: 1));
        Assert.Equal(2 * once, grown);

        content[^20] ^= 0xFF;
        File.WriteAllBytes(file, content);
        Assert.Equal(SKColors.Lime, await Show(version: 1));
        Assert.Equal(3 * once, grown);
        Assert.Equal(SKColors.Lime, await Show(version: 1));
        Assert.Equal(3 * once, grown);
    }

    [Fact]
    public async Task Nobody_waits_for_it()
    {
        using var hold = new ManualResetEventSlim();
        var material = new Material("slow", 1, 4, 4, SKColors.Red, (_, _) =>
        {
            hold.Wait(TimeSpan.FromMinutes(1));
            return Vector3.UnitY;
        });
        Assert.Equal(SKColors.Red, Look(material));
        Assert.False(material.IsReady);
        hold.Set();
        await material.Prepare();
        Assert.Equal(SKColors.Lime, Look(material));
    }

    public void Dispose()
    {
        DataFolder.Path = formerFolder;
        Directory.Delete(folder, recursive: true);
    }

    private async Task<SKColor> Show(int version)
    {
        var material = new Material("test", version, 8, 8, SKColors.Red, (_, _) =>
        {
            Interlocked.Increment(ref grown);
            return Vector3.UnitY;
        });
        await material.Prepare();
        return Look(material);
    }

    private static SKColor Look(Material material)
    {
        using var surface = SKSurface.Create(new SKImageInfo(4, 4));
        using var area = Shape.Rectangle(SKRect.Create(4, 4));
        using var paint = material.Paint();
        surface.Canvas.Fill(area, paint);
        using var pixels = surface.PeekPixels();
        return pixels.GetPixelColor(2, 2);
    }
}
