namespace Externals;

/// <summary>Which of the two server environments the program talks to.</summary>
[StoredAs("ServerKind")]
public enum ServerKind
{
    STAGING = 0,
    PRODUCTION = 1,
}
