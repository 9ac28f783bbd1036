/*
 * Tests making, encoding, reading, resizing and loading pictures, with small two-coloured ones
 * whose pixels are easy to predict. PictureComposer is tested on bytes in memory, Resources on
 * files in a temporary folder. The resource folder and the log output are static, so the
 * constructor redirects them for a test and Dispose puts them back; tests that use them at the
 * same time would disturb each other.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>Pictures in memory and in files.</summary>
public sealed class PictureTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("pictures");
    /// <summary>
    /// This and the next field are read before the constructor's body runs, so they hold the
    /// settings from before the test.
    /// </summary>
    private readonly string formerFolder = Resources.Folder;
    private readonly Action<LogLine> formerOutput = EngineLog.Output;
    private readonly List<LogLine> log = [];

    public PictureTests()
    {
        Resources.Folder = folder.FullName;
        EngineLog.Output = log.Add;
    }

    public void Dispose()
    {
        Resources.Forget();
        Resources.Folder = formerFolder;
        EngineLog.Output = formerOutput;
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Pictures_survive_their_files()
    {
        var halves = Halves(40, 20);
        Assert.Equal([SKColors.Red, SKColors.Blue], Ends(PictureComposer.Read(PictureComposer.ToPng(halves))));

        byte[] good = PictureComposer.ToJpeg(halves, 95), small = PictureComposer.ToJpeg(halves, 10);
        Assert.True(small.Length < good.Length);
        // JPEG loses detail, so the colours need only be near: the differences of the three
        // channels must add up to less than 20.
        Assert.All(Ends(PictureComposer.Read(good)).Zip([SKColors.Red, SKColors.Blue]), pair => Assert.True(Distance(pair.First, pair.Second) < 20));

        var glass = PictureComposer.Compose(new Vector2(8, 8), 1, canvas => canvas.Clear(SKColors.Transparent));
        Assert.Equal(0, Ends(PictureComposer.Read(PictureComposer.ToPng(glass)))[0].Alpha);
        // JPEG has no alpha, so what was transparent must come out as nearly white.
        Assert.True(Distance(SKColors.White, Ends(PictureComposer.Read(PictureComposer.ToJpeg(glass)))[0]) < 6);
    }

    [Fact]
    public void Resizing_keeps_hard_edges_or_smooths_them()
    {
        var halves = Halves(4, 4);
        var hard = PictureComposer.Resize(halves, 40, 40, smooth: false);
        var soft = PictureComposer.Resize(halves, 40, 40);
        Assert.Equal((40, 40), (hard.Image.Width, hard.Image.Height));
        // Ten times as wide, the edge moves from x = 2 to x = 20: unsmoothed, 19 is still red and
        // 20 already blue, while smoothing mixes the two there.
        Assert.Equal([SKColors.Red, SKColors.Blue], [ColorAt(hard, 19, 5), ColorAt(hard, 20, 5)]);
        Assert.InRange(ColorAt(soft, 20, 5).Red, 60, 200);
    }

    [Fact]
    public void A_missing_or_damaged_picture_is_told_by_its_path()
    {
        byte[] whole = PictureComposer.ToPng(Halves(400, 400));
        File.WriteAllBytes(Path.Combine(folder.FullName, "half.png"), whole[..(whole.Length / 2)]);
        Write("text.png", "This is no picture.");
        Write("empty.jpg", "");
        foreach (string path in (string[])["half", "text", "empty", "missing"])
        {
            log.Clear();
            // Loading gives null and one log line with the path as it was asked for, without an
            // extension, whereas Read throws. The log is cleared in each round so that an earlier
            // path cannot satisfy the check.
            Assert.Null(Resources.Load<Picture>(path));
            Assert.Contains(log, line => line.Level == LogLevel.Error && line.Text.Contains($"\"{path}\""));
        }
        Assert.Throws<InvalidDataException>(() => PictureComposer.Read([1, 2, 3]));
    }

    [Fact]
    public void No_path_leads_out_of_the_programs_folder()
    {
        var own = folder.CreateSubdirectory("own");
        Resources.Folder = own.FullName;
        foreach (string file in (string[])["private.png", "own/face.png"])
            File.WriteAllBytes(Path.Combine(folder.FullName, file), PictureComposer.ToPng(Halves(4, 4)));
        // Shows that the folder itself works, so the nulls below come from the form of the path.
        // Even "./face" is refused, though it would name this same file.
        Assert.NotNull(Resources.Load<Picture>("face"));
        string elsewhere = Path.Combine(folder.FullName, "private");
        foreach (string path in (string[])[elsewhere, "../private", "./../private", @"..\private", "./face", @"\\example.org\share\private", @"C:\private"])
            Assert.Null(Resources.Load<Picture>(path));
    }

    [Fact]
    public void A_picture_that_would_fill_the_memory_is_refused()
    {
        // A small valid PNG is made to claim a huge size. The sizes are big-endian, so 80 in the
        // second lowest byte makes 80 * 256 + 8 = 20488 each way, about 420 million pixels.
        byte[] bomb = PictureComposer.ToPng(Halves(8, 8));
        // The header's width and height; its checksum is made to fit.
        (bomb[18], bomb[22]) = (80, 80);
        // The checksum covers the chunk's type and its 13 data bytes, 12 to 28, and is stored
        // behind them with the highest byte first. With a wrong one the picture could be refused
        // as damaged instead of too large.
        uint sum = Crc32(bomb.AsSpan(12, 17));
        for (int i = 0; i < 4; i++) bomb[29 + i] = (byte)(sum >> (24 - (8 * i)));
        var refusal = Assert.Throws<InvalidDataException>(() => PictureComposer.Read(bomb));
        Assert.Contains("too large", refusal.Message);
    }

    [Fact]
    public void A_photo_that_was_taken_on_its_side_stands_upright()
    {
        byte[] turn = [0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0];
        // The literal bytes already begin with a JPEG start marker, so the encoded picture's own
        // two bytes are cut off by [2..].
        byte[] photo = [0xFF, 0xD8, 0xFF, 0xE1, 0, 34, .. "Exif\0\0MM\0*"u8, 0, 0, 0, 8, .. turn, .. PictureComposer.ToJpeg(Halves(40, 20))[2..]];
        Assert.Equal(new(20, 40), PictureComposer.Read(photo).Size);
    }

    private void Write(string name, string content) => File.WriteAllText(Path.Combine(folder.FullName, name), content);

    /// <summary>Red at the left, blue at the right.</summary>
    private static Picture Halves(int width, int height) => PictureComposer.Compose(new Vector2(width, height), 1, canvas =>
    {
        canvas.Clear(SKColors.Red);
        // The rectangle is as wide as the whole picture and runs over the right edge, where it is
        // cut off: at a width of 40 it covers 20 to 39.
        canvas.DrawRect(width / 2, 0, width, height, new SKPaint { Color = SKColors.Blue });
    });

    /// <summary>
    /// Samples one pixel inside the left and right edges, so the picture must be at least two
    /// pixels high.
    /// </summary>
    private static SKColor[] Ends(Picture picture) => [ColorAt(picture, 1, 1), ColorAt(picture, picture.Image.Width - 2, 1)];

    private static SKColor ColorAt(Picture picture, int x, int y)
    {
        using var pixels = SKBitmap.FromImage(picture.Image);
        return pixels.GetPixel(x, y);
    }

    private static int Distance(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);

    private static uint Crc32(ReadOnlySpan<byte> data)
    {
        uint sum = uint.MaxValue;
        foreach (byte one in data)
        {
            sum ^= one;
            // The mask 0 - (sum & 1) wraps to all ones if the lowest bit is set and is zero
            // otherwise, so the polynomial is applied only for set bits. This needs unchecked
            // arithmetic.
            for (int bit = 0; bit < 8; bit++) sum = (sum >> 1) ^ (0xEDB88320 & (0 - (sum & 1)));
        }
        return ~sum;
    }
}
