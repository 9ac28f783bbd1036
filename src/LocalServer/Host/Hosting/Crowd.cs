using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace LocalServer;

/// <summary>
/// Everybody who has a connection, also who says nothing on it, and the bytes that the server holds for him. There is room for so many
/// of one place and so many of all. When it is full, one has to go of the place that takes most, and never a newcomer from elsewhere. Whose
/// game runs, or who has really played, takes up no room of his place, for a school is one address; and he goes only where such people leave
/// too little of the house to others.
/// </summary>
internal sealed class Crowd(int mostOfOnePlace, int mostInAll)
{
    /// <summary>Of an IPv6 address.</summary>
    private const int NetworkBytes = 6;

    /// <summary>Encrypted, each can take 150 KB of memory before it says anything, and a small machine has one gigabyte.</summary>
    private const int MostLines = 4000;

    /// <summary>So many files are open while nobody is there, and some more while the database is copied. Each thread that begins needs some, too.</summary>
    private const int OwnHandles = 300;

    private const int FewestLines = 50;

    private const long MostBytesOfOnePlace = 40_000_000, MostBytesInAll = 100_000_000;

    private static readonly TimeSpan LongestBetweenCounts = TimeSpan.FromSeconds(1);

    private readonly Dictionary<string, Party> parties = [];
    private int count, cameSinceCount;
    private volatile int leaving;
    private long bytes, countedAt;

    /// <summary>Beside those who are here, so many may be on their way in or out; see <see cref="Gate"/>.</summary>
    public int MostOnTheWay => mostInAll / 2;

    /// <summary>
    /// Who had to go before he said anything, and isn't cleared away yet. Who has spoken doesn't count: he has paid, and what he asked for may take long.
    /// </summary>
    public int Leaving => leaving;

    /// <summary>For a server on this machine, which needs file handles for other things too.</summary>
    /// <exception cref="StartFailure">There are too few.</exception>
    public static Crowd For(ServerOptions options) => For(options, FileHandles());

    public static Crowd For(ServerOptions options, int fileHandles)
    {
        int most = Math.Min(MostLines, (fileHandles - OwnHandles) / 2);
        if (most < FewestLines)
            throw new StartFailure($"The server needs {OwnHandles + (2 * FewestLines)} open files, and the system allows it {fileHandles} (ulimit -n).");
        return new Crowd(options.BoundsStrangers ? Math.Min(1000, most / 4) : most, most);
    }

    /// <summary>
    /// One machine, or the largest network that one customer gets: he has as many addresses in it as he likes. Whom a provider gives less share it
    /// with neighbours, as others share an old address.
    /// </summary>
    public static string PlaceOf(IPAddress? address)
    {
        if (address is null) return "unknown";
        if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
        return address.AddressFamily == AddressFamily.InterNetworkV6 ? Convert.ToHexString(address.GetAddressBytes(), 0, NetworkBytes) : address.ToString();
    }

    /// <param name="sendAway">Ends the connection; called from any thread.</param>
    public Guest Enter(string place, Action sendAway)
    {
        var guest = new Guest(this, place, sendAway);
        List<Guest> gone = [];
        lock (parties)
        {
            if (!parties.TryGetValue(place, out var party)) parties[place] = party = new Party();
            party.Guests.AddLast(guest.Seat);
            (guest.Line, guest.LongBodies, guest.Answers, guest.Told) = (party.Line, party.LongBodies, party.Answers, party.Told);
            count++;
            if (party.Guests.Count > mostOfOnePlace || count > mostInAll) CountPlayers();
            if (party.Others > mostOfOnePlace) gone = party.LeastMissed(amongPlayers: false);
            else if (count > mostInAll) gone = LeastMissed();
            foreach (var one in gone)
            {
                Remove(one);
                if (one.IsLeaving = !one.HasSpoken) leaving++;
            }
        }
        gone.ForEach(one => one.SendAway());
        return guest;
    }

    private static int FileHandles()
    {
        const string limits = "/proc/self/limits", line = "Max open files";
        string? found = File.Exists(limits) ? File.ReadLines(limits).FirstOrDefault(one => one.StartsWith(line, StringComparison.Ordinal)) : null;
        return int.TryParse(found?[line.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0], out int most) ? most : 4000;
    }

    private void Leave(Guest guest)
    {
        lock (parties)
        {
            Remove(guest);
            if (guest.IsLeaving) leaving--;
        }
    }

    private void Hold(Guest guest, int more)
    {
        List<Guest> gone = [];
        lock (parties)
        {
            if (guest.IsGone) return;
            var party = parties[guest.Place];
            if (guest.Bytes == 0) guest.Since = Stopwatch.GetTimestamp();
            guest.Bytes += more;
            party.Bytes += more;
            bytes += more;
            if (more <= 0) return;
            while (party.Bytes > MostBytesOfOnePlace) SendAway(party.SlowestHolder());
            while (bytes > MostBytesInAll) SendAway(SlowestHolder());
        }
        gone.ForEach(one => one.SendAway());

        void SendAway(Guest one)
        {
            Remove(one);
            gone.Add(one);
        }
    }

    /// <summary>
    /// Everybody's messages wait for this, and hundreds may come in a second who had to go and come again. So it isn't done for each: moves once
    /// waited for half a minute.
    /// </summary>
    private void CountPlayers()
    {
        if (++cameSinceCount < mostInAll / 100 && Stopwatch.GetElapsedTime(countedAt) < LongestBetweenCounts) return;
        (cameSinceCount, countedAt) = (0, Stopwatch.GetTimestamp());
        foreach (var party in parties.Values)
        {
            foreach (var guest in party.Guests) guest.CountsAsPlayer = guest.IsPlayer;
            party.Players = party.Guests.Count(static guest => guest.CountsAsPlayer);
            party.Regulars = party.Guests.Count(static guest => guest.CountsAsPlayer && guest.IsOfRegular);
        }
    }

    /// <summary>
    /// Newcomers of a hundred places take nothing from those who have really played, and these leave them half. Of newcomers the largest place is the
    /// one that counts. The others may be programs, at few places or many, each with little; but what honest people send is gone soon. Programs at a
    /// few places can let go and begin anew even sooner, so none of it goes from a place that holds much less than those with most of all bytes.
    /// Everybody waits for this choice, and it may be made hundreds of times a second.
    /// </summary>
    private Guest SlowestHolder()
    {
        List<(long Held, List<Guest> Lines)> regulars = [];
        List<Guest> largest = [];
        long ofRegulars = 0, most = 0;
        foreach (var party in parties.Values)
        {
            List<Guest> known = [], newcomers = [];
            long ofKnown = 0, held = 0;
            foreach (var guest in party.Guests)
            {
                if (guest.Bytes <= 0) continue;
                // Asked once: on other threads he may become one meanwhile.
                bool isOfRegular = guest.IsOfRegular;
                (isOfRegular ? known : newcomers).Add(guest);
                if (isOfRegular) ofKnown += guest.Bytes;
                else held += guest.Bytes;
            }
            if (ofKnown > 0) regulars.Add((ofKnown, known));
            ofRegulars += ofKnown;
            if (held > most) (most, largest) = (held, newcomers);
        }
        if (2 * ofRegulars <= bytes) return SlowestOf(largest);
        // What is held where an average byte is: thousands with hardly any make it no smaller.
        long usual = regulars.Sum(static place => place.Held * place.Held) / ofRegulars;
        return SlowestOf([.. regulars.Where(place => 2 * place.Held >= usual).SelectMany(static place => place.Lines)]);
    }

    private static long Sum(IEnumerable<Guest> lines) => lines.Sum(guest => guest.Bytes);

    /// <summary>
    /// A line that holds at least half of an even share, and so never one that holds little. An honest clip or picture passes in seconds, however
    /// large it is; only who means to hold it does so for long.
    /// </summary>
    private static Guest SlowestOf(IEnumerable<Guest> lines)
    {
        var (held, count) = (Sum(lines), lines.Count());
        return lines.Where(guest => guest.Bytes * count * 2 >= held).MinBy(guest => guest.Since)!;
    }

    private List<Guest> LeastMissed()
    {
        int others = parties.Values.Sum(static party => party.Others);
        // Each newcomer at a table has a line for the menu among the others. Where the tables have much more, somebody plays with himself, which costs
        // him nothing.
        if (parties.Values.Sum(static party => party.NewAtPlay) > others * 3 / 2)
            return parties.Values.MaxBy(static party => party.NewAtPlay)!.LeastMissed(amongPlayers: true);
        // A fifth is for those who come, however many play.
        bool amongPlayers = others < mostInAll / 5;
        return parties.Values.MaxBy(party => amongPlayers ? party.Players : party.Others)!.LeastMissed(amongPlayers);
    }

    private void Remove(Guest guest)
    {
        if (guest.IsGone) return;
        guest.IsGone = true;
        var party = parties[guest.Place];
        party.Guests.Remove(guest.Seat);
        if (guest.CountsAsPlayer) party.Players--;
        party.Bytes -= guest.Bytes;
        bytes -= guest.Bytes;
        count--;
        if (party.Guests.Count == 0) parties.Remove(guest.Place);
    }

    /// <summary>One connection. Disposed of when that ends.</summary>
    internal sealed class Guest(Crowd crowd, string place, Action sendAway) : IDisposable
    {
        private readonly CancellationTokenSource going = new();

        public string Place => place;

        /// <summary>Its encrypted hello has been answered. Thousands of its place may still wait for that.</summary>
        public bool IsGreeted { get; set; }

        /// <summary>It has reckoned a key with the server, which costs it something, too.</summary>
        public bool HasAgreed { get; set; }

        /// <summary>It has asked for something.</summary>
        public bool HasSpoken { get; private set; }

        /// <summary>Whoever waits for anything waits no longer than until then. So no line is longer than the crowd.</summary>
        public CancellationToken Gone => going.Token;

        /// <summary>Stands for it where it may be remembered after it has gone.</summary>
        public object Trace { get; } = new();

        /// <summary>For those of its place who haven't signed in.</summary>
        public SlowWork Line { get; internal set; } = null!;

        /// <summary>For the long bodies that come from its place without an account.</summary>
        public SlowWork LongBodies { get; internal set; } = null!;

        /// <summary>For all of its place.</summary>
        public AnswerLine Answers { get; internal set; } = null!;

        /// <inheritdoc cref="Purses.Tell"/>
        public AnswerLine Told { get; internal set; } = null!;

        /// <summary>So many bytes he may be told without a turn: his last one was longer than what he heard.</summary>
        public int ToldAhead { get; set; }

        /// <summary>Who has said with a request who he is, see <see cref="SignIn.FindExpected"/>. Until he has signed in, that account pays.</summary>
        public (string Account, bool IsRegular)? Expected { get; set; }

        public string? Payer => Connection?.Payer ?? Expected?.Account;

        /// <inheritdoc cref="Purses.Enter"/>
        public int Prepaid { get; set; }

        /// <summary>Once it is a socket.</summary>
        public Connection? Connection { get; set; }

        public Standing Standing => Connection?.Standing ?? Standing.Stranger;

        /// <summary>In which line what it says waits. Whoever plays goes first with his moves, and with nothing dearer.</summary>
        public Standing StandingWith(Price price) =>
            Standing == Standing.Playing && price <= Price.Move ? IsOfRegular ? Standing.RegularPlaying : Standing.Playing
            : IsOfRegular ? Standing.Regular
            : Standing == Standing.Stranger ? Standing.Stranger : Standing.Known;

        /// <summary>Whoever has signed in as another than he said at the door has lent him his name.</summary>
        internal bool IsOfRegular =>
            Connection is { IsOfRegular: true } || (Expected is { IsRegular: true, Account: var account } && Payer == account);

        /// <summary>Sits at a game that runs, or has really played and is in the menu.</summary>
        internal bool IsPlayer => Standing == Standing.Playing || Connection is Session { IsOfRegular: true };

        /// <summary>It was one when they were last counted.</summary>
        internal bool CountsAsPlayer { get; set; }

        internal long Bytes { get; set; }

        /// <summary>When it began to hold them.</summary>
        internal long Since { get; set; }

        internal bool IsGone { get; set; }

        /// <inheritdoc cref="Crowd.Leaving"/>
        internal bool IsLeaving { get; set; }

        /// <summary>In the list of its place.</summary>
        internal LinkedListNode<Guest> Seat => field ??= new(this);

        /// <param name="bytes">Less than none when they are gone.</param>
        public void Hold(int bytes) => crowd.Hold(this, bytes);

        public void Speak() => HasSpoken = true;

        /// <summary>The other side has ended it. What a player said last still counts, however long it has to wait.</summary>
        public void HangUp()
        {
            if (Standing == Standing.Stranger) going.Cancel();
        }

        public void Dispose()
        {
            going.Cancel();
            crowd.Leave(this);
        }

        internal void SendAway()
        {
            going.Cancel();
            sendAway();
        }
    }

    private sealed class Party
    {
        /// <summary>In the order in which they came.</summary>
        public LinkedList<Guest> Guests { get; } = [];

        /// <inheritdoc cref="Guest.CountsAsPlayer"/>
        public int Players { get; set; }

        /// <summary>Those among the players who have really played.</summary>
        public int Regulars { get; set; }

        public int NewAtPlay => Players - Regulars;

        public int Others => Guests.Count - Players;

        public SlowWork Line { get; } = new(mostAtOnce: 1, turnOfFirst: 3);

        public SlowWork LongBodies { get; } = new(mostAtOnce: 2);

        public AnswerLine Answers { get; } = new();

        public AnswerLine Told { get; } = new();

        public long Bytes { get; set; }

        /// <summary>Of those who have really played, or of all others, whoever hold more together.</summary>
        public Guest SlowestHolder() => SlowestOf(Guests.Where(guest => guest.Bytes > 0).GroupBy(guest => guest.IsOfRegular).MaxBy(Sum)!);

        /// <summary>
        /// One of the most numerous kind. Of those at a table it is the last, or a program that takes thousands of seats would end others' games. Else
        /// the first who came has had his time, and whoever holds all connections of a school keeps nobody out. Of hundreds a few go at once, for the
        /// next who come.
        /// </summary>
        public List<Guest> LeastMissed(bool amongPlayers)
        {
            var playing = Guests.Where(guest => guest.Standing == Standing.Playing).Select(guest => guest.Connection?.Payer).ToHashSet();
            var kind = Guests
                .GroupBy(guest => (
                    guest.IsPlayer, guest.Standing, guest.IsGreeted, guest.HasAgreed, guest.HasSpoken, guest.IsOfRegular,
                    playing.Contains(guest.Connection?.Payer)))
                .MaxBy(kind => (kind.Key.IsPlayer == amongPlayers, kind.Count()))!;
            int some = 1 + (kind.Count() / 100);
            return kind.Key.Standing switch
            {
                Standing.Playing => [.. kind.TakeLast(some)],
                // To come costs nothing, so thousands may in a second, and everybody's messages wait for this choice. With the very first of them
                // nobody would get in who needs longer to speak than they to come.
                Standing.Stranger => [.. kind.Take((kind.Count() + 1) / 2).Shuffle().Take(1 + (kind.Count() / 10))],
                _ => [.. kind.Take(some)],
            };
        }
    }
}
