/*
 * Tests the components that fit labels, pictures, objects and whole parts of a screen to the
 * current language. A test puts objects into the world, switches the language with Speak and then
 * looks at what they show. The constructor writes small files for en, fr and ru, and the tests
 * start in English, the language of the device. The translator is static, and the base class
 * restarts it around each test.
 */
using System.Numerics;
using Zuvo.Localization;

namespace Externals.Tests;

public sealed class LocalizedComponentTests : LocalizationTest
{
    public LocalizedComponentTests()
    {
        Write("en", "\"HELLO\" = \"hello\";\n\"BYE\" = \"bye, {0}\";");
        Write("fr", "\"HELLO\" = \"bonjour\";\n\"BYE\" = \"salut, {0}\";");
        Write("ru", "\"HELLO\" = \"привет\";");
    }

    /// <summary>
    /// The choice is not stored, so only the running translator changes.
    /// </summary>
    private static void Speak(string language) => Translator.Instance.SetLanguage(language, affectConfiguration: false);

    private (Label Label, T Text) PutText<T>(T text, string shown = "") where T : Component
    {
        var label = new Label { Text = shown };
        Put(new ScreenObject { Components = [label, text] });
        return (label, text);
    }

    [Fact]
    public void A_text_follows_its_key_and_the_language()
    {
        // No TranslationKey is given, so the label's own text, HELLO, serves as the key.
        var (label, text) = PutText(new LocalizedText(), "HELLO");
        Assert.Equal("hello", label.Text);
        Speak("fr");
        Assert.Equal("bonjour", label.Text);

        (text.FormatText, text.DynamicallySetArgs, text.ToUpper) = ("« {0} »", ["Ada"], true);
        // Setting the key is enough to write the label anew: "salut, {0}" takes Ada, is put in
        // capitals and stands within the quotation marks of FormatText.
        text.TranslationKey = "BYE";
        Assert.Equal("« SALUT, ADA »", label.Text);
        text.FormatText = "{0} {1}";
        // The new format asks for a second value that does not exist. The label then keeps its
        // last good text, French though it is, instead of failing or showing half a text.
        Speak("en");
        Assert.Equal("« SALUT, ADA »", label.Text);

        // A destroyed text must no longer answer to the translator; the empty log shows that the
        // next change of language passes without complaint.
        text.SceneObject.Destroy();
        ClearLog();
        Speak("fr");
        Assert.Empty(Log);
    }

    [Fact]
    public void A_text_under_control_of_code_is_left_alone()
    {
        // The two kinds differ under CodeControl: LocalizedText leaves the label's HELLO as it
        // stands, while the advanced one empties the label until code sets a key.
        Assert.Equal("HELLO", PutText(new LocalizedText { CodeControl = true }, "HELLO").Label.Text);
        var (label, text) = PutText(new LocalizedText_AdvancedText { CodeControl = true }, "HELLO");
        Assert.Equal("", label.Text);
        text.TranslationKey = "HELLO";
        Assert.Equal("hello", label.Text);

        // A key that is set before the object wakes is not forgotten then.
        Assert.Equal("hello", PutText(new LocalizedText_AdvancedText { CodeControl = true, TranslationKey = "HELLO" }, "").Label.Text);
    }

    [Fact]
    public void A_tagged_text_is_found_below_and_looked_up_again_when_it_is_gone()
    {
        // The titles are inactive, so the search below the root has to reach inactive objects too.
        static SceneObject Title(string name) => new ScreenObject(name)
        {
            Active = false, Components = [new Label(), new LookupTag { Tag = LookupTag.Tags.Header }],
        };
        // Nothing here bears the Footer tag, which the optional kind has to put up with.
        var optional = new LocalizedTextAdvancedOptional_LookupTag { LookupTag = LookupTag.Tags.Footer, LocKey = "HELLO" };
        var first = Title("First");
        var root = Put(new ScreenObject
        {
            Components = [new LocalizedText_LookupTag { LookupTag = LookupTag.Tags.Header, TranslationKey = "HELLO" }, optional],
            Children = [first],
        });
        Assert.Equal("hello", first.GetComponent<Label>()!.Text);

        // The component has already found the first title. Once that is destroyed, the change to
        // French must make it search again and find the second.
        first.Destroy();
        var second = Title("Second");
        second.Transform.SetParent(root.Transform, keepWorldPlace: false);
        Speak("fr");
        Assert.Equal("bonjour", second.GetComponent<Label>()!.Text);
    }

    [Fact]
    public void Objects_of_other_languages_are_hidden()
    {
        SceneObject english = new ScreenObject(), german = new ScreenObject(), russian = new ScreenObject { Components = [new Label()] };
        Put(new ScreenObject
        {
            Components =
            [
                new LocalizedSceneObject { Items = [new("en", english), new("de", german)] },
                new SwitchTextComponentBasedOnLanguage { TextComp = russian.GetComponent<Label>() },
            ],
            Children = [english, german, russian],
        });
        (bool, bool, bool) Shown(string language)
        {
            Speak(language);
            return (english.Active, german.Active, russian.Active);
        }
        // French has no item of its own, so the English object stands in, while the label for
        // Russian shows only when Russian is spoken.
        Assert.Equal((true, false, false), Shown("fr"));
        Assert.Equal((false, true, false), Shown("de"));
        Assert.Equal((true, false, true), Shown("ru"));
    }

    [Fact]
    public void Pictures_with_words_are_English_where_a_language_has_none()
    {
        static Picture Paint() => PictureComposer.Compose(Vector2.One, 1, static _ => { });
        var english = new MainMenuButtonLocalizationImageSet { Store = Paint(), Trophies = Paint() };
        var russian = new MainMenuButtonLocalizationImageSet { Trophies = Paint() };
        // The sets are found by the language code in capitals. Neither French nor German gets one
        // here.
        Resources.Register("MainMenuLocalizedImages/EN", () => english);
        Resources.Register("MainMenuLocalizedImages/RU", () => russian);
        var image = new Image();
        Put(new ScreenObject
        {
            Components = [image, new MainMenuButtonLocalization { ImageVersion = image, ImageType = MainMenuButtonLocalizationImageType.TROPHIES }],
        });
        Assert.Same(english.Trophies, image.Picture);
        Speak("ru");
        Assert.Same(russian.Trophies, image.Picture);
        ClearLog();
        // Both languages fall back to the English picture but are logged differently: fr is
        // unknown to the component, de is known and only its set cannot be found.
        Speak("fr");
        Assert.Equal("UNKNOWN SPRITE LANGUAGE fr", Assert.Single(Log));
        Speak("de");
        Assert.Equal("Couldn't find image set for DE", Log.Last());
        Assert.Same(english.Trophies, image.Picture);
        // 12 is no declared image type; the Store picture is given for it, with a line in the log.
        Assert.Same(english.Store, english.GetSprite((MainMenuButtonLocalizationImageType)12));
        Assert.Equal("Unknown image type: 12", Log.Last());
    }

    [Fact]
    public void Parts_of_a_screen_are_built_for_their_language()
    {
        static Template Part(string name) => new Template<Label>(() => new ScreenObject(name) { Components = [new Label()] });
        var container = new Container(home: World.KeptRoot);
        var place = container.CreateTree(new Template<LocalizedTemplateSpawner>(() => new ScreenObject
        {
            Components = [new LocalizedTemplateSpawner { Items = [new("en", Part("English")), new("fr", Part("French"))] }],
        }));
        var english = Assert.Single(place.Children);
        // Setting the debug mode does not change the language, so the part that already stands
        // must stay the very same object and not be built anew.
        Translator.Instance.DebugMode = TranslatorDebugMode.OFF;
        Assert.Same(english, Assert.Single(place.Children));
        Speak("fr");
        Assert.Equal("French", Assert.Single(place.Children).Name);
        // There is no Russian part, so the French one has to give way to the English one.
        Speak("ru");
        Assert.Equal("English", Assert.Single(place.Children).Name);
    }

    [Fact]
    public void Options_are_translated_if_they_are_keys()
    {
        var choice = new DropDown();
        // "1 + 1" is no key and must appear among the options unchanged.
        Put(new ScreenObject { Components = [choice, new DropDownLocalizedItems { LocalizedItems = ["HELLO", "1 + 1"] }] });
        Assert.Equal(["hello", "1 + 1"], choice.Options);
        Assert.Equal("bye, Ada", PutOnce().Text);

        Label PutOnce()
        {
            var label = PutText(new TextLocalizerWithArgs { LocKey = "BYE", Arg = "Ada" }).Label;
            // The label is read only after a frame has passed, so that the component has had its
            // turn to fill in the argument.
            Frames(1);
            return label;
        }
    }
}
