namespace Tests.Stage;

/// <summary>What kind of player a month is about. The game must suit them all.</summary>
/// <param name="Games">That he sits down for on an evening; curiosity leads him into more.</param>
/// <param name="LooksAround">Every so many evenings.</param>
/// <param name="BuysOneIn">Of the purchases that he comes across; 0 for none.</param>
internal sealed record Habits(string Name, int Games, int LooksAround, int BuysOneIn)
{
    private static readonly Habits[] All =
    [
        new("plays much and buys nothing", Games: 10, LooksAround: 1, BuysOneIn: 0),
        new("buys what he sees", Games: 10, LooksAround: 1, BuysOneIn: 8),
        new("plays three games a day", Games: 3, LooksAround: 3, BuysOneIn: 0),
        new("buys something now and then", Games: 6, LooksAround: 2, BuysOneIn: 80),
    ];

    public static Habits Of(int seed) => All[seed % All.Length];
}
