using Engine;

namespace Zuvo.Localization;

/// <summary>Writes the label beside it in the font that the language asks for.</summary>
public sealed class LocalizedFont : LanguageFollower
{
    private Label textComp = null!;
    private string originalFont = "";

    public void ForceUpdateTextStyle() => ShowLanguage();

    protected override void OnCreated()
    {
        textComp = Require<Label>();
        originalFont = textComp.Font;
        base.OnCreated();
    }

    protected override void ShowLanguage() =>
        textComp.Font = Translator.Configuration.GetFontOverride(originalFont, Translator.Instance.CurrentLanguage) ?? originalFont;
}
