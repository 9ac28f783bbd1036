/*
 * Translates events of an online game into quest events. Initialize hooks both players'
 * controllers, the memory of the player's own turns and the end of the game; the Count methods
 * then send one event for each quest type that applies. The data provider must already hold the
 * game's seats when Initialize runs, since they select the controllers.
 */
using DataGameServer;
using Engine;
using static DataMainServer.Quests.QuestType;

namespace Game;

/// <summary>Tells the quests what happens in the player's own online game.</summary>
public sealed class NetworkGameQuestObserver : IInitializable
{
    [Inject] private readonly IQuestEventHandler quests = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;
    [Inject] private readonly OwnTurnMemory ownTurn = null!;
    [Inject] private readonly NetworkGameDataProvider dataProvider = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;

    /// <summary>All that it listens to ends with the scene.</summary>
    public void Initialize()
    {
        var opponent = gameController.GetControllerBySeat(dataProvider.Data.OpponentUserSeatId);
        gameController.GetControllerBySeat(dataProvider.Data.MySeatId).OnDiceRollDone += CountRoll;
        ownTurn.OnHits += CountHits;
        opponent.OnBeforeTurnDone += _ =>
        {
            // Asked before the turn is over, while the roll can still be read. Counts only if no
            // die could be used; a missing roll state gives null, which is not true and so counts
            // nothing.
            if (opponent.DiceRollState?.AreAllUnconsumed() == true) quests.HandleQuestEvent(BLOCK_OPPONENT);
        };
        gameController.OnGameEnded += CountEnd;
    }

    private void CountRoll(int[] dice)
    {
        if (dice[0] != dice[1]) return;
        quests.HandleQuestEvent(ROLL_DOUBLE);
        // A double six counts twice, as a double and as a 66; a double three only as a double.
        if (dice[0] == 6) quests.HandleQuestEvent(ROLL_66);
    }

    private void CountHits(int hits)
    {
        // One event per checker, as the handler takes no amount: two hits in one report send two
        // events.
        for (int i = 0; i < hits; i++) quests.HandleQuestEvent(HIT_CHECKERS);
    }

    private void CountEnd(GameWonEvt end)
    {
        // A void game counts for nothing, not even as played.
        if (end.IsVoid()) return;
        var game = dataProvider.Data;
        quests.HandleQuestEvent(PLAY_GAMES);
        if (game.MatchData?.MatchType == MatchType.RANKED_TOURNAMENT) quests.HandleQuestEvent(PLAY_TOURNAMENT_GAME);
        if (game.MatchData?.MatchType == MatchType.ARENA) quests.HandleQuestEvent(PLAY_ARENA_GAME);
        if (game.OpponentUserRep?.UserId is { } other && friendsManager.IsYourFriend(other)) quests.HandleQuestEvent(PLAY_WITH_A_FRIEND);
        // Everything above counts for a loser too, everything below only for the winner. A gammon
        // won in a ranked tournament against a friend, hitting but never being hit, sends six
        // events: played, tournament, friend, won, not hit, gammon.
        if (end.SeatId != game.MySeatId) return;
        quests.HandleQuestEvent(WIN_GAMES);
        if (!ownTurn.WasHit) quests.HandleQuestEvent(WIN_WITHOUT_GETTING_HIT);
        if (!ownTurn.HasHit) quests.HandleQuestEvent(WIN_WITHOUT_HITTING);
        if (end.GameWinType == GameWinType.GAMMON) quests.HandleQuestEvent(WIN_GAMES_GAMMON);
        // The win type has a single value, so a backgammon does not also count as a gammon.
        if (end.GameWinType == GameWinType.BACKGAMMON) quests.HandleQuestEvent(WIN_GAMES_BACKGAMMON);
    }
}
