using Engine;

namespace Externals;

/// <summary>Shows the events of developers, who play on the test servers, as they happen.</summary>
internal sealed class AnalyticsAdapter_ConsoleLog : IAnalyticsAdapter
{
    public void Event(string name, Dictionary<string, object>? parameters) =>
        EngineLog.Info($"Analytics Event: {name} -- {TextOf(parameters)}");

    public void ConversionEvent(string name, Dictionary<string, object>? parameters) =>
        EngineLog.Info($"Analytics Event (Conversion): {name} -- {TextOf(parameters)}");

    private static string TextOf(Dictionary<string, object>? parameters) =>
        parameters is { Count: > 0 } ? EventText.Of(parameters) : "No Parameters";
}
