/*
 * Checks how picture bytes from outside become pictures: which types and sizes are accepted, how
 * large ones are reduced, and how soon a repeated picture appears. The bytes are made in memory
 * and given either directly to ToTexture2d or, through a local web server, to WebContentLoader and
 * its disk cache. Answers given to a callback come in later frames, so the tests wait with
 * FramesUntil before they look.
 */
using SkiaSharp;

namespace Externals.Tests;

public sealed class OutsidePictureTests : LibraryTest
{
    private readonly TestWebServer server = new();

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    private static byte[] Make(SKEncodedImageFormat format, SKColor color)
    {
        using var picture = SKSurface.Create(new SKImageInfo(30, 20));
        picture.Canvas.Clear(color);
        using var image = picture.Snapshot();
        return image.Encode(format, 90).ToArray();
    }

    /// <summary>A small file that claims to be a large picture.</summary>
    private static byte[] MakeBoast(int width, int height)
    {
        byte[] content = Make(SKEncodedImageFormat.Jpeg, SKColors.Red);
        // FF C0 begins the frame header of a baseline JPEG. Two bytes of marker, two of length and
        // one of precision precede the height at 5 and the width at 7, high byte first: 6001
        // becomes 17 71 in hexadecimal.
        int frame = content.AsSpan().IndexOf((ReadOnlySpan<byte>)[0xFF, 0xC0]);
        (content[frame + 5], content[frame + 6]) = ((byte)(height >> 8), (byte)height);
        (content[frame + 7], content[frame + 8]) = ((byte)(width >> 8), (byte)width);
        return content;
    }

    [Fact]
    public void Only_pictures_of_the_expected_types_and_sizes_are_read()
    {
        foreach (var format in new[] { SKEncodedImageFormat.Png, SKEncodedImageFormat.Jpeg, SKEncodedImageFormat.Webp })
            Assert.Equal(new(30, 20), Make(format, SKColors.Red).ToTexture2d()?.Size);
        // Null means that there is nothing to read and is no error, so nothing is logged, unlike
        // for the empty array below.
        Assert.Null(((byte[]?)null).ToTexture2d());
        Assert.Empty(Log);

        byte[] bitmap = [.. "BM"u8, 58, 0, 0, 0, 0, 0, 0, 0, 54, 0, 0, 0, 40, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 24, 0, .. new byte[28]];
        // The library itself can open this bitmap, so the refusal that follows is due to its type
        // and not to damage.
        using (var codec = SKCodec.Create(SKData.CreateCopy(bitmap))) Assert.NotNull(codec);
        Assert.Null(bitmap.ToTexture2d());
        Assert.Null(MakeBoast(6001, 4000).ToTexture2d());
        // The first 60 bytes keep the header with type and size but not all of the pixels, so the
        // fault shows only while decoding.
        Assert.Null(Make(SKEncodedImageFormat.Png, SKColors.Red)[..60].ToTexture2d());
        Assert.Null(Array.Empty<byte>().ToTexture2d());
        // Exactly four lines, in the order of the four refused inputs above.
        Assert.Collection(Log,
            line => Assert.EndsWith("neither PNG nor JPEG nor WebP", line),
            line => Assert.EndsWith("6001 by 4000 pixels is too large", line),
            line => Assert.EndsWith("damaged", line),
            line => Assert.EndsWith("this is no picture, or a damaged one", line));
    }

    [Fact]
    public void Pictures_that_nobody_shows_any_more_do_not_pile_up()
    {
        const int count = 250;
        // Weak references don't keep the pictures alive, so they show which ones something else
        // still holds.
        List<WeakReference> megabytes = [];
        for (uint i = 0; i < count; i++)
        {
            using var pixels = new SKBitmap(512, 512);
            // Each picture gets its own colour, so none can be answered with an equal one decoded
            // earlier. Decoded at four bytes a pixel, 512 × 512 makes one megabyte.
            pixels.Erase(new SKColor(0xFF000000 | i));
            pixels.Encode(SKEncodedImageFormat.Png, 90).ToArray().ToTexture2d(picture => megabytes.Add(new WeakReference(picture)));
            FramesUntil(() => megabytes.Count > i);
        }
        // The test forces no collection and can't know when one comes, so it waits up to a minute
        // for fewer than 150 of the 250 to be left.
        Assert.True(SpinWait.SpinUntil(() => megabytes.Count(static one => one.IsAlive) < 150, TimeSpan.FromMinutes(1)));
    }

    [Fact]
    public void What_is_far_larger_than_a_screen_is_shown_smaller_and_a_face_in_a_list_smaller_still()
    {
        Picture? shown = null;
        Photo(4096, 3000).ToTexture2d(picture => shown = picture);
        FramesUntil(() => shown != null);
        // Both sides are halved, which keeps the proportions: 4096 by 3000 becomes 2048 by 1500.
        Assert.Equal(new(2048, 1500), shown!.Size);

        var faces = new List<Picture?>();
        (server.Pages["/large"], server.Pages["/monstrous"]) = (Photo(1024, 1000), Photo(4000, 3000));
        var loader = Put(new WebContentLoader());
        // The loader reduces further, 1024 by 1000 to 512 by 500, and answers null for 4000 by
        // 3000. The second request waits for the first answer, so the order in the list is
        // certain.
        loader.LoadPicture(server.Address + "/large", faces.Add);
        FramesUntil(() => faces.Count == 1);
        loader.LoadPicture(server.Address + "/monstrous", faces.Add);
        FramesUntil(() => faces.Count == 2);
        Assert.Equal([new(512, 500), null], faces.Select(static face => face?.Size));

        static byte[] Photo(int width, int height) =>
            PictureComposer.ToJpeg(PictureComposer.Compose(new(width, height), 1, static canvas => canvas.Clear(SKColors.Red)));
    }

    /// <summary>
    /// Runs once through the disk cache and once through the loader alone; both must behave alike.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_picture_that_was_shown_lately_is_there_with_the_next_frame(bool isOnDisk)
    {
        server.Pages["/face"] = Make(SKEncodedImageFormat.Png, isOnDisk ? SKColors.Red : SKColors.Blue);
        var loader = Put(new WebContentLoader());
        var disk = new WebContentLoaderDisk(
            loader, new() { RelativeTargetPath = "Pictures", Capacity = 3, MaxSingleFileByteSizeSavableOnDisk = 1000 });
        var shown = new List<Picture?>();
        Show("/face");
        Assert.Empty(shown);
        FramesUntil(() => shown.Count == 1);
        // Even a picture already known isn't handed over within the call. It comes one frame
        // later, as the same object and not decoded again.
        Show("/face");
        Assert.Single(shown);
        Frames(1);
        Assert.Equal(2, shown.Count);
        Assert.NotNull(shown[0]);
        Assert.Same(shown[0], shown[1]);
        // A page that isn't there must still be answered, with null, or the caller would wait
        // forever.
        Show("/none");
        FramesUntil(() => shown.Count == 3);
        Assert.Null(shown[2]);

        void Show(string path)
        {
            if (isOnDisk) disk.LoadPicture(server.Address + path, shown.Add);
            else loader.LoadPicture(server.Address + path, shown.Add);
        }
    }
}
