namespace LocalServer.Tests;

/// <summary>What lies in every stored world.</summary>
internal static class StoredContents
{
    public const string Friend = "Benjamin", Asker = "Cleo", ClubName = "Blue Shutters", Message = "Good evening!";

    public const long Gift = 1234;

    /// <summary>The first of a turn that isn't over.</summary>
    public static readonly TableMove Move = new(0, 6, [6]);
}
