namespace Externals;

/// <summary>One place to which events go.</summary>
public interface IAnalyticsAdapter
{
    void Event(string name, Dictionary<string, object>? parameters);

    /// <summary>A step on the player's way, such as the first game won.</summary>
    void ConversionEvent(string name, Dictionary<string, object>? parameters);
}
