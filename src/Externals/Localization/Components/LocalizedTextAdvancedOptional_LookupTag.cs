using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>Translates a text of a template, if the template has one with this tag.</summary>
public sealed class LocalizedTextAdvancedOptional_LookupTag : LanguageFollower
{
    public LookupTag.Tags LookupTag { get; init; }

    public string LocKey { get; init; } = "";

    public bool ToUpper { get; init; }

    protected override void ShowLanguage()
    {
        string text = Translator.T(LocKey);
        this.LookupWithTag<Label>(LookupTag)?.Text = ToUpper ? Translator.LocalizedToUpper(text) : text;
    }
}
