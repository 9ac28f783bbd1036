using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage;

/// <summary>Paints the pictures that the server hands out with its offers. To renew them, copy these to assets/server/offers.</summary>
public sealed class OfferPictureGalleryTests
{
    private static readonly SKSize Size = new(720, 300);

    [Fact]
    public async Task The_pictures_of_the_offers_can_be_painted()
    {
        await Materials.Prepare();
        await SeaView.Picture.Prepare();
        Save("cargo", static canvas =>
        {
            SeaView.PaintBoat(canvas, -170, 44, 46, Theme.Lemon);
            SeaView.PaintBoat(canvas, 160, 38, 32, Theme.Bloom);
            Wares.Boat.Paint(canvas, 0, -4, 172);
        });
        Save("friends", static canvas =>
        {
            SeaView.PaintBoat(canvas, -130, 66, 110, Theme.Terracotta);
            SeaView.PaintBoat(canvas, 130, 66, 110, Theme.Lemon);
            Things.Letter.Paint(canvas, 0, -4, 130);
        });
        Save("piggy", static canvas =>
        {
            Wares.Stacks.Paint(canvas, -135, 36, 104);
            Wares.Cup.Paint(canvas, 135, 36, 104);
            Piggies.Full.Paint(canvas, 0, 0, 180);
        }, hasLedge: true);
    }

    private static void Save(string name, Action<SKCanvas> subject, bool hasLedge = false)
    {
        const float sharpness = 1.5f;
        using var surface = SKSurface.Create(new SKImageInfo((int)(Size.Width * sharpness), (int)(Size.Height * sharpness)));
        surface.Canvas.Scale(sharpness);
        StallLook.Seaside(subject, hasLedge).Draw!(surface.Canvas, Size);
        using var picture = surface.Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Webp, 90);
        string folder = Directory.CreateDirectory(Path.Combine(Stage.PictureFolder, "gallery", "economy", "offers")).FullName;
        File.WriteAllBytes(Path.Combine(folder, name + ".webp"), data.ToArray());
    }
}
