using Engine;

namespace Zuvo.Localization;

/// <summary>Gives the label beside it the whole style that the language asks for.</summary>
public sealed class LocalizedFont_AdvancedText : LanguageFollower
{
    private Label textComp = null!;
    private TextStyle originalFont = TextStyle.Default;

    public void ForceUpdateTextStyle() => ShowLanguage();

    protected override void OnCreated()
    {
        textComp = Require<Label>();
        originalFont = textComp.Style;
        base.OnCreated();
    }

    protected override void ShowLanguage() =>
        textComp.Style = Translator.Configuration.GetFontOverride(Translator.Instance.CurrentLanguage, originalFont);
}
