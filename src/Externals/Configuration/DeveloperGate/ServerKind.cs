namespace Externals;

/// <summary>Which of the two server environments the program talks to.</summary>
public enum ServerKind
{
    STAGING = 0,
    PRODUCTION = 1,
}
