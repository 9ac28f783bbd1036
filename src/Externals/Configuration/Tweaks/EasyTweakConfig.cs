namespace Externals;

/// <summary>Values for tuning points, as a data file lists them.</summary>
public sealed class EasyTweakConfig
{
    public List<Item> ValueByParamName { get; init; } = [];

    public sealed record Item(string Key, string Value);
}
