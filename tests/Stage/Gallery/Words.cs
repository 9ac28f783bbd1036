/*
 * Holds sample texts, from short English to long German, right-to-left Arabic and an overlong
 * name, so that a widget can be shown with each set in All.
 */
namespace Tests.Stage.Gallery;

/// <summary>The same few texts in each kind of language that a widget has to cope with.</summary>
public sealed record Words(
    string Play, string Accept, string Settings, string Friends, string Club, string World, string Sentence, string Name)
{
    /// <summary>
    /// Static fields are filled in the order they are written, so LongName, a copy of English with
    /// another name, has to come after it.
    /// </summary>
    public static readonly Words
        English = new("Play", "Accept", "Settings", "Friends", "Club", "World", "A fine game against Emre Yıldız", "Marina"),
        German = new("Weiterspielen", "Herausforderung annehmen", "Spieleinstellungen", "Freundschaften", "Vereinsmitglieder", "Weltrangliste",
            "Eine ausgezeichnete Partie gegen Emre Yıldız, die bis zum letzten Wurf spannend geblieben ist", "Hans-Joachim Oberschwandtner"),
        Arabic = new("العب", "قبول التحدي", "الإعدادات", "الأصدقاء", "النادي", "العالم", "لعبة رائعة ضد نادين خوري", "نادين خوري"),
        LongName = English with { Name = "Maximiliana Konstantinopoulou-Featherstone" };

    /// <summary>
    /// Must stay below the four sets, or it would collect nulls.
    /// </summary>
    public static readonly Words[] All = [English, German, Arabic, LongName];
}
