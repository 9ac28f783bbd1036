using System.Text;
using Engine;
using WireRecords;

namespace Externals;

/// <summary>A record of this device, kept as JSON text under a key of its own.</summary>
internal static class StoredRecord
{
    /// <summary>The stored record; whatever is missing or damaged has its default.</summary>
    public static T Load<T>(string key) where T : TBase, new()
    {
        var record = new T();
        string text = ZuvoPlayerPrefs.GetString(key);
        if (text.Length == 0) return record;
        try
        {
            record.Read(new TJsonProtocol(Encoding.UTF8.GetBytes(text)));
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
        return record;
    }

    public static void Save(string key, TBase record)
    {
        using var protocol = new TJsonProtocol();
        record.Write(protocol);
        ZuvoPlayerPrefs.SetString(key, Encoding.UTF8.GetString(protocol.Written.Span));
        ZuvoPlayerPrefs.Save();
    }
}
