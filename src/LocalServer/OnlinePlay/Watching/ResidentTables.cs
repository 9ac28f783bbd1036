namespace LocalServer;

/// <summary>
/// The games that residents play among themselves for whoever wants to watch. They are opened when somebody asks, as if they had
/// begun a while ago, and are real from then on: played by the rules and for the stake.
/// </summary>
public sealed class ResidentTables(
    Tables tables, Seating seating, Matchmaker matchmaker, Residents residents, Accounts accounts, Rooms rooms, Random luck)
{
    private const int TablesOnShow = 6;
    private const double OldestSeconds = 40;

    public void Fill()
    {
        var onShow = tables.OnShow();
        if (onShow.Count >= Tables.MostOnShow) return;
        for (int missing = TablesOnShow - onShow.Count(table => !table.HasPeople()); missing > 0; missing--)
        {
            var engaged = matchmaker.Engaged();
            var free = residents.Awake.FindAll(resident => !engaged.Contains(resident.Id));
            if (free.Count > 0) Open(luck.Pick(free).Id);
        }
    }

    /// <summary>
    /// The game that a resident is in. If it is in none, one against another resident is opened, unless it has promised a friend the next game.
    /// </summary>
    public Table? Open(string residentId)
    {
        if (tables.LastOf(residentId) is { } last && !last.IsOver()) return last;
        if (matchmaker.IsAwaited(residentId)) return null;
        int level = accounts.Get(residentId).Level;
        var room = luck.Pick([.. rooms.BetRooms.Where(room => room.MinLevel <= level)], room => 1 / Math.Sqrt(room.Stake));
        if (residents.FindOpponent(level, room, [residentId, .. matchmaker.Engaged()]) is not { } opponent) return null;
        var (seat, _) = seating.Open(room, new Entrant(residentId), new Entrant(opponent.Id), age: luck.Seconds(10, OldestSeconds));
        return tables.Find(seat.GameId);
    }
}
