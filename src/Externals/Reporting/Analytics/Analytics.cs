using Engine;

namespace Externals;

/// <summary>
/// Takes note of what happens in the program, so that it can be made better. Callers need not care whether that succeeds:
/// failures end in the log.
/// </summary>
public sealed class Analytics
{
    private const string ONE_TIME = "ONE_TIME_";

    private static Analytics? instance;

    private readonly IAnalyticsAdapter[] adapters;

    private Analytics() => adapters = ZuvoDebugCheck.CheckIfProductionDeployment() == ZuvoDebugCheck.ProdCheck.Checked_IsNotProd
        ? [new AnalyticsAdapter_ConsoleLog()]
        : [new AnalyticsAdapter_Engine()];

    internal Analytics(params IAnalyticsAdapter[] adapters) => this.adapters = adapters;

    public static Analytics Instance
    {
        get => instance ??= new Analytics();
        internal set => instance = value;
    }

    /// <summary>Decides where the events of this run go. The first event would do so by itself.</summary>
    public static void Init() => _ = Instance;

    public static void Event(string name, Dictionary<string, object>? parameters = null) =>
        Instance.Send(adapter => adapter.Event(name, parameters));

    /// <summary>A step on the player's way, each time it is taken.</summary>
    public static void ConversionEventRepeat(string name, Dictionary<string, object>? parameters = null) =>
        Instance.Send(adapter => adapter.ConversionEvent(name, parameters));

    /// <summary>The same, but only the first time on this device.</summary>
    public static void ConversionEventOneTime(string name, Dictionary<string, object>? parameters = null)
    {
        if (ZuvoPlayerPrefs.GetBool(ONE_TIME + name)) return;
        ZuvoPlayerPrefs.SetBool(ONE_TIME + name, true);
        ConversionEventRepeat(name, parameters);
    }

    /// <summary>An event under a name that Facebook knows, wherever others go.</summary>
    public static void FBEvent(string name, Dictionary<string, object>? parameters = null) => Guard(() => EventFile.Add(name, parameters));

    /// <summary>Something that holds for the player from now on, such as the level.</summary>
    public static void SetUserProperty(string name, string property) =>
        Guard(() => EventFile.Add("UserProperty", new Dictionary<string, string> { [name] = property }));

    public static void SetUserId(string userId) =>
        Guard(() => EventFile.Add("UserId", new Dictionary<string, string> { ["id"] = userId }));

    internal static void ForgetForTest() => instance = null;

    private void Send(Action<IAnalyticsAdapter> send)
    {
        foreach (var adapter in adapters) Guard(() => send(adapter));
    }

    private static void Guard(Action write)
    {
        try
        {
            write();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }
}
