using SkiaSharp;

namespace Tests.Stage;

/// <summary>A motion as a row of pictures, to be judged by eye: twelve moments on one sheet.</summary>
public static class ContactSheet
{
    private const int Columns = 4, Rows = 3;

    /// <param name="stage">Runs on meanwhile.</param>
    /// <param name="name">Of the picture.</param>
    /// <param name="seconds">From one moment to the next.</param>
    /// <param name="part">What of the screen is shown, in pixels; all of it when absent.</param>
    public static void Save(Stage stage, string name, double seconds, SKRectI? part = null)
    {
        SKSurface? sheet = null;
        for (int i = 0; i < Columns * Rows; i++)
        {
            using var moment = stage.Capture();
            if (Stage.IsLookedAt) Put(moment, i);
            stage.Run(seconds);
        }
        if (sheet is null) return;
        string path = Path.Combine(Stage.PictureFolder, name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var picture = sheet.Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        data.SaveTo(file);
        sheet.Dispose();

        void Put(SKBitmap moment, int i)
        {
            var seen = part ?? new SKRectI(0, 0, moment.Width, moment.Height);
            sheet ??= SKSurface.Create(new SKImageInfo(Columns * seen.Width, Rows * seen.Height));
            var place = SKRect.Create(i % Columns * seen.Width, i / Columns * seen.Height, seen.Width, seen.Height);
            sheet.Canvas.DrawBitmap(moment, seen, place, SKSamplingOptions.Default);
        }
    }
}
