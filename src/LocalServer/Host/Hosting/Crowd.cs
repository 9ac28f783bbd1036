using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace LocalServer;

/// <summary>
/// Everybody who has a connection, also who says nothing on it, and the bytes that the server holds for him. There is room for so many
/// of one place and so many of all. When it is full, one has to go of the place that takes most, and never a newcomer from elsewhere. Players
/// weigh little: where many share an address, they aren't the ones who fill it, and keep out nobody. Nor does anybody else there keep out
/// newcomers, who are few at a time.
/// </summary>
internal sealed class Crowd(int mostOfOnePlace, int mostInAll)
{
    /// <summary>Of an IPv6 address.</summary>
    private const int NetworkBytes = 6;

    private const int WeightOfStranger = 10, WeightOfPlayer = 1;

    private const long MostBytesOfOnePlace = 40_000_000, MostBytesInAll = 100_000_000;

    private readonly Dictionary<string, Party> parties = [];
    private int count;
    private long bytes;

    /// <summary>For a server on this machine, which needs file handles for other things too.</summary>
    public static Crowd For(ServerOptions options)
    {
        int most = Math.Min(5000, FileHandles() / 2);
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
        Guest? gone = null;
        lock (parties)
        {
            if (!parties.TryGetValue(place, out var party)) parties[place] = party = new Party();
            party.Guests.Add(guest);
            guest.Line = party.Line;
            count++;
            if (party.Guests.Count > mostOfOnePlace && party.LeastMissed() is var (least, weight) && weight > mostOfOnePlace * WeightOfStranger)
                gone = least;
            else if (count > mostInAll) gone = LeastMissed();
            if (gone is not null) Remove(gone);
        }
        gone?.SendAway();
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
        lock (parties) Remove(guest);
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
            while (bytes > MostBytesInAll) SendAway(parties.Values.MaxBy(party => party.Bytes)!.SlowestHolder());
        }
        gone.ForEach(one => one.SendAway());

        void SendAway(Guest one)
        {
            Remove(one);
            gone.Add(one);
        }
    }

    /// <summary>Only those places are weighed that could be it, or a flood of newcomers would cost much.</summary>
    private Guest LeastMissed()
    {
        var (gone, most) = ((Guest?)null, 0);
        foreach (var party in parties.Values.OrderByDescending(party => party.Guests.Count)
            .TakeWhile(party => party.Guests.Count * WeightOfStranger > most))
        {
            var (guest, weight) = party.LeastMissed();
            if (weight > most) (gone, most) = (guest, weight);
        }
        return gone!;
    }

    private void Remove(Guest guest)
    {
        if (guest.IsGone) return;
        guest.IsGone = true;
        var party = parties[guest.Place];
        party.Guests.Remove(guest);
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

        /// <summary>It has asked for something.</summary>
        public bool HasSpoken { get; private set; }

        /// <summary>Whoever waits for anything waits no longer than until then. So no line is longer than the crowd.</summary>
        public CancellationToken Gone => going.Token;

        /// <summary>Stands for it where it may be remembered after it has gone.</summary>
        public object Trace { get; } = new();

        /// <summary>For those of its place who haven't signed in.</summary>
        public SlowWork Line { get; internal set; } = null!;

        /// <inheritdoc cref="Purses.Enter"/>
        public int Prepaid { get; set; }

        /// <summary>Once it is a socket.</summary>
        public Connection? Connection { get; set; }

        public Standing Standing => Connection?.Standing ?? Standing.Stranger;

        internal long Bytes { get; set; }

        /// <summary>When it began to hold them.</summary>
        internal long Since { get; set; }

        internal bool IsGone { get; set; }

        /// <param name="bytes">Less than none when they are gone.</param>
        public void Hold(int bytes) => crowd.Hold(this, bytes);

        public void Speak() => HasSpoken = true;

        /// <summary>The other side has ended it. What a player said last still counts, however long it has to wait.</summary>
        public void HangUp()
        {
            if (Standing == Standing.Stranger) going.Cancel();
        }

        public void Dispose() => crowd.Leave(this);

        internal void SendAway()
        {
            going.Cancel();
            sendAway();
        }
    }

    private sealed class Party
    {
        /// <summary>In the order in which they came.</summary>
        public List<Guest> Guests { get; } = [];

        public SlowWork Line { get; } = new(mostAtOnce: 1, turnOfFirst: 3);

        public long Bytes { get; set; }

        /// <summary>
        /// Of those who hold at least half of an even share, and so never who holds little. An honest clip or picture passes in seconds, however
        /// large it is; only who means to hold it does so for long.
        /// </summary>
        public Guest SlowestHolder() => Guests.Where(guest => guest.Bytes * Guests.Count * 2 >= Bytes).MinBy(guest => guest.Since)!;

        /// <summary>
        /// One of the most numerous kind there. The first who came has had his time, so whoever holds all connections of a school keeps nobody
        /// out. A player goes only when hardly anybody else is there, and then the last: a program that takes thousands of seats shall end
        /// nobody's game.
        /// </summary>
        public (Guest Guest, int Weight) LeastMissed()
        {
            var players = Players();
            int weightOfOthers = (Guests.Count - players.Count) * WeightOfStranger, weightOfPlayers = players.Count * WeightOfPlayer;
            var gone = weightOfPlayers > weightOfOthers
                ? Guests.FindLast(players.Contains)
                : Guests.Where(guest => !players.Contains(guest))
                    .GroupBy(guest => (guest.HasSpoken, IsSignedIn: guest.Standing > Standing.Stranger)).MaxBy(kind => kind.Count())!.First();
            return (gone!, weightOfOthers + weightOfPlayers);
        }

        /// <summary>Who sits at a table, or has really played, has one menu and one table. Whatever else his account holds is nobody's game.</summary>
        private HashSet<Guest> Players()
        {
            var accounts = Guests
                .Where(guest => guest.Standing == Standing.Playing || guest.Connection is Session { IsOfRegular: true })
                .Select(guest => guest.Connection!.Payer).ToHashSet();
            return [.. Guests
                .Where(guest => guest.Connection?.Payer is { } account && accounts.Contains(account))
                .GroupBy(guest => (guest.Connection!.Payer, guest.Connection is Session)).Select(own => own.Last())];
        }
    }
}
