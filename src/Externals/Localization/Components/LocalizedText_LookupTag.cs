using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>A translated text inside a template, found by its tag; without such a text it is the label beside this.</summary>
public sealed class LocalizedText_LookupTag : LocalizedText
{
    public LookupTag.Tags LookupTag { get; set; }

    protected override Label FindText() => this.LookupWithTag<Label>(LookupTag) ?? base.FindText();
}
