/*
 * Checks ZuvoCamera: choosing a picture, loading and shrinking it, refusing bad files and
 * mirroring. The static FileChooser is replaced by one that answers with the field chosen, so a
 * test sets that field and then calls the camera. Pictures are made by PictureComposer and written
 * to the data folder. A chosen file is answered in a later frame, through the MainThreadDeferer
 * set up in the constructor, whereas a cancelled choice is answered at once.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.Tests;

public sealed class CameraTests : LibraryTest
{
    /// <summary>
    /// Put back by Dispose, and also used by the cancelling test as a chooser in its own right.
    /// </summary>
    private readonly Action<string[], Action<string?>> formerChooser = ZuvoCamera.FileChooser;
    private readonly List<Picture?> answers = [];
    private string? chosen;

    public CameraTests()
    {
        MainThreadDeferer.InitializeInstance();
        // Reads chosen when it is called, so a test may set the field after construction.
        ZuvoCamera.FileChooser = (_, answer) => answer(chosen);
    }

    public override void Dispose()
    {
        ZuvoCamera.FileChooser = formerChooser;
        base.Dispose();
    }

    /// <summary>Red on the left, blue on the right.</summary>
    private static Picture Halves(int width, int height) => PictureComposer.Compose(new Vector2(width, height), 1, canvas =>
    {
        canvas.Clear(SKColors.Red);
        // The rectangle is as wide as the whole picture and runs past the right edge, where the
        // canvas cuts it off.
        canvas.DrawRect(width / 2, 0, width, height, new SKPaint { Color = SKColors.Blue });
    });

    private static string Store(string name, byte[] content)
    {
        string path = DataFolder.PathOf(name);
        File.WriteAllBytes(path, content);
        return path;
    }

    [Fact]
    public void The_chosen_file_arrives_as_a_picture_of_sensible_size()
    {
        // The longer side is limited to 2048 and the other follows in proportion: 4096 is halved,
        // so 3000 becomes 1500. At 5000 by 1 the short side would shrink to 0.4 and is held at 1.
        foreach (var (width, height, expected) in new[] { (300, 200, new Vector2(300, 200)), (3000, 4096, new Vector2(1500, 2048)), (5000, 1, new Vector2(2048, 1)) })
        {
            chosen = Store("holiday.jpg", PictureComposer.ToJpeg(Halves(width, height)));
            ZuvoCamera.PickFromGallery(answers.Add);
            // The answer must not arrive within the call, even though the chooser replies at once.
            Assert.Empty(answers);
            FramesUntil(() => answers.Count == 1);
            Assert.Equal(expected, answers[0]!.Size);
            answers.Clear();
        }
        Assert.Empty(Log);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(" ")]
    public void Who_cancels_has_chosen_no_picture(string? path)
    {
        chosen = path;
        ZuvoCamera.TakePictureWithCamera(answers.Add, ZuvoCamera.PreferredCamera.Front);
        ZuvoCamera.FileChooser = formerChooser;
        ZuvoCamera.PickFromGallery(answers.Add);
        // A cancelled choice still calls back, with null, and a blank path counts as cancelled.
        Assert.Equal([null, null], answers);
        Assert.Empty(Log);
    }

    [Fact]
    public void A_file_that_is_no_picture_ends_in_the_log()
    {
        // SetLength gives the file its size without writing content, and the using closes it
        // before LoadImage opens it. Half.png keeps 60 bytes, enough for the PNG signature and
        // header (8 + 25), so it passes as a picture and fails in decoding.
        using (var vast = File.Create(DataFolder.PathOf("vast.png"))) vast.SetLength(100_000_000);
        foreach (var (path, reason) in new[]
        {
            (DataFolder.PathOf("gone.png"), "Could not find file"),
            (DataFolder.PathOf("vast.png"), "a file of 100000000 bytes is too large"),
            (Store("letter.png", "Dear reader"u8.ToArray()), "this is no picture"),
            (Store("half.png", PictureComposer.ToPng(Halves(30, 20))[..60]), "damaged"),
        })
        {
            // Cleared for each file, so that First() belongs to the one just loaded.
            ClearLog();
            Assert.Null(ZuvoCamera.LoadImage(path));
            Assert.Contains($"Exception occured while loading image at: {path} - EXCEPTION: ", Log.First());
            Assert.Contains(reason, Log.First());
        }
    }

    [Fact]
    public void An_automated_player_is_asked_nothing()
    {
        var monkey = Put(new MonkeyTester());
        ZuvoCamera.PickFromGallery(answers.Add);
        ZuvoCamera.TakePictureWithCamera(answers.Add);
        monkey.SceneObject.Destroy();
        // Not even null arrives. Had the chooser been asked, chosen is null and a null would be in
        // the list already.
        Assert.Empty(answers);
        Assert.Equal(2, Log.Count());
    }

    [Fact]
    public void A_mirror_swaps_left_and_right()
    {
        using var pixels = SKBitmap.FromImage(ZuvoCamera.FlipTextureHorizontally(Halves(2, 1)).Image);
        Assert.Equal((SKColors.Blue, SKColors.Red), (pixels.GetPixel(0, 0), pixels.GetPixel(1, 0)));
    }
}
