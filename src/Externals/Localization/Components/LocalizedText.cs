using Engine;

namespace Zuvo.Localization;

/// <summary>Shows the text of a key in the label beside it, whichever language is current.</summary>
public class LocalizedText : LanguageFollower
{
    private Label? textComp;
    private string originalFont = "";
    private string originalText = "";

    /// <summary>The key. When none is given, the text that stands in the label is one.</summary>
    public string TranslationKey
    {
        get => originalText;
        set
        {
            originalText = value;
            if (textComp is not null) UpdateTextContent();
        }
    }

    /// <summary>A text that has the translation in its <c>{0}</c>.</summary>
    public string FormatText { get; set; } = "";

    /// <summary>The text comes from elsewhere; only its font is looked after.</summary>
    public bool CodeControl { get; set; }

    public bool LocalizeFont { get; set; } = true;

    public bool ToUpper { get; set; }

    /// <summary>What the numbered placeholders stand for.</summary>
    public IReadOnlyList<string> DynamicallySetArgs { get; set; } = [];

    private Label Text => textComp.Exists() ? textComp : SetUp();

    protected override void OnCreated()
    {
        SetUp();
        base.OnCreated();
    }

    protected override void ShowLanguage()
    {
        UpdateTextStyle();
        UpdateTextContent();
    }

    protected virtual Label FindText() => Require<Label>();

    private Label SetUp()
    {
        textComp = FindText();
        originalFont = textComp.Font;
        if (!CodeControl && originalText.Length == 0) originalText = textComp.Text;
        return textComp;
    }

    private void UpdateTextStyle()
    {
        if (!LocalizeFont) return;
        // Looking for the label may renew its original font.
        var label = Text;
        label.Font = Translator.Configuration.GetFontOverride(originalFont, Translator.Instance.CurrentLanguage) ?? originalFont;
    }

    private void UpdateTextContent()
    {
        if (CodeControl || originalText.Length == 0) return;
        try
        {
            string text = Translator.T(originalText);
            if (FormatText.Length > 0) text = string.Format(FormatText, text);
            if (DynamicallySetArgs.Count > 0) text = string.Format(text, [.. DynamicallySetArgs]);
            Text.Text = ToUpper ? Translator.LocalizedToUpper(text) : text;
        }
        catch (FormatException exception)
        {
            EngineLog.Exception(exception);
        }
    }
}
