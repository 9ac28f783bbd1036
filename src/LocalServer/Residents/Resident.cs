namespace LocalServer;

/// <summary>The habits of a player whom the computer plays. Name, level and coins are those of an ordinary <see cref="Account"/>.</summary>
/// <param name="ComesAt">The time of day, UTC.</param>
/// <param name="Stays">How long it is here, each day.</param>
/// <param name="Diligence">From 0 to 1: how much it plays while it is here.</param>
/// <param name="Sociability">From 0 to 1: how readily it chats, befriends and joins.</param>
[StoredAs("Resident")]
public sealed record Resident(string Id, TimeSpan ComesAt, TimeSpan Stays, double Diligence, double Sociability)
{
    /// <summary>When it came for the last time before this moment.</summary>
    public DateTime CameBefore(DateTime time) => time - (time - ComesAt).TimeOfDay;

    public bool IsAwakeAt(DateTime time) => (time - ComesAt).TimeOfDay < Stays;

    public TimeSpan UntilItComes(DateTime time) => TimeSpan.FromDays(1) - (time - ComesAt).TimeOfDay;
}

/// <param name="Seed">Every town is founded with the same people.</param>
/// <param name="Faces">How many the client has; women's stand at the even places.</param>
[DataFile("residents.json")]
public sealed record Town(int Seed, int HighestLevel, int Faces, Homeland[] Homelands) : IChecked
{
    public void Check(DataCheck check)
    {
        check.That(Homelands.Sum(land => land.Women.Length + land.Men.Length) >= 2, nameof(Homelands), "a town needs people");
        check.That(Faces >= 2 && HighestLevel >= 1, "the town", "it needs faces and levels");
        check.Distinct(Homelands.SelectMany(land => land.Women.Concat(land.Men)), name => name, "the name");
    }
}

public sealed record Homeland(string Country, string Language, string[] Women, string[] Men);
