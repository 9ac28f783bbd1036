using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Offers the languages that have texts.</summary>
public static class LanguageSelectDialog
{
    public const string Path = "UI/LanguageSelectDialog";

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var rows = SupportedLanguages.Languages.Where(Translator.HasLanguage).Chunk(3).Select(Row);
        return DialogScreen.Around(dialog, Notice.Panel(
            "Languages", 720,
            [Notice.Crest(Things.Compass), Notice.Row(Notice.Title(LocText.LANGUAGE_SELECT_TITLE)), .. rows, Notice.Close(dialog)]));
    }

    private static ScreenObject Row(string[] codes)
    {
        var buttons = Array.ConvertAll(codes, static code => new GlazedButton { Text = LanguageSelectButton.NameOf(code) });
        var row = Notice.Buttons(52, buttons);
        foreach (var (button, code) in buttons.Zip(codes)) button.SceneObject.AddComponent(new LanguageSelectButton(code));
        return row;
    }
}

/// <summary>Changes the language, and enters the menu again so that every screen is built in it.</summary>
public sealed class LanguageSelectButton(string languageCode) : Component
{
    [Inject] private readonly SafeMainMenuSceneOpener sceneOpener = null!;

    /// <summary>In that language, behind its flag.</summary>
    public static string NameOf(string code)
    {
        string country = code switch { "en" => "gb", "el" => "gr", "iw" => "il", "ar" => "sa", _ => code };
        return $"{new FlagLoader().GetFlag(country)} {SupportedLanguages.ToLanguageName(code)}";
    }

    protected override void OnStarted()
    {
        var button = GetComponent<GlazedButton>()!;
        if (languageCode == Translator.Instance.CurrentLanguage) button.Kind = ButtonKind.Sea;
        button.Clicked += () =>
        {
            Translator.Instance.SetLanguage(languageCode, affectConfiguration: true);
            sceneOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
        };
    }
}
