using System.Diagnostics;

namespace LocalServer;

/// <summary>
/// Work that many want done by one. Those who hold a seat go first, for their clocks may run, until they have had half of the time. So do, in
/// either line, those who have really played: accounts are free, and who has dozens of addresses can be as many schools. Among them next is the
/// place whose last turn is longest ago; among the others that which has had least of his time. So who asks for much, or for what takes long,
/// waits for himself, and a newcomer for nobody. In the same way the accounts of a place share its turns. Places that have asked for little in the
/// last minutes have three quarters of the time, and the others the rest: a school, quiet or busy, would else wait for dozens who ask for all they
/// may.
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

    /// <summary>
    /// Hardly anything takes longer by itself. If it does, the machine was mostly busy, and whoever was served then would wait until dozens had had
    /// as much.
    /// </summary>
    private static readonly TimeSpan LongestCounted = Advance / 2;

    private readonly Line players = new(Advance, oneForgottenIn: 100), others = new(AdvanceOfOthers, oneForgottenIn: 1000);
    private Line? served;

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
        served?.Took(time, served == players ? Move : time < LongestCounted ? time : LongestCounted);
    }

    private sealed class Line(TimeSpan advance, int oneForgottenIn)
    {
        private readonly Party regulars = new(advance) { Demands = new(oneForgottenIn) }, newcomers = new(advance) { Demands = new(oneForgottenIn) };
        private Party? served;

        /// <summary>So much more time the regulars have had than the newcomers.</summary>
        private TimeSpan lead;

        public int Count => regulars.Count + newcomers.Count;

        public void Add(T work, Standing standing, ReadOnlySpan<string> whose) =>
            (standing is Standing.Regular or Standing.RegularPlaying ? regulars : newcomers).Add(work, standing, whose);

        public bool TryTake(out T? work)
        {
            served = regulars.Count > 0 && (newcomers.Count == 0 || lead <= TimeSpan.Zero) ? regulars : newcomers;
            return served.TryTake(out work);
        }

        public void Took(TimeSpan time, TimeSpan counted)
        {
            lead = TimeSpan.FromTicks(Math.Clamp((lead + (served == regulars ? time : -time)).Ticks, -Move.Ticks, Move.Ticks));
            served?.Took(time, counted);
        }
    }

    /// <summary>All of a line who stand alike; then those of one place; then one of them.</summary>
    private sealed class Party(TimeSpan advance)
    {
        private const int TurnsBetweenCleanings = 10_000, TimesTheOthers = 3;

        private readonly Queue<T> works = [];
        private readonly Dictionary<(string, Standing), Party> members = [];
        private readonly HashSet<Party> waiting = [];
        private readonly Side quiet = new(), busy = new();

        /// <summary>Of its line. Whoever changes it owes nothing there: he has had what nobody else wanted.</summary>
        private Side? side;

        private TimeSpan had;
        private Party? served;
        private Demands.Demand? demand;
        private long turns, arrivals, came;

        /// <summary>Since both wait: what those have had who asked for little before, without three times what the others had.</summary>
        private TimeSpan lead;

        public int Count { get; private set; }

        /// <summary>Where it counts what the members have had before.</summary>
        public Demands? Demands { get; init; }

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
                members[(name, standing)] = member = new Party(advance) { side = quiet, had = quiet.Share - advance, demand = Demands?.Of(name) };
            var least = member.side!.Share - advance;
            if (waiting.Add(member)) (member.had, member.came) = (member.had < least ? least : member.had, ++arrivals);
            member.Add(work, standing, rest);
        }

        public bool TryTake(out T? work)
        {
            if (Demands is not null) TakeSides();
            var next = lead <= TimeSpan.Zero ? quiet : busy;
            served = NextOf(waiting.Where(member => member.side == next));
            if (served is null) (lead, served) = (TimeSpan.Zero, NextOf(waiting));
            if (served is null)
            {
                if (!works.TryDequeue(out work)) return false;
                Count--;
                return true;
            }
            if (served.had > served.side!.Share) served.side.Share = served.had;
            served.TryTake(out work);
            if (served.Count == 0) waiting.Remove(served);
            Count--;
            if (++turns % TurnsBetweenCleanings == 0) Forget();
            return true;
        }

        /// <param name="counted">For whose turn it is next.</param>
        public void Took(TimeSpan time, TimeSpan counted)
        {
            if (served is null) return;
            served.demand?.Add(time, isWanted: waiting.Count > (served.Count > 0 ? 1 : 0));
            lead += served.side == quiet ? counted : -TimesTheOthers * counted;
            served.had += counted;
            served.Took(time, counted);
        }

        private static Party? NextOf(IEnumerable<Party> waiting) => waiting.MinBy(member => (member.had, member.came));

        private void BeginAnew()
        {
            members.Clear();
            quiet.Share = busy.Share = TimeSpan.Zero;
            Demands?.Clean();
        }

        private void Forget()
        {
            foreach (var (name, member) in members)
            {
                if (member.Count == 0 && member.had <= member.side!.Share - advance) members.Remove(name);
            }
        }

        private void TakeSides()
        {
            long now = Stopwatch.GetTimestamp();
            var little = Demands.LittleAmong(waiting.Select(member => member.demand!), now);
            foreach (var member in waiting)
            {
                var side = member.demand!.HadAt(now) < little ? quiet : busy;
                if (member.side != side) (member.side, member.had) = (side, side.Share);
            }
        }

        private sealed class Side
        {
            /// <summary>What each has had there who wanted as much as he could get. Nobody saves up what he didn't ask for.</summary>
            public TimeSpan Share { get; set; }
        }
    }
}
