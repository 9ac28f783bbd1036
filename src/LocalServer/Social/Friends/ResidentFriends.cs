using DataMainServer.Friends;
using WireRecords;

namespace LocalServer;

/// <summary>All but the shyest residents accept a request for friendship, and after a game one of them may ask first.</summary>
public sealed class ResidentFriends(
    FriendRequests requests, FriendNews friendNews, Residents residents, Shelf<ResidentFriends.Approaches> approaches, Lazy<Tables> tables,
    Errands errands, ServerClock clock, ServerOptions options, Random luck)
    : Feature, IErrandRunner<ResidentFriends.Answer>, IErrandRunner<ResidentFriends.Ask>, IErrandRunner<ResidentFriends.TakeBack>
{
    /// <summary>A resident less sociable than this wants no friends.</summary>
    public const double Shy = 0.12;

    private const double ChanceOfAsking = 0.4;

    private static readonly TimeSpan BetweenRequests = TimeSpan.FromDays(6);

    /// <summary>A resident takes its request back after this time, when the next evening is over. Until then each start of the game shows it.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromHours(30);

    public override void ResidentHears(Session resident, TBase push)
    {
        if (push is FriendRequestCancelledEvt { User.UserId: { } gone }) errands.Cancel(new Answer(resident.UserId, gone));
        if (push is not FriendRequestReceivedEvt { User.UserId: { } asker }) return;
        // A resident who has just played with this player is online, whatever its habits say.
        bool haveMet = tables.Value.LastIdOf(asker) is { } table && table == tables.Value.LastIdOf(resident.UserId);
        var untilItComes = haveMet || friendNews.IsHere(resident.UserId)
            ? TimeSpan.Zero
            : residents.Find(resident.UserId)!.UntilItComes(clock.Now);
        errands.After(untilItComes + luck.Seconds(8, 40), new Answer(resident.UserId, asker));
    }

    public override void GameFinished(FinishedGame game)
    {
        if (!options.ResidentsHaveHabits || game.IsDrawn) return;
        var seats = game.Players.Select(player => player.UserId).ToLookup(residents.IsResident);
        if (seats[true].ToList() is not [var residentId] || seats[false].ToList() is not [var personId]) return;
        double sociability = residents.Find(residentId)!.Sociability;
        if (sociability >= Shy && luck.Chance(sociability * ChanceOfAsking))
            errands.After(luck.Seconds(15, 40), new Ask(residentId, personId));
    }

    public void Run(Answer errand, DateTime due)
    {
        var caller = residents.SessionOf(errand.ResidentId);
        if (residents.Find(errand.ResidentId)!.Sociability < Shy)
            requests.RejectFriendRequest(caller, new() { TargetUserId = errand.AskerId });
        else requests.AcceptFriendRequest(caller, new() { TargetUserId = errand.AskerId });
    }

    /// <summary>A resident asks a player once. Within a few days, and while another resident's request waits, nobody else does.</summary>
    public void Run(Ask errand, DateTime due)
    {
        var earlier = approaches.Of(errand.PersonId);
        if (clock.Now < earlier.LastAt + BetweenRequests || requests.AskersOf(errand.PersonId).Exists(residents.IsResident)
            || !earlier.By.Add(errand.ResidentId))
            return;
        earlier.LastAt = clock.Now;
        approaches.Put(errand.PersonId, earlier);
        requests.SendFriendRequest(residents.SessionOf(errand.ResidentId), new() { TargetUserId = errand.PersonId });
        errands.After(Patience, new TakeBack(errand.ResidentId, errand.PersonId));
    }

    public void Run(TakeBack errand, DateTime due) =>
        requests.CancelFriendRequest(residents.SessionOf(errand.ResidentId), new() { TargetUserId = errand.PersonId });

    [StoredAs("ResidentFriends.Answer")]
    public sealed record Answer(string ResidentId, string AskerId);

    [StoredAs("ResidentFriends.Ask")]
    public sealed record Ask(string ResidentId, string PersonId);

    [StoredAs("ResidentFriends.TakeBack")]
    public sealed record TakeBack(string ResidentId, string PersonId);

    [StoredAs("ResidentFriends.Approaches")]
    public sealed class Approaches
    {
        public HashSet<string> By { get; init; } = [];

        public DateTime LastAt { get; set; }
    }
}
