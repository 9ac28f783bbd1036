using System.Diagnostics;

namespace LocalServer;

/// <summary>
/// Work that many want done by one. Those who hold a seat go first, for their clocks may run, until they have had half of the time. Among
/// them next is the place whose last turn is longest ago; among the others that which has had least of his time. So who asks for much, or
/// for what takes long, waits for himself, and a newcomer for nobody. In the same way the accounts of a place share its turns. Places that have asked
/// for little in the last minutes have three turns of four, or a school that signs in would wait for dozens who ask for all they may.
/// </summary>
internal sealed class FairQueue<T>
{
    /// <summary>Who hasn't asked for a while is served before the others until he has had so much more than they.</summary>
    private static readonly TimeSpan Advance = TimeSpan.FromMilliseconds(50);

    /// <summary>The same among those who hold no seat. All who begin together have it, and he waits for them who was there before.</summary>
    private static readonly TimeSpan AdvanceOfOthers = TimeSpan.FromMilliseconds(1);

    /// <summary>
    /// Moves are all alike: if one took longer, the machine was busy. So a player has a whole turn before he waits for those at his address who say
    /// as much as they can.
    /// </summary>
    private static readonly TimeSpan Move = Advance / 8;

    private readonly Party players = new(Advance), others = new(AdvanceOfOthers) { Demands = [] };
    private Party? served;

    /// <summary>So much more time the players have had than the others.</summary>
    private TimeSpan lead;

    public int Count => players.Count + others.Count;

    /// <param name="whose">A place, then an account there.</param>
    public void Add(T work, Standing standing, params ReadOnlySpan<string> whose) =>
        (standing >= Standing.Playing ? players : others).Add(work, standing, whose);

    public bool TryTake(out T? work)
    {
        served = players.Count > 0 && (others.Count == 0 || lead <= TimeSpan.Zero) ? players : others;
        return served.TryTake(out work);
    }

    /// <summary>So long the work took that was taken last.</summary>
    public void Took(TimeSpan time)
    {
        lead = TimeSpan.FromTicks(Math.Clamp((lead + (served == players ? time : -time)).Ticks, -Advance.Ticks, Advance.Ticks));
        served?.Took(served == players ? Move : time);
    }

    /// <summary>All who stand in one line; then those of one place; then one of them.</summary>
    private sealed class Party(TimeSpan advance)
    {
        private const int TurnsBetweenCleanings = 10_000, TurnsBetweenOpenOnes = 4, MostDemands = 10_000;

        private readonly Queue<T> works = [];
        private readonly Dictionary<(string, Standing), Party> members = [];
        private readonly HashSet<Party> waiting = [];

        /// <summary>What each member has had who wanted as much as he could get. Nobody saves up what he didn't ask for.</summary>
        private TimeSpan share;

        private TimeSpan had;
        private Party? served;
        private Demand? demand;
        private bool isAhead;
        private long turns, arrivals, came;

        public int Count { get; private set; }

        /// <summary>Of the members, by whether they have really played, where it counts for longer than they wait.</summary>
        public Dictionary<(string, bool), Demand>? Demands { get; init; }

        public void Add(T work, Standing standing, ReadOnlySpan<string> whose)
        {
            // Nobody has waited for those who were here, so they needn't wait for hundreds who come now.
            if (Count++ == 0) BeginAnew();
            if (whose is not [var name, .. var rest])
            {
                works.Enqueue(work);
                return;
            }
            if (!members.TryGetValue((name, standing), out var member))
                members[(name, standing)] = member = new Party(advance) { had = share - advance, demand = DemandOf(name, standing >= Standing.Regular) };
            if (waiting.Add(member)) (member.had, member.came) = (member.had < share - advance ? share - advance : member.had, ++arrivals);
            member.Add(work, standing, rest);
        }

        public bool TryTake(out T? work)
        {
            served = ++turns % TurnsBetweenOpenOnes == 0 ? null : LeastDemanding();
            isAhead = served is not null;
            served ??= waiting.MinBy(member => (member.had, member.came));
            if (served is null)
            {
                if (!works.TryDequeue(out work)) return false;
                Count--;
                return true;
            }
            if (served.had > share) share = served.had;
            served.TryTake(out work);
            if (served.Count == 0) waiting.Remove(served);
            Count--;
            if (turns % TurnsBetweenCleanings == 0) Forget();
            return true;
        }

        public void Took(TimeSpan time)
        {
            if (served is null) return;
            served.demand?.Add(time);
            if (!isAhead) served.had += time;
            served.Took(time);
        }

        /// <summary>Null if all who wait have asked for much.</summary>
        private Party? LeastDemanding()
        {
            if (Demands is null) return null;
            long now = Stopwatch.GetTimestamp();
            return waiting.Where(member => member.demand!.IsLittle(now)).MinBy(member => (member.demand!.Until(now), member.came));
        }

        private Demand? DemandOf(string name, bool isRegular)
        {
            if (Demands is null) return null;
            if (!Demands.TryGetValue((name, isRegular), out var known)) Demands[(name, isRegular)] = known = new Demand();
            return known;
        }

        private void BeginAnew()
        {
            members.Clear();
            share = TimeSpan.Zero;
            if (Demands?.Count > MostDemands) Demands.Clear();
        }

        private void Forget()
        {
            foreach (var (name, member) in members)
            {
                if (member.Count == 0 && member.had <= share - advance) members.Remove(name);
            }
        }
    }
}
