/*
 * Turns the current language's code into the name of a picture set, loads that set and puts its
 * picture of the chosen type into the image. A language that has no set listed gets the English
 * one, and so does one whose set won't load. If the English set can't be had either, the image
 * keeps the picture it has.
 */
using Engine;

namespace Zuvo.Localization;

/// <summary>Shows a picture of the menu that has words in it, in the current language; others see the English one.</summary>
public sealed class MainMenuButtonLocalization : LanguageFollower
{
    private const string Folder = "MainMenuLocalizedImages/", EnglishSet = "EN";

    public Image ImageVersion { get; init; } = null!;

    public MainMenuButtonLocalizationImageType ImageType { get; init; }

    protected override void ShowLanguage()
    {
        string name = SetOf(Translator.Instance.CurrentLanguage);
        if (!Resources.TryLoad<MainMenuButtonLocalizationImageSet>(Folder + name, out var images))
        {
            EngineLog.Error($"Couldn't find image set for {name}");
            images = Resources.Load<MainMenuButtonLocalizationImageSet>(Folder + EnglishSet);
        }
        if (images is not null) ImageVersion.Picture = images.GetSprite(ImageType);
    }

    private static string SetOf(string language)
    {
        switch (language)
        {
            // "de" gives "DE", the set's name in the folder; "fr" isn't listed, so it is logged
            // and gives "EN".
            case SupportedLanguages.English or SupportedLanguages.Polish or SupportedLanguages.ChineseTraditional
                or SupportedLanguages.Spanish or SupportedLanguages.Turkish or SupportedLanguages.Russian or SupportedLanguages.German:
                return language.ToUpperInvariant();
            default:
                EngineLog.Error($"UNKNOWN SPRITE LANGUAGE {language}");
                return EnglishSet;
        }
    }
}
