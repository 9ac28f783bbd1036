using DataMainServer;

namespace LocalServer;

/// <summary>Who lives in the town, each with a past that fits its level. All of it is drawn from one seed, so it can be had again.</summary>
public sealed class Founding(Town town, Accounts accounts, AccountRules rules, Ledger ledger, Rooms rooms, Shelf<PlayRecord> records)
{
    /// <summary>A resident's history tells no more games than this, however many its level took.</summary>
    private const int MostGames = 400;

    private const int RollsInAGame = 24;

    /// <summary>Residents below this level play the more seldom the lower they are.</summary>
    private const double DiligentLevel = 15;

    /// <summary>Makes the residents. Those who live here already get back the level, the coins and the record with which they came.</summary>
    public List<Resident> Found()
    {
        var luck = new Random(town.Seed);
        (Homeland Land, string Name, int Gender)[] people =
        [
            .. town.Homelands.SelectMany(
                land => land.Women.Select(name => (land, name, 0)).Concat(land.Men.Select(name => (land, name, 1)))),
        ];
        luck.Shuffle(people);

        var settled = accounts.Residents().ToLookup(account => account.Name);
        var residents = new List<Resident>();
        foreach (var (place, (land, name, gender)) in people.Index())
        {
            // Many beginners and few masters, and somebody for every room.
            int level = 1 + (int)Math.Round(Math.Pow(place / (people.Length - 1.0), 1.8) * (town.HighestLevel - 1));
            int age = level * luck.Next(2, 6);
            string avatar = Avatar(face: (2 * luck.Next(town.Faces / 2)) + gender, glasses: luck.Chance(0.7) ? 0 : luck.Next(1, 3));
            int xp = luck.Next(rules.XpPerLevel * level);
            string id = (settled[name].FirstOrDefault() ?? accounts.Create(guest => guest with
            {
                IsResident = true,
                CreatedAt = guest.CreatedAt.AddDays(-age),
                Name = name,
                AvatarData = avatar,
                Country = land.Country,
                Language = land.Language,
                Level = level,
            })).Id;
            long coins = rules.StartCoins + (rooms.DearestAt(level).Stake * luck.Next(4, 30)) + (50 * luck.Next(40));
            long missing = coins - accounts.Change(id, account => account with { Level = level, Xp = xp }).Coins;
            ledger.GiveCoins(id, Math.Max(0, missing), CoinChangeReason.ACCOUNT_CREATION);
            ledger.TryTakeCoins(id, Math.Max(0, -missing), CoinChangeReason.ADMIN_MODIFICATION);
            records.Put(id, PastOf(level, luck));
            var (comesAt, stays) = (TimeSpan.FromMinutes(luck.Next(24 * 60)), TimeSpan.FromMinutes(luck.Next(3 * 60, 11 * 60)));
            double diligence = luck.NextDouble() * Math.Min(1, level / DiligentLevel);
            residents.Add(new Resident(id, comesAt, stays, diligence, Sociability: luck.NextDouble()));
        }
        return residents;
    }

    /// <summary>As the client writes it: its marker, then face and glasses as one character each.</summary>
    private static string Avatar(int face, int glasses) => $"2{(char)(face + 1)}{(char)(glasses + 1)}0";

    private static PlayRecord PastOf(int level, Random luck)
    {
        var record = new PlayRecord();
        int games = Math.Min(MostGames, (level - 1) * luck.Next(3, 8));
        for (int i = 0; i < games; i++) record.Count(luck.Chance(0.44 + (level * 0.002)), DrawnGames.DrawWinType(luck));
        if (games == 0) return record;

        double usual = games * RollsInAGame / 36.0;
        for (int roll = 0; roll < 36; roll++)
            record.CountRoll((roll / 6) + 1, (roll % 6) + 1, (int)Math.Round(usual + (Math.Sqrt(usual) * ((luck.NextDouble() * 3) - 1.5))));
        return record;
    }
}
