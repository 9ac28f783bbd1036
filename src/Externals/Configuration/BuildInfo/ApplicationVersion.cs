namespace Externals;

/// <summary>The version of the program, as servers are told it and compare it. The build's "Version" sets it.</summary>
public static class ApplicationVersion
{
    /// <summary>Such as "1.2.3".</summary>
    public static string Name { get; } = typeof(ApplicationVersion).Assembly.GetName().Version!.ToString(3);
}
