namespace Externals;

/// <summary>How the program was built. Debug builds are for developers; players get the other kind.</summary>
public static class BuildFlags
{
    /// <summary>Can be switched, so that tests see both kinds.</summary>
    public static bool IsDebugBuild { get; set; } =
#if DEBUG
        true;
#else
        false;
#endif
}
