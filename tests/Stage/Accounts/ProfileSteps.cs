using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What a player does in and around his profile.</summary>
public static class ProfileSteps
{
    public static void Rename(this Stage stage, string name)
    {
        stage.Tap("ChangeName");
        stage.Type(name);
        stage.Tap(LocText.ACCEPT_BUTTON);
    }

    /// <summary>In the open upload dialog. The file is read on another thread.</summary>
    public static void ChoosePhoto(this Stage stage, byte[] content, string awaited = "Cropper")
    {
        string path = DataFolder.PathOf("chosen.png");
        File.WriteAllBytes(path, content);
        var former = ZuvoCamera.FileChooser;
        ZuvoCamera.FileChooser = (_, answer) => answer(path);
        stage.Tap(LocText.UPLOAD_PHOTO_DIALOG_OPEN_GALLERY);
        ZuvoCamera.FileChooser = former;
        stage.Await(() => stage.See(awaited) is not null);
        stage.Settle();
    }

    /// <summary>Red above, blue below.</summary>
    public static byte[] Halves(int width, int height) => PictureComposer.ToPng(PictureComposer.Compose(new(width, height), 1, canvas =>
    {
        canvas.Clear(SKColors.Blue);
        canvas.ClipRect(SKRect.Create(width, height / 2));
        canvas.DrawColor(SKColors.Red);
    }));
}
