/*
 * Appends both kinds of event to the local event file, where a conversion looks like any other
 * event.
 */
namespace Externals;

/// <summary>Keeps the events of players.</summary>
internal sealed class AnalyticsAdapter_Engine : IAnalyticsAdapter
{
    public void Event(string name, Dictionary<string, object>? parameters) => EventFile.Add(name, parameters);

    public void ConversionEvent(string name, Dictionary<string, object>? parameters) => Event(name, parameters);
}
