/*
 * Counts wins per group and bet id, and lets a player claim the group's board once every count is
 * met. GameFinished picks the games that matter and passes them to Count, which stores the win and
 * pushes the new progress. Snapshots, pushes and ClaimBoard all derive their figures from the
 * stored wins and the goals through ProgressOf. The position of an entry in WinsInRooms is its bet
 * id, so reordering the data would reassign the players' wins.
 */
using DataMainServer.Auth;
using DataMainServer.BoardsForWins;
using DataMainServer.CollectablesService;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

/// <param name="WinsInRooms">In each of them, by their bet ids.</param>
/// <param name="WinsInArena">0 for a group that has none.</param>
public sealed record BoardGoal(int Group, int[] WinsInRooms, int WinsInArena)
{
    /// <summary>
    /// Null if the catalogue has no board for the group. Check rejects such a goal, and the code
    /// below relies on that where it writes Board!.
    /// </summary>
    public CatalogueItem? Board => ItemCatalogue.Of(BoardsCollectablesId).FirstOrDefault(board => board.BoundGroupId == Group);
}

[DataFile("boards-for-wins.json")]
public sealed record BoardsForWinsRules(BoardGoal[] Goals) : IChecked
{
    /// <summary>The client's view has so many rows, and so many checkmarks in each.</summary>
    private const int MostRooms = 3, MostWins = 5;

    public void Check(DataCheck check)
    {
        // The groups become dictionary keys in ProgressOf, where a duplicate would throw.
        check.Distinct(Goals, goal => goal.Group, "the group");
        foreach (var goal in Goals)
        {
            string entry = $"group {goal.Group}";
            check.That(goal.Board is not null, entry, "the catalogue has no board for it");
            check.That(goal.WinsInRooms.Length is >= 1 and <= MostRooms, entry, $"it has 1 to {MostRooms} rooms");
            check.That(
                goal.WinsInRooms.All(wins => wins is >= 1 and <= MostWins) && goal.WinsInArena is >= 0 and <= MostWins,
                entry, $"a room asks for 1 to {MostWins} wins");
        }
    }
}

/// <summary>A few wins in each of a group's rooms and in its arena earn the board on which they are played.</summary>
public sealed class BoardsForWins(
    BoardsForWinsRules rules, Shelf<BoardsForWins.Wins> shelf, Collectables collectables, Accounts accounts, Sessions sessions)
    : Feature, IBoardsForWinsServiceHandler<Session>
{
    /// <summary>Stands for the arena among the bet ids.</summary>
    public const int Arena = -1;

    /// <summary>One win. The player is told only when it brings him closer to a board that he lacks.</summary>
    public void Count(string userId, int group, int betId)
    {
        // A group without a goal and a board already owned both end here, with nothing stored or
        // pushed.
        if (GoalOf(group) is not { } goal || collectables.Owns(userId, BoardsCollectablesId, goal.Board!.Id)) return;
        var wins = shelf.Of(userId);
        int now = wins.In(group, betId);
        // Counting stops at the goal. With WinsInRooms of [3, 5], bet id 1 counts up to 5 wins and
        // ignores a sixth. Bet id 2 has no entry, so it asks for 0 and never counts; an arena goal
        // of 0 works the same way.
        if (now >= (betId == Arena ? goal.WinsInArena : goal.WinsInRooms.ElementAtOrDefault(betId))) return;
        wins.ByRoom[Wins.KeyOf(group, betId)] = now + 1;
        shelf.Put(userId, wins);
        sessions.Of(userId).PushProgressMade(new ProgressMadeEvt { GroupId = group, BoardsForWinsProgress = ProgressOf(wins) });
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.BoardsForWinsProgress = ProgressOf(shelf.Of(account.Id));

    public override void GameFinished(FinishedGame game)
    {
        // Only a matched game with a winner who has a user id counts, and residents collect
        // nothing.
        if (game is not { IsMatched: true, IsDrawn: false, Winner.UserId: { } winner } || accounts.Get(winner).IsResident) return;
        // A bet room counts only outside events. The arena has no bet id of its own here, so its
        // wins are filed under the Arena constant.
        if (game.Room is { Kind: RoomKind.Bet, Event: null } or { Kind: RoomKind.Vip }) Count(winner, game.Room.Group, game.Room.BetId);
        else if (game.Room.Kind == RoomKind.Arena) Count(winner, game.Room.Group, Arena);
    }

    public ClaimBoardRes ClaimBoard(Session caller, ClaimBoardReq request)
    {
        var goal = GoalOf(request.GroupId) ?? throw new Refusal("This group has no board");
        var progress = ProgressOf(shelf.Of(caller.UserId), goal);
        // The arena is tested along with the rooms. If its goal is 0, it passes by itself, since 0
        // wins are not fewer than 0.
        if (progress.ProgressInRoomByBetId!.Values.Append(progress.ProgressInArena!).Any(room => room.WinsPlayerHasNow < room.RequiredWins))
            throw new Refusal("The board is not won yet");
        collectables.GiveCards(caller.UserId, new ItemCards(BoardsCollectablesId, goal.Board!.Id));
        return new();
    }

    public DEBUG_GiveProgressRes DEBUG_GiveProgress(Session caller, DEBUG_GiveProgressReq request)
    {
        // One call adds one win under the same limits as a real game, so it can't go beyond the
        // goal.
        Count(caller.UserId, request.GroupId, request.BetId);
        return new();
    }

    public DEBUG_ResetRes DEBUG_Reset(Session caller, DEBUG_ResetReq request)
    {
        // Wins in all groups are forgotten together, while boards already given stay with the
        // player.
        shelf.Remove(caller.UserId);
        return new();
    }

    /// <summary>
    /// Index pairs each required number with its position, which serves as the bet id for both the
    /// dictionary key and the lookup of wins.
    /// </summary>
    private static ProgressInGroup ProgressOf(Wins wins, BoardGoal goal)
    {
        return new()
        {
            ProgressInRoomByBetId = goal.WinsInRooms.Index().ToDictionary(room => room.Index, room => Of(room.Index, room.Item)),
            ProgressInArena = Of(Arena, goal.WinsInArena),
        };

        ProgressInRoom Of(int betId, int required) => new() { RequiredWins = required, WinsPlayerHasNow = wins.In(goal.Group, betId) };
    }

    private BoardsForWinsProgress ProgressOf(Wins wins) =>
        new() { ProgressInGroupByGroupId = rules.Goals.ToDictionary(goal => goal.Group, goal => ProgressOf(wins, goal)) };

    private BoardGoal? GoalOf(int group) => Array.Find(rules.Goals, goal => goal.Group == group);

    [StoredAs("BoardsForWins.Wins")]
    public sealed class Wins
    {
        public Dictionary<string, int> ByRoom { get; set; } = [];

        /// <summary>
        /// Group 2 with bet id 1 gives "2/1", and its arena "2/-1". These keys are stored, so the
        /// format is invariant and must stay as it is, or earlier wins would no longer be found.
        /// </summary>
        public static string KeyOf(int group, int betId) => FormattableString.Invariant($"{group}/{betId}");

        public int In(int group, int betId) => ByRoom.GetValueOrDefault(KeyOf(group, betId));
    }
}
