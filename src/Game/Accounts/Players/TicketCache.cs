namespace Game;

/// <summary>Counts, by name, what the player has earned and may use before the program ends.</summary>
public sealed class TicketCache
{
    private readonly Dictionary<string, int> tickets = [];

    public TicketCache(UserRepStorage user) => user.OnPlayerChanged += tickets.Clear;

    public int Count(string name) => tickets.GetValueOrDefault(name);

    public bool Has(string name) => Count(name) > 0;

    public void Increment(string name) => tickets[name] = Count(name) + 1;

    public bool TryConsume(string name)
    {
        if (!Has(name)) return false;
        tickets[name]--;
        return true;
    }
}
