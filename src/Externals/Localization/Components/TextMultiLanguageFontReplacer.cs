/*
 * Puts the injected font into the label once, on creation, and then removes itself, so the font
 * has to be injected before OnCreated runs.
 */
using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>Gives the label beside it the project's font for all languages, then goes.</summary>
public sealed class TextMultiLanguageFontReplacer : ZuvoBehaviour
{
    [Inject("MultiLanguageFont")] public string? MultiLanguageFont { get; set; }

    protected override void OnCreated()
    {
        if (string.IsNullOrEmpty(MultiLanguageFont))
        {
            EngineLog.Warning($"{Name} found no font for all languages. Create it through the container,"
                + " and bind the font to \"MultiLanguageFont\" in the project's installer.");
            // Without a font the label keeps its own, and this component stays.
            return;
        }
        GetComponent<Label>()?.Font = MultiLanguageFont;
        Destroy();
    }
}
