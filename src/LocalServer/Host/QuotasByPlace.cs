namespace LocalServer;

/// <summary>What costs the server something, and whoever asks for it nothing.</summary>
public enum Scarce
{
    NewGuest, LateGuest, NewRegular, LateRegular, NewClub, NewLogin, UploadedByte, KeptByte, PlayedByte, ResidentsLine, WrongGameCode, LoginMail, MailToOne,
    Password,
}

// Goes as soon as its last caller uses Limits.
public sealed partial class Quotas(ServerClock clock, ServerOptions options, Shelf<PlayRecord> records)
{
    private const string Everywhere = "everywhere";
    private const int PartWhenScarce = 10, PartOfGuestsWhenScarce = 2, PartOfRegular = 150, FewOfRegular = 5;

    /// <summary>
    /// Who has time makes thousands of regulars at one address, and could try a twentieth of all game codes in ten minutes. A whole school takes less.
    /// </summary>
    private const int TimesWithRegulars = 100;

    /// <summary>A hundred lines, or some games.</summary>
    private const int PartOfEvening = 1000;

    private readonly Dictionary<Scarce, (long Period, Dictionary<string, Party> Used)> periods = [];

    /// <param name="place">Null for the server's own.</param>
    /// <param name="account">Who wants it, where accounts have a part of their own.</param>
    public bool AreUsedUp(Scarce what, string? place, long wanted = 1, string? account = null)
    {
        if (what == Scarce.UploadedByte && !options.HasRoomForMedia()) return true;
        if (!options.BoundsStrangers) return false;
        place ??= "";
        var (_, ofOnePlace, inAll) = LimitOf(what);
        var used = UsedNow(what);
        bool isScarce = (used.GetValueOrDefault(Everywhere)?.Sum ?? 0) + wanted > inAll;
        // Ten places could else keep a whole class from beginning.
        long limit = !isScarce ? ofOnePlace : ofOnePlace / (what == Scarce.NewGuest ? PartOfGuestsWhenScarce : PartWhenScarce);
        if (!used.TryGetValue(place, out var there)) return wanted > limit;
        if (there.Sum + wanted <= limit) return false;
        if (account is null) return true;
        long share = limit / (there.Accounts.Count + 1), own = there.Accounts.GetValueOrDefault(account) + wanted;
        if (FillsDisk(what))
        {
            // Each may have a part of what is left, so all accounts that time brings fill no disk. Whoever has really
            // played always has his evening, and everybody else can still block somebody.
            bool isRegular = records.Of(account).IsOfRegular();
            long left = (limit * (isRegular ? 3 : 2)) - there.Sum;
            return own > (isRegular ? Math.Max(limit, 10 * left) : Math.Max(limit / 10, left)) / PartOfEvening;
        }
        if (own <= share) return false;
        return own > Math.Max(FewOfRegular, limit / PartOfRegular) || there.Sum >= limit * TimesWithRegulars || !records.Of(account).IsOfRegular();
    }

    public void Use(Scarce what, string? place, long count = 1, string? account = null)
    {
        var used = UsedNow(what);
        foreach (string one in new[] { Everywhere, place }.OfType<string>().Distinct())
        {
            if (!used.TryGetValue(one, out var party)) used[one] = party = new();
            party.Sum += count;
            // What fills the disk counts for nobody until his place has taken its part: he may have written all afternoon.
            if (account is null || one != place || (FillsDisk(what) && party.Sum <= LimitOf(what).OfOnePlace)) continue;
            party.Accounts[account] = party.Accounts.GetValueOrDefault(account) + count;
        }
    }

    private static bool FillsDisk(Scarce what) => what is Scarce.KeptByte or Scarce.PlayedByte;

    private static (TimeSpan Period, long OfOnePlace, long InAll) LimitOf(Scarce what) => what switch
    {
        Scarce.NewGuest => (TimeSpan.FromDays(1), 1500, 15_000),
        // When the day's are used up, a class still comes in so long.
        Scarce.LateGuest => (TimeSpan.FromMinutes(10), 30, 300),
        Scarce.NewRegular or Scarce.NewClub or Scarce.NewLogin => (TimeSpan.FromDays(1), 20, long.MaxValue),
        // A school becomes them in three days.
        Scarce.LateRegular => (TimeSpan.FromDays(1), 100, long.MaxValue),
        Scarce.UploadedByte => (TimeSpan.FromDays(1), 300_000_000, 1_000_000_000),
        Scarce.KeptByte => (TimeSpan.FromDays(1), 10_000_000, long.MaxValue),
        // Whoever likes can ask for them, and they come to somebody else.
        Scarce.MailToOne => (TimeSpan.FromHours(1), 3, long.MaxValue),
        // Tables are swept away after a day.
        Scarce.PlayedByte => (TimeSpan.FromDays(1), 100_000_000, long.MaxValue),
        // Twenty for each of a school. Strangers may add twenty lines of their own to each.
        Scarce.ResidentsLine => (TimeSpan.FromDays(1), 10_000, long.MaxValue),
        _ => (TimeSpan.FromMinutes(10), 30, long.MaxValue),
    };

    private Dictionary<string, Party> UsedNow(Scarce what)
    {
        long period = clock.Now.Ticks / LimitOf(what).Period.Ticks;
        if (!periods.TryGetValue(what, out var known) || known.Period != period) periods[what] = known = (period, []);
        return known.Used;
    }

    /// <summary>What one place has used, and each account there.</summary>
    private sealed class Party
    {
        public long Sum { get; set; }

        public Dictionary<string, long> Accounts { get; } = [];
    }
}
