/*
 * Swaps the menu's zones over to made-up content, so that each place is filled even where no
 * feature supplies anything. Fill looks zones up by the name of their RectTransform, switches off
 * what they hold and parents samples under them, while the helpers below wrap single widgets into
 * the objects it places. The mode tiles are treated apart, since two real ones stay. It needs a
 * stage whose menu already stands, because the zones are sought in its world at once.
 */
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Menu;

/// <summary>Fills with samples whatever the features have left empty of the menu, to see it at its fullest.</summary>
public static class MenuSamples
{
    /// <summary>
    /// Throws at the first zone name that isn't in the world, since Zone takes First; zones handled
    /// before that stay changed.
    /// </summary>
    public static void Fill(Stage stage)
    {
        (Thing Thing, SKColor Tone, string Caption)[] offers =
        [
            (Things.Pig, Theme.Bloom, "Full"), (Things.Gift, Theme.Sea, "Day 3"), (Things.Wheel, Theme.Lemon, "04:12:55"),
            (Things.Card, Theme.Leaf, "2d 14h"), (Things.Chest, Theme.Terracotta, ""), (Things.Coin, Theme.Sea, "Free"),
        ];
        // An offer without a caption gets a badge instead: the chest, with "", shows "1", while
        // the pig, with "Full", has an empty badge.
        Replace("OfferRow", [.. offers.Select(offer => Part(new OfferButton
        {
            Picture = Picture(offer.Thing), Tone = offer.Tone, Caption = { Text = offer.Caption }, Badge = offer.Caption is "" ? "1" : "",
        }))]);
        Replace("Gift", new ScreenObject { Fill = new(0), Components = [new GlazedButton { Sign = Signs.Mail }] });
        Replace("Corner", new ScreenObject { Fill = new(0), Components = [new GlazedButton { Sign = Signs.Gear }] });
        Replace("OfPage", new ScreenObject { Fill = new(0), Components = [new GlazedButton { Sign = Signs.Info }] });
        // Three entries share the column: a pager of three events, a pager of two adverts and the
        // bonus card, each with its own rule for the tall menu.
        Replace("LeftColumn",
            CardPager.Events(new ZuvoHorizontalScrollSnap(), Event(), Event(), Event()).InTallMenu(TallMenuCard.Events),
            CardPager.Adverts(new ZuvoHorizontalScrollSnap(), Advert(), Advert()).InTallMenu(static (card, tall) =>
            {
                // The adverts are placed for the tall menu either way, but stay active only while
                // it is broad.
                tall.Put(card, TallMenuCard.Adverts);
                card.SceneObject.Active = tall.IsBroad;
            }),
            Part(new BonusCard
            {
                Title = { Text = "Hourly bonus" }, Time = { Text = "24:18" }, Sum = { Amount = "300" }, Ring = { FillAmount = 0.4f },
            }).InTallMenu(TallMenuCard.Bonus));
        Replace("BelowArchesLeft", Strip(Things.Gift, "Giftbox", "3/5", Theme.Sea));
        Replace("BelowArchesRight", Strip(Things.Boat, "Voyage", "12", Theme.Bloom));
        // The whole array goes through InTallBand before Replace receives it, so the seven tiles
        // are arranged as one band.
        Replace("Tiles", new[]
        {
            BandTile.Build("Friends", new TileButton { Text = "Friends", Thing = Things.Letter, Badge = "3" }),
            BandTile.Build("Tournament", new TileButton { Text = "Tournament", Thing = Things.Amphora }),
            BandTile.Build("Rankings", new TileButton { Text = "Rankings", Thing = BandTile.Podium }),
            BandTile.Build("Clubs", new TileButton { Text = "Clubs", Thing = Things.House, Badge = "4" }),
            BandTile.Build("Quests", new TileButton { Text = "Quests", Thing = Things.Compass, Badge = "2" }),
            BandTile.Build("Collections", new TileButton { Text = "Collections", Thing = Things.Chest }),
            BandTile.Build("Shop", new TileButton { Text = "Shop", Thing = Things.Stall }),
        }.InTallBand());
        foreach (var purse in stage.World.FindAll<Purse>()) purse.HasMore = true;
        FillPageZero(Zone("ModeTiles"));

        // Inactive objects count too, so a zone that is hidden at the moment can still be filled.
        // Of several with one name the first found is taken.
        SceneObject Zone(string name) =>
            stage.World.FindAll<RectTransform>(includeInactive: true).First(rect => rect.Name == name).SceneObject;

        void Replace(string name, params SceneObject[] samples)
        {
            // The real children are switched off, not removed, and this must come before the
            // samples are parented: afterwards the loop would meet the samples among the children
            // and hide them as well.
            var zone = Zone(name);
            foreach (var real in zone.Children) real.Active = false;
            foreach (var sample in samples) sample.Transform.SetParent(zone.Transform, keepWorldPlace: false);
        }
    }

    private static void FillPageZero(SceneObject tiles)
    {
        (string, string, ModePicture)[] modes =
        [
            ("Play with friends", "Invite someone you know", ModePictures.Friends),
            ("Private game", "Join with a code", ModePictures.PrivateGame),
            ("Watch", "See others play", ModePictures.Watch), ("Learn to play", "Step by step", ModePictures.Tutorial),
        ];
        // The first two children stay as they are; the four modes are added behind them, which
        // makes six tiles in four columns.
        foreach (var real in tiles.Children.Skip(2)) real.Active = false;
        tiles.GetComponent<MainMenuLayoutGroup>()!.ColumnCount = 4;
        foreach (var (header, footer, picture) in modes)
            ExtraModesPage.Tile(header, header, footer, picture, static () => { })
                .Transform.SetParent(tiles.Transform, keepWorldPlace: false);
    }

    private static ScreenObject Part(Component widget) => new("Sample") { Components = [widget] };

    private static ThingGraphic Picture(Thing thing) => new() { Thing = thing };

    private static ScreenObject Event() => Part(new EventCard
    {
        Picture = new Vignette { Draw = PaintRegatta, Of = [SeaView.Picture] }, Progress = new() { FillAmount = 0.7f },
        Title = { Text = "Regatta Week" }, Note = { Text = "7 of 10 wins" }, TimeLeft = { Text = "14:20:08" },
    });

    private static ScreenObject Advert() => Part(new AdvertCard
    {
        Picture = Picture(Things.Amphora), Tone = Theme.Lemon, Headline = { Text = "Win this week’s ring" }, Action = { Text = "Play now" },
    });

    private static ScreenObject Strip(Thing thing, string title, string count, SKColor tone) => Part(new ProgressStrip
    {
        Picture = Picture(thing), Title = { Text = title }, Count = { Text = count }, Progress = { FillAmount = 0.6f, Tone = tone },
    });

    /// <summary>
    /// Both boats take their second number from the height, so they keep their distance to the far
    /// edge in any size: at a height of 200 they get 166 and 154.
    /// </summary>
    private static void PaintRegatta(SKCanvas canvas, SKSize size)
    {
        SeaView.Paint(canvas, SKRect.Create(size), 470, 50, 0.8f);
        SeaView.PaintBoat(canvas, 66, size.Height - 34, 62, Theme.Terracotta);
        SeaView.PaintBoat(canvas, 146, size.Height - 46, 44, Theme.Lemon);
    }
}
