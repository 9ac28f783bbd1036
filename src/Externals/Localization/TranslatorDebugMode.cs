namespace Zuvo.Localization;

/// <summary>Shows screens with longer texts, or which texts have no key.</summary>
public enum TranslatorDebugMode
{
    OFF = 0,
    STRING_LENGTH_2_0X = 1,
    STRING_LENGTH_3_0X = 2,

    /// <summary>Whatever is still readable was written into the code.</summary>
    REPLACE_TRANSLATED_TEXTS = 3,
}
