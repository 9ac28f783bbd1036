namespace LocalServer;

/// <summary>Which clients are too old.</summary>
/// <param name="Minimum">Below it a client stops at its update screen.</param>
/// <param name="Suggested">Below it a client offers the update.</param>
[DataFile("versions.json")]
public sealed record VersionRules(Version Minimum, Version Suggested);

public sealed class Versions(VersionRules rules) : Feature
{
    public override void Serve(WebRoutes web) => web.Get("/minversion.txt", _ => WebAnswer.Text(rules.Minimum.ToString()));

    public bool SuggestsUpdateOf(string? clientVersion) =>
        Version.TryParse(clientVersion?.Split('-', '+')[0], out var version) && Whole(version) < Whole(rules.Suggested);

    /// <summary>So that 1.2 is not below 1.2.0.</summary>
    private static Version Whole(Version version) =>
        new(version.Major, version.Minor, Math.Max(0, version.Build), Math.Max(0, version.Revision));
}
