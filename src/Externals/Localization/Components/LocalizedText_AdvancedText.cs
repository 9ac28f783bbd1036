using Engine;

namespace Zuvo.Localization;

/// <summary>A translated text whose look belongs to others, as that of a label with markup does.</summary>
public sealed class LocalizedText_AdvancedText : LanguageFollower
{
    private Label? textComp;
    private string originalText = "";

    /// <inheritdoc cref="LocalizedText.TranslationKey"/>
    public string TranslationKey
    {
        get => originalText;
        set
        {
            originalText = value;
            if (textComp is not null) ShowLanguage();
        }
    }

    /// <inheritdoc cref="LocalizedText.FormatText"/>
    public string FormatText { get; set; } = "";

    /// <summary>Nothing is shown until a key is set by code.</summary>
    public bool CodeControl { get; set; }

    protected override void OnCreated()
    {
        textComp = Require<Label>();
        if (CodeControl) textComp.Text = "";
        else if (originalText.Length == 0) originalText = textComp.Text;
        base.OnCreated();
    }

    protected override void ShowLanguage()
    {
        if (originalText.Length == 0) return;
        try
        {
            string text = Translator.T(originalText);
            textComp!.Text = FormatText.Length > 0 ? string.Format(FormatText, text) : text;
        }
        catch (FormatException exception)
        {
            EngineLog.Exception(exception);
        }
    }
}
