using Engine;

namespace Externals;

/// <summary>
/// Where the program's events end: in a text file in the data folder, one line each. Nothing leaves the device. The file
/// before the present one is kept too, so there are always enough lines to look at, and never too many.
/// </summary>
internal static class EventFile
{
    public const string Name = "analytics_log.txt", FormerName = "analytics_log_former.txt";

    private const long MostBytes = 512 << 10;

    public static void Add<T>(string eventName, IReadOnlyDictionary<string, T>? parameters = null)
    {
        string path = DataFolder.PathOf(Name);
        if (new FileInfo(path) is { Exists: true, Length: > MostBytes }) File.Move(path, DataFolder.PathOf(FormerName), overwrite: true);
        string line = $"{DateTime.Now} -- {EventText.Plain(eventName)}";
        if (parameters != null) line += $" -- {EventText.Of(parameters)}";
        File.AppendAllText(path, line + "\r\n");
    }
}
