/*
 * Saves a picture of every part that changes with the language, once in English and once in
 * Russian, and fails if the stage has noted errors. Parts builds one cell for each such component,
 * with the help of Ware, Template, Text, Tagged, Choice and Sign. The language has to be set
 * before Parts runs, because the resource path is made from the current one.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What is different in another language: the same cells in English and in Russian.</summary>
public sealed class LanguageGalleryTests
{
    [Theory, InlineData(SupportedLanguages.English), InlineData(SupportedLanguages.Russian)]
    public void Parts_that_follow_the_language(string language)
    {
        using var stage = new Stage(world =>
        {
            // Comes first on purpose: Parts reads the current language while it builds the cells.
            Stage.Speak(language);
            PagesTests.Put(world, Parts());
        });
        stage.Settle();
        stage.Save("gallery/widgets/language-" + language);
        Assert.Empty(stage.Errors);
    }

    private static SceneObject[] Parts()
    {
        // Registers the image set under the path for the current language, in capitals. The sign
        // is composed inside the function, so its word is translated when that function is called.
        Resources.Register(
            "MainMenuLocalizedImages/" + Translator.Instance.CurrentLanguage.ToUpperInvariant(),
            static () => new MainMenuButtonLocalizationImageSet { Store = Sign(Translator.T(LocKey.STORE_BUTTON)) });
        // These objects are used twice below, once in the component that chooses among them and
        // once as content of the cell. They must be the same instances, or the choice would act on
        // objects that nobody sees.
        var (boats, lemons, sign) = (Ware(Things.Boat), Ware(Things.Lemon), new Image());
        var cyrillic = Writing.Line("Ж", Theme.Round(60, Theme.Sea), At.Center);
        var letter = new ScreenObject("Letter") { Fill = new(0), Components = [cyrillic] };
        // English spawns a boat and Russian a star, so the two pictures differ at a glance.
        var spawner = Cells.Shown(new LocalizedTemplateSpawner { Items = [new("en", Template(Things.Boat)), new("ru", Template(Things.Star))] });
        // The spawner's tree gets its dependencies here, before the cell is put into the world
        // with the others.
        new Container(home: spawner).InjectTree(spawner);
        // The image has an entry for Russian only, a star, and starts out with a boat; so the
        // English picture shows what happens without an entry.
        return Cells.Small(
            Text(new LocalizedText { TranslationKey = LocKey.PLAY_BUTTON, ToUpper = true }),
            Text(new LocalizedText_AdvancedText { TranslationKey = LocKey.TOURNAMENT_BUTTON, FormatText = "« {0} »" }),
            Text(new TextLocalizerWithArgs { LocKey = LocKey.FRIEND_REQUEST_RECEIVED, Arg = "Marina" }),
            Tagged(), Choice(), Text(new MakeFontSmallerForLengthyLanguages { SmallFont = 14 }),
            Cells.Shown(new LocalizedImage { LocalizedSprites = [new("ru", Things.Star.ToPicture())] }, new Image { Picture = Things.Boat.ToPicture() }),
            Cells.Shown(new LocalizedSceneObject { Items = [new("en", boats), new("ru", lemons)] }, [], boats, lemons), spawner,
            Cells.Shown(new SwitchTextComponentBasedOnLanguage { TextComp = cyrillic }, [], letter),
            Cells.Shown(new MainMenuButtonLocalization { ImageVersion = sign, ImageType = MainMenuButtonLocalizationImageType.STORE }, sign));
    }

    private static ScreenObject Ware(Thing thing) => new("Ware") { Fill = new(0), Components = [Cells.Drawn(thing)] };

    private static Template Template(Thing thing) => new Template<ThingGraphic>(() => Ware(thing));

    /// <summary>
    /// The label starts with "Zoë", so a component that writes no text of its own leaves the name
    /// standing. The size is set on the finished cell, to give long translations room for three
    /// lines.
    /// </summary>
    private static ScreenObject Text(Component translation)
    {
        var text = Cells.Shown(translation, new Label { Text = "Zoë", Style = Theme.Name, Alignment = At.Center, MaxLines = 3 });
        text.Rect.SizeDelta = new(180, 90);
        return text;
    }

    /// <summary>A template that is known only by its tags.</summary>
    private static ScreenObject Tagged() => new(nameof(LocalizedText_LookupTag))
    {
        Place = (At.Center, 0, 10, 170, 110),
        Components =
        [
            new Panel(), new LocalizedText_LookupTag { LookupTag = LookupTag.Tags.Header, TranslationKey = LocKey.CLUBS_BUTTON },
            new LocalizedTextAdvancedOptional_LookupTag { LookupTag = LookupTag.Tags.Footer, LocKey = LocKey.COMING_SOON },
        ],
        Children = [Line(LookupTag.Tags.Header, 24, Theme.Heading), Line(LookupTag.Tags.Footer, -24, Theme.Note)],
    };

    /// <summary>
    /// The text starts empty and has to be filled through the tag. A line that stays blank in the
    /// picture was not found.
    /// </summary>
    private static ScreenObject Line(LookupTag.Tags tag, float y, TextStyle style) => new("Line")
    {
        Place = (At.Center, 0, y, 150, 30), Components = [Writing.Line("", style, At.Center), new LookupTag { Tag = tag }],
    };

    /// <summary>
    /// One entry is a key and the other plain text, so that both kinds are seen in the list.
    /// </summary>
    private static ScreenObject Choice() => new(nameof(DropDownLocalizedItems))
    {
        Place = (At.Center, 0, 10, 180, 48), Components = [new ChoiceBox(), new DropDownLocalizedItems { LocalizedItems = [LocKey.SEARCH, "1 + 1"] }],
    };

    /// <summary>
    /// The disc of radius 54 leaves a margin of one unit in the square of 110, and the word may be
    /// at most 96 wide, so that it stays within the disc.
    /// </summary>
    private static Picture Sign(string word) => PictureComposer.Compose(new(110, 110), 2, canvas =>
    {
        using var disc = Shape.Circle(55, 55, 54);
        canvas.Fill(disc, Theme.Terracotta);
        canvas.Write(word, 55, 55, Theme.Round(22, SKColors.White), max: 96);
    });
}
