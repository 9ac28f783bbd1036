namespace LocalServer;

/// <summary>A resident who watches some turns of a game.</summary>
public sealed record Visitor(string UserId, int FromTurn, int UntilTurn)
{
    public bool IsHere { get; set; }

    public int TurnSeen { get; set; }

    public int Reactions { get; set; }
}

/// <summary>Now and then a resident drops in at a person's table, gasps at a hit or two, and goes again.</summary>
public sealed class Visitors(Watchers watchers, Residents residents, ServerOptions options, Random luck)
{
    private const double ChanceOfVisit = 0.25, ChanceOfReaction = 0.5;
    private const int MostReactions = 3;

    private static readonly string[] AtHit = ["SPECTATOR_SHOCKED_2", "SPECTATOR_LAUGHING", "SPECTATOR_LIKE", "SPECTATOR_CRYING"];
    private static readonly string[] AtEnd = ["SPECTATOR_LIKE", "SPECTATOR_HEART"];

    public void Plan(Table table)
    {
        if (!options.ResidentsHaveHabits || !table.HasPeople() || table.IsPrivate || !luck.Chance(ChanceOfVisit)) return;
        if (residents.Awake.FindAll(resident => table.SeatOf(resident.Id) == Seat.Nobody) is not { Count: > 0 } free) return;
        int from = luck.Next(4, 20);
        table.Visitor = new Visitor(luck.Pick(free, resident => 0.1 + resident.Sociability).Id, from, from + luck.Next(12, 50));
    }

    public void Notice(Table table)
    {
        if (table.Visitor is not { } visitor) return;
        if (table.IsOver() || table.Turn.Number >= visitor.UntilTurn)
        {
            table.Visitor = null;
            if (!visitor.IsHere) return;
            if (table.IsOver()) React(table, visitor, AtEnd);
            watchers.TellOfGone(table);
        }
        else if (table.Turn.Number >= visitor.FromTurn && table.Turn.Number > visitor.TurnSeen)
        {
            bool wasHere = visitor.IsHere;
            (visitor.IsHere, visitor.TurnSeen) = (true, table.Turn.Number);
            if (!wasHere) watchers.TellOfNew(table, visitor.UserId);
            else if (table.Turn.FollowsHit) React(table, visitor, AtHit);
        }
    }

    private void React(Table table, Visitor visitor, string[] reactions)
    {
        if (visitor.Reactions >= MostReactions || !luck.Chance(ChanceOfReaction)) return;
        visitor.Reactions++;
        watchers.React(table, visitor.UserId, luck.Pick(reactions));
    }
}
