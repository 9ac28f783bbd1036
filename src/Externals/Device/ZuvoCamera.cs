using Engine;
using SkiaSharp;
using Zuvo.Localization;

namespace Externals;

/// <summary>
/// Asks the player for a picture. On a computer it comes from a file, whether it shall be taken or picked. Files can hold
/// anything, so what is no picture, or a monstrous one, ends in the log.
/// </summary>
public static class ZuvoCamera
{
    private const int MostBytes = 64 << 20;

    /// <summary>In pixels. Cameras see far more than any screen shows, and all of it would stay in memory.</summary>
    private const int LongestSide = 2048;

    private static readonly string[] Endings = [".png", ".jpg", ".jpeg", ".webp"];

    /// <param name="picture">Null when the player chose none.</param>
    public delegate void SuccessCallback(Picture? picture);

    public enum PreferredCamera { Default = -1, Rear = 0, Front = 1 }

    /// <summary>
    /// Hands over the path of a file with one of the endings, null when the player wants none, or an empty one when the system has no
    /// dialog to ask him; tests may replace it.
    /// </summary>
    public static Action<string[], Action<string?>> FileChooser { get; set; } = ChooseFile;

    /// <param name="onDone">Called in a later frame; never for a file that can't be read.</param>
    /// <param name="preferredCamera">For devices that have one.</param>
    public static void TakePictureWithCamera(SuccessCallback onDone, PreferredCamera preferredCamera = PreferredCamera.Default)
    {
        if (MonkeyTester.MonkeyTesterActive) LogUtil.Log("Not taking a picture becuase MonkeyTester is active.");
        else Choose(onDone);
    }

    /// <param name="onDone">Called in a later frame.</param>
    /// <param name="onFailed">Called in its place, with a sentence for the player, when there is no dialog or the file holds no picture.</param>
    public static void PickFromGallery(SuccessCallback onDone, Action<string>? onFailed = null)
    {
        if (MonkeyTester.MonkeyTesterActive) LogUtil.Log("Not picking a picture becuase MonkeyTester is active.");
        else Choose(onDone, onFailed);
    }

    /// <summary>Takes as long as it takes: for other threads. Null, with the reason in the log, when the file holds no picture.</summary>
    public static Picture? LoadImage(string? imagePath)
    {
        if (string.IsNullOrEmpty(imagePath)) return null;
        try
        {
            return PictureComposer.Reduce(PictureComposer.Read(Read(imagePath)), LongestSide);
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception, "Exception occured while loading image at: " + imagePath);
            return null;
        }
    }

    /// <summary>A new picture, as seen in a mirror.</summary>
    public static Picture FlipTextureHorizontally(Picture picture) => PictureComposer.Compose(picture.Size, picture.PixelsPerUnit, canvas =>
    {
        canvas.Scale(-1, 1, picture.Size.X / 2, 0);
        canvas.DrawImage(picture.Image, SKRect.Create(picture.Size.X, picture.Size.Y), new SKSamplingOptions(SKFilterMode.Nearest));
    });

    private static void Choose(SuccessCallback onDone, Action<string>? onFailed = null) => FileChooser(Endings, path =>
    {
        if (path is "") onFailed?.Invoke(LocText.NO_FILE_DIALOG);
        else if (string.IsNullOrWhiteSpace(path)) onDone(null);
        else Task.Run(() => Load(path, onDone, onFailed));
    });

    private static void Load(string path, SuccessCallback onDone, Action<string>? onFailed)
    {
        if (LoadImage(path) is { } picture)
            MainThreadDeferer.CallOnEngineThread(nameof(ZuvoCamera), () => onDone(picture), allowInstantExecution: false);
        else if (onFailed is not null)
            MainThreadDeferer.CallOnEngineThread(nameof(ZuvoCamera), () => onFailed(LocText.PHOTO_NOT_READABLE), allowInstantExecution: false);
    }

    private static void ChooseFile(string[] endings, Action<string?> chosen)
    {
        if (World.Current.Display.Window is { } window) window.ChooseFile(LocText.UPLOAD_PHOTO_DIALOG_OPEN_GALLERY, LocText.PROFILE_PICTURE_BUTTON, endings, chosen);
        else chosen(null);
    }

    private static byte[] Read(string path)
    {
        using var file = File.OpenRead(path);
        if (file.Length > MostBytes) throw new InvalidDataException($"a file of {file.Length} bytes is too large");
        var content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }
}
