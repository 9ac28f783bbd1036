using Engine;

namespace Zuvo.Localization;

/// <summary>Shows a text only in languages whose letters need more room than the usual one gives.</summary>
public sealed class SwitchTextComponentBasedOnLanguage : LanguageFollower
{
    public Label? TextComp { get; init; }

    public static bool ShouldUseTextComp() => Translator.Instance.CurrentLanguage
        is SupportedLanguages.Russian or SupportedLanguages.ChineseTraditional or SupportedLanguages.Japanese or SupportedLanguages.Korean;

    protected override void ShowLanguage() => TextComp?.SceneObject.Active = ShouldUseTextComp();
}
