/*
 * Produces pictures for people to look at: the stages of a rewarded advert, the seasonal rooms,
 * and the films and icons of the adverts. The first two tests run the game and save its screen
 * through the stage. Films_and_icons needs no stage and paints straight onto Skia canvases. All
 * pictures go below the same gallery folder.
 */
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage;

public sealed class OutreachGallery
{
    private const string Folder = "gallery/outreach/";

    /// <summary>
    /// The film's name is both the resource that is loaded and the file name of its icon. The order
    /// here is the order of the rows on the sheet.
    /// </summary>
    private static readonly (string Film, Thing Icon, SKColor Tone)[] Adverts =
    [
        ("cube", Things.Coin, Theme.Terracotta), ("gammon", Things.Crown, Theme.Aegean), ("bearingoff", Things.Die, Theme.Sea),
        ("collections", Emblems.Owl, Theme.Leaf), ("giftboxes", GiftboxArt.Chest.Closed, Theme.Bloom), ("voyage", Things.Boat, Theme.Sea),
    ];

    [Fact]
    public void A_rewarded_advert()
    {
        using var stage = new OnlineStage();
        var scenery = FilmSet.Prepare();
        // The films are made by a task of their own, so the advert is asked for only when they are
        // finished.
        stage.Await(() => scenery.IsCompleted);
        stage.Get<WaitForAdManager>().Show("Gallery", () => { });
        var advert = stage.AwaitAdvert();
        stage.Settle();
        stage.Save(Folder + "advert");
        // Jumps to the end instead of watching; the next picture shows the countdown and the one
        // 3.5 seconds later what follows it.
        advert.Player.Frame = advert.Player.FrameCount;
        stage.Settle();
        stage.Save(Folder + "advert-countdown");
        stage.Run(3.5);
        stage.Save(Folder + "advert-end");
    }

    [Fact]
    public void The_rooms_of_the_seasons()
    {
        using var stage = new OnlineStage(level: 20, coins: 12_000, prepare: static (server, _) =>
        {
            // Begun before the game starts, so that it finds both seasons running when it builds
            // the panel.
            server.Begin(DataMainServer.GameEvents.GameEventId.WINTER_ROOM_DYNAMICBET_1);
            server.Begin(DataMainServer.GameEvents.GameEventId.HALLOWEEN);
        });
        stage.TurnTo(stage.World.Find<BetRoomPage>()!);
        stage.Save(Folder + "panel-seasons");
    }

    /// <summary>Four moments of each film on one sheet. The icons beside it are those that stand in assets/server/adverts.</summary>
    [Fact]
    public async Task Films_and_icons()
    {
        Wings.Register();
        await FilmSet.Prepare();
        float[] moments = [1.3f, 2.4f, 4.3f, 5.99f];
        // Four moments across and six films down, in cells of 480 by 270: a sheet of 1920 by 1620.
        Save("films", new(480 * moments.Length, 270 * Adverts.Length), canvas =>
        {
            foreach (var (row, advert) in Adverts.Index())
            {
                foreach (var (column, moment) in moments.Index())
                {
                    // Undoes shift, clip and scale after every cell; otherwise they would add up
                    // from one cell to the next.
                    using var restore = new SKAutoCanvasRestore(canvas);
                    canvas.Translate(480 * column, 270 * row);
                    // Set before the scaling and so in pixels of the sheet. It leaves a gap of 4
                    // to the right of each cell and below it.
                    canvas.ClipRect(SKRect.Create(476, 266));
                    canvas.Scale(0.5f);
                    Resources.Load<Film>(Film.Folder + advert.Film)!.Paint(canvas, moment);
                }
            }
        });
        foreach (var (film, icon, tone) in Adverts)
        {
            Save("icons/" + film, new(256, 256), canvas =>
            {
                using var arch = Shape.Arch(Shape.Box(14, 2, 228, 252), 28);
                Surfaces.Niche(canvas, arch, tone.Shade(0.4f), tone.Tint(0.15f));
                icon.Paint(canvas, 128, 142, 160);
            });
        }

        static void Save(string name, System.Numerics.Vector2 size, Action<SKCanvas> paint)
        {
            string path = Path.Combine(Stage.PictureFolder, Folder + name + ".png");
            // The name may hold a folder of its own, as "icons/cube" does, so the folder is taken
            // from the finished path.
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using var picture = PictureComposer.Compose(size, 1, paint);
            File.WriteAllBytes(path, PictureComposer.ToPng(picture));
        }
    }
}
