using Engine;

namespace Externals;

/// <summary>
/// The stored form of a list of short texts: a Base64 header, "|", then the texts without anything between them. The
/// header holds the type and one byte of length for each text.
/// </summary>
internal static class StringArrayFormat
{
    private const char Separator = '|';
    private const int ShortestHeader = 4;

    // Part of the stored form; only texts are written.
    private enum ArrayType : byte { Float, Int32, Bool, String, Vector2, Vector3, Quaternion, Color }

    /// <summary>The stored form, or null, with an error line, when a text can't be stored.</summary>
    public static string? Write(string key, string?[] texts)
    {
        var header = new byte[texts.Length + 1];
        header[0] = (byte)ArrayType.String;
        for (var i = 0; i < texts.Length; i++)
        {
            if (texts[i] is not { } text)
            {
                EngineLog.Error("Can't save null entries in the string array when setting " + key);
                return null;
            }
            if (text.Length > byte.MaxValue)
            {
                EngineLog.Error("Strings cannot be longer than 255 characters when setting " + key);
                return null;
            }
            header[i + 1] = (byte)text.Length;
        }
        return Convert.ToBase64String(header) + Separator + string.Concat(texts);
    }

    /// <summary>The texts; none, with an error line, when the stored form is damaged.</summary>
    public static string[] Read(string key, string stored)
    {
        var separator = stored.IndexOf(Separator);
        var header = new byte[Math.Max(0, separator)];
        if (separator < ShortestHeader || !Convert.TryFromBase64Chars(stored.AsSpan(0, separator), header, out var headerLength))
            return Corrupt();
        if (headerLength == 0 || header[0] != (byte)ArrayType.String)
        {
            EngineLog.Error(key + " is not a string array");
            return [];
        }
        var texts = new string[headerLength - 1];
        var at = separator + 1;
        for (var i = 0; i < texts.Length; i++)
        {
            var length = header[i + 1];
            if (at + length > stored.Length) return Corrupt();
            texts[i] = stored.Substring(at, length);
            at += length;
        }
        return texts;

        string[] Corrupt()
        {
            EngineLog.Error("Corrupt preference file for " + key);
            return [];
        }
    }
}
