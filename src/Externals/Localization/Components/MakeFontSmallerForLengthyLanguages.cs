using Engine;

namespace Zuvo.Localization;

/// <summary>Gives the label beside it smaller letters in languages of long words.</summary>
public sealed class MakeFontSmallerForLengthyLanguages : Component
{
    public required float SmallFont { get; init; }

    protected override void OnStarted()
    {
        string language = Translator.Instance.CurrentLanguage;
        if (language is not (SupportedLanguages.Greek or SupportedLanguages.German or SupportedLanguages.Russian)) return;
        var label = GetComponent<Label>()!;
        label.Style = label.Style with { Size = SmallFont };
    }
}
