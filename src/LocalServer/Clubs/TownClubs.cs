using DataMainServer.ClubService;

namespace LocalServer;

[DataFile("resident-clubs.json")]
public sealed record TownClubRules(TownClub[] Clubs) : IChecked
{
    public void Check(DataCheck check)
    {
        int languages = check.Files.Read<PhraseBook>("phrase-book.json").Languages.Length;
        check.Distinct(Clubs, club => LocalServer.Clubs.KeyOf(club.Name), "the name");
        foreach (var club in Clubs)
        {
            check.That(club is { Members: > 0, Rank: >= 1 and <= 15 }, club.Name, "it needs a member, and a rank from 1 to 15");
            check.That(club.Description.Length == languages, club.Name, "it needs a description in every language of the phrase book");
        }
    }
}

/// <param name="Trophies">How often it has been first, second and third.</param>
/// <param name="Description">In the order of the phrase book's languages. The first is stored.</param>
public sealed record TownClub(
    string Name, int Emblem, string Country, int Members, int MinLevel, bool OnRequest, int Rank, int[] Trophies, string[] Description);

/// <summary>Founds the clubs that a new town begins with, and adds each day what the residents in clubs have won.</summary>
public sealed class TownClubs(
    TownClubRules rules,
    Town town,
    Clubs clubs,
    ClubWinnings winnings,
    ClubRankings rankings,
    ClubChatLog chat,
    PhraseBook phraseBook,
    Residents residents,
    Accounts accounts,
    Rooms rooms,
    Shelf<TownClubs.Founded> shelf,
    ServerClock clock,
    ServerOptions options,
    Random luck) : Feature
{
    private const int MembersForAnOfficer = 5, RemarksAtFirst = 3, MostWinsInADay = 5;

    /// <summary>After a long time off only the last days are drawn: rankings show this month and last week.</summary>
    private const int DaysWorthDrawing = 40;

    public DateTime FoundedAt => shelf.Find(Shelf.House)!.At;

    public override void Start()
    {
        if (shelf.Find(Shelf.House) is null) Found();
        if (!options.ResidentsHaveHabits) return;
        rankings.DayEnded += day =>
        {
            if (day > clock.Now.AddDays(-DaysWorthDrawing)) DrawWinnings(day, luck);
        };
    }

    private void Found()
    {
        shelf.Put(Shelf.House, new Founded(clock.Now));
        var seeded = new Random(town.Seed);
        Account[] free = [.. accounts.Residents().Where(account => clubs.MemberOf(account.Id) is null)];
        seeded.Shuffle(free);
        // Clubs for high levels choose first, for few residents can join them.
        foreach (var plan in rules.Clubs.OrderByDescending(plan => plan.MinLevel))
        {
            var entry = plan.OnRequest ? MemberAquireMethod.RequestInvitation : MemberAquireMethod.Join;
            var club = new Club(
                luck.NewId(), plan.Name, plan.Emblem, plan.Country, plan.MinLevel,
                entry, plan.Description[0], ClubMemberRank.Officer_InvitesExpels, plan.Rank);
            Account[] members =
            [
                .. free.Where(account => account.Level >= club.RequiredLevel).OrderBy(account => account.Country != club.Country)
                    .Take(plan.Members).OrderByDescending(account => account.Level),
            ];
            if (members.Length == 0 || clubs.Named(plan.Name) is not null) continue;
            free = [.. free.Except(members)];
            Found(club, plan, members, seeded);
        }
        for (var day = Days.WeekOf(clock.Now.AddDays(-7)).From; day < clock.Now.Date; day = day.AddDays(1)) DrawWinnings(day, seeded);
    }

    private void Found(Club club, TownClub plan, Account[] members, Random seeded)
    {
        clubs.Store(club);
        foreach (var (place, account) in members.Index())
        {
            var rank = place == 0 ? ClubMemberRank.Leader
                : place <= members.Length / MembersForAnOfficer ? club.OfficerPowers : ClubMemberRank.NormalMember;
            clubs.Store(new Member(account.Id, club.Id, rank, clock.Now.AddDays(-14 - account.Level)));
        }
        foreach (var (trophy, count) in ClubRankings.Trophies.Zip(plan.Trophies))
        {
            for (int i = 0; i < count; i++) clubs.GiveTrophy(club.Id, trophy);
        }
        Phrase[] remarks = [.. phraseBook.Remarks];
        seeded.Shuffle(remarks);
        foreach (var (place, (speaker, remark)) in members.Zip(remarks).Take(RemarksAtFirst).Index())
            chat.Say(club.Id, speaker.Id, phraseBook.Say(remark, speaker.Language), SpokeAt(speaker.Id, (place + 1.0) / (RemarksAtFirst + 1)));
    }

    /// <summary>A moment while this resident was last online.</summary>
    /// <param name="share">How much of that stay had passed, from 0 to 1.</param>
    private DateTime SpokeAt(string residentId, double share)
    {
        var resident = residents.Find(residentId)!;
        var came = resident.CameBefore(clock.Now);
        var stayed = clock.Now - came;
        return came + (share * (stayed < resident.Stays ? stayed : resident.Stays));
    }

    /// <summary>Adds a day's winnings for the residents who haven't won anything in a game that was played.</summary>
    private void DrawWinnings(DateTime day, Random draw)
    {
        foreach (var club in clubs.OfResidents())
        {
            var counted = winnings.ByMember(club.Id, Days.Of(day));
            foreach (var account in clubs.ResidentsOf(club.Id).Where(account => !counted.ContainsKey(account.Id)))
            {
                int wins = (int)Math.Round(residents.Find(account.Id)!.Diligence * draw.Next(MostWinsInADay + 1));
                long coins = Enumerable.Range(0, wins).Sum(_ => rooms.UsualAt(account.Level, draw).Stake);
                if (coins > 0) winnings.Add(club.Id, account.Id, day, coins);
            }
        }
    }

    [StoredAs("TownClubs.Founded")]
    public sealed record Founded(DateTime At);
}
