using Engine;
using Zuvo.Localization;

namespace Tests.Stage.Gallery;

/// <summary>One sheet of the gallery: a few widgets in all their states.</summary>
/// <param name="Name">Of its picture.</param>
/// <param name="Build">Makes its tree.</param>
/// <param name="FromRight">Shown as in a language read from the right.</param>
/// <param name="Language">Whose texts it shows.</param>
public sealed record Sheet(string Name, Func<SceneObject> Build, bool FromRight = false, string Language = SupportedLanguages.English)
{
    public static readonly Sheet[] All =
    [
        new("kit", KitSheet.Build),
        new("texts", TextSheet.Build),
        new("effects", EffectSheet.Build),
        new("buttons", ButtonSheet.Build),
        new("things", ThingSheet.Build),
        new("styles", StyleSheet.Build),
        new("controls", ControlSheet.Build),
        new("controls-arabic", () => ControlSheet.Build(Words.Arabic, Words.English, Words.LongName), FromRight: true),
        new("players", PlayerSheet.Build),
        new("avatars", AvatarSheet.Build),
        new("dialog", DialogSheet.Build),
        new("long-words", LongWordsSheet.Build),
        new("list", ListSheet.Build),
        new("list-arabic", ListSheet.Build, FromRight: true),
        new("long-list", PooledListSheet.Build),
        new("pages", PageSheet.Build),
        new("pages-arabic", PageSheet.Build, FromRight: true),
        new("language-english", LanguageSheet.Build),
        new("language-greek", LanguageSheet.Build, Language: SupportedLanguages.Greek),
        new("language-russian", LanguageSheet.Build, Language: SupportedLanguages.Russian),
        new("language-arabic", LanguageSheet.Build, FromRight: true, SupportedLanguages.Arabic),
        new("language-hebrew", LanguageSheet.Build, FromRight: true, SupportedLanguages.Hebrew),
    ];

    public override string ToString() => Name;
}
