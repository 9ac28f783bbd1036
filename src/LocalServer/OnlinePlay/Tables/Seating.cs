using Board;
using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>Who is to sit down: an account, be it a person's or a resident's, or a nameless bot.</summary>
public sealed record Entrant(string? UserId, bool IsEasy = false)
{
    /// <summary>How well a bot plays. A resident plays by the level of its account.</summary>
    public int Level { get; init; } = ComputerSeat.Beginner;

    public static Entrant Bot(bool isEasy = false) => new(null, isEasy);
}

/// <summary>
/// Opens tables, for a search, a rematch, an invitation or a code. The caller has checked who may play there; two of whom one has blocked the other
/// get no table in any case.
/// </summary>
public sealed class Seating(
    Tables tables,
    Referee referee,
    Visitors visitors,
    Accounts accounts,
    Residents residents,
    ServerUrls urls,
    Friendships friendships,
    ServerClock clock,
    Random luck) : Feature
{
    /// <summary>A player leaves this seat of a finished game for another table.</summary>
    public event Action<Table, int>? MovesOn;

    /// <summary>The next table at which a person sits down begins like this: for developers and tests.</summary>
    public TableSetup? NextSetup { get; set; }

    /// <summary>
    /// Opens a table for two. A person who still plays at another one resigns there; a resident who plays with a person can't be seated. The stakes are
    /// taken when both are ready; a resident is given what it lacks.
    /// </summary>
    /// <param name="isPrivate">The two have chosen each other, by an invitation or a code.</param>
    /// <param name="age">How long ago the game has begun: whoever looks for one to watch finds residents in the middle of theirs.</param>
    /// <returns>What the first and the second client need to join the table.</returns>
    public (GameJoinData First, GameJoinData Second) Open(
        Room room, Entrant first, Entrant second, bool isPrivate = false, TableSetup? setup = null, TimeSpan age = default)
    {
        if (friendships.IsBlockBetween(first.UserId, second.UserId)) throw new Refusal("One of the two has blocked the other");
        Entrant[] entrants = [first, second];
        if (setup is null && entrants.Any(IsPerson)) (setup, NextSetup) = (NextSetup, null);
        foreach (string userId in entrants.Select(entrant => entrant.UserId).OfType<string>())
        {
            Unseat(userId);
            if (residents.IsResident(userId)) residents.TopUp(userId, room.Stake);
        }

        int firstSeat = setup?.FirstPlayersSeat ?? luck.Next(2);
        string[] tokens = [luck.NewToken(), luck.NewToken()];
        var position = setup?.Position ?? (room.Mode == GameMode.HYPERGAMMON ? PresetGames.Hypergammon : BoardPreset.StartingPosition);
        var table = new Table
        {
            Id = luck.NewId(),
            Room = room,
            IsPrivate = isPrivate,
            IsAmongFriends = friendships.AreFriends(first.UserId, second.UserId),
            Seats = BySeat([SeatFor(first, tokens[0]), SeatFor(second, tokens[1])]),
            Board = new TableBoard(BySeat(TableBoard.From(position).Seats)),
            CreatedAt = clock.Now - age,
            Clock = TableClock.Of(room.Mode, clock.Now - age),
            ChosenDice = new Queue<int>(OpeningBySeat(setup?.Dice ?? [])),
        };
        if (setup is not { IsOpponentObliging: true }) visitors.Plan(table);
        tables.Add(table);

        return (JoinData(firstSeat, tokens[0]), JoinData(1 - firstSeat, tokens[1]));

        T[] BySeat<T>(T[] pair) => [pair[firstSeat], pair[1 - firstSeat]];

        int[] OpeningBySeat(int[] dice) =>
            dice is [var one, var other, .. var rest] ? [.. BySeat([one, other]), .. one == other ? OpeningBySeat(rest) : rest] : dice;

        Seat SeatFor(Entrant entrant, string token)
        {
            var account = accounts.Find(entrant.UserId);
            return new Seat
            {
                UserId = entrant.UserId,
                TokenHash = Luck.HashOf(token),
                DiceId = account?.ActiveDiceId ?? 0,
                Computer = IsPerson(entrant) ? null : new ComputerSeat
                {
                    Level = account?.Level ?? entrant.Level,
                    IsEasy = entrant.IsEasy,
                    IsObliging = setup is { IsOpponentObliging: true },
                },
            };
        }

        GameJoinData JoinData(int seat, string token) => new()
        {
            GameServerURL = urls.Tables,
            GameId = table.Id,
            SeatId = seat,
            GameConnectToken = token,
            PlayersWereFriendsAtGameStartTime = table.IsAmongFriends,
        };
    }

    public override void Forget(string userId) => Unseat(userId);

    /// <summary>Takes a player from the table where he sat last: a game that still runs there is lost.</summary>
    private void Unseat(string userId) => tables.Change(tables.LastIdOf(userId), table =>
    {
        int seat = table.SeatOf(userId);
        if (table.Phase == TablePhase.Done) MovesOn?.Invoke(table, seat);
        else if (!residents.IsResident(userId) || !table.HasPeople())
        {
            // After a restart a loss counts only for who is back. He is: he goes to another table.
            table.Seats[seat].IsMissing = false;
            referee.Resign(table, seat);
        }
        // After a restart a resident doesn't wait for a player who may never come back.
        else if (!table.Clock.IsHalted) throw new Refusal("This resident plays with somebody else");
    });

    private bool IsPerson(Entrant entrant) => entrant.UserId is not null && !residents.IsResident(entrant.UserId);
}
