namespace LocalServer;

/// <summary>What is typed in the game's folder to start it: a script where it was built from its sources, else its own file.</summary>
public static class Commands
{
    public static readonly bool AreScripts = File.Exists(Path.Combine(AppContext.BaseDirectory, "../../play"));

    private const string OnWindows = @".\backgammon";

    private static readonly string elsewhere = AreScripts ? "./play" : "./backgammon";

    public static string Play => OperatingSystem.IsWindows() ? OnWindows : elsewhere;

    public static string Serve => AreScripts ? "./serve" : $"{Play} --serve";

    /// <summary>For players at other computers, whose system nobody knows.</summary>
    public static (string System, string Line)[] PlayElsewhere(string arguments) =>
        [("Linux, macOS", $"{elsewhere} {arguments}"), ("Windows", $"{OnWindows} {arguments}")];
}
