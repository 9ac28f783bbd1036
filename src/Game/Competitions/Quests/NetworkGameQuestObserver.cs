using DataGameServer;
using Engine;
using static DataMainServer.Quests.QuestType;

namespace Game;

/// <summary>Tells the quests what happens in the player's own online game.</summary>
public sealed class NetworkGameQuestObserver : IInitializable
{
    [Inject] private readonly IQuestEventHandler quests = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject] private readonly NetworkGameDataProvider dataProvider = null!;
    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    private ControllerBase me = null!, opponent = null!;
    private int mySeatId, turnStartOpponentBarCheckerCount;
    private bool gotHit, didHit;

    /// <summary>All that it listens to ends with the scene.</summary>
    public void Initialize()
    {
        mySeatId = dataProvider.Data.MySeatId;
        me = gameController.GetControllerBySeat(mySeatId);
        opponent = gameController.GetControllerBySeat(dataProvider.Data.OpponentUserSeatId);
        me.OnDiceRollDone += CountRoll;
        me.OnTurnActive += _ => BeginTurn();
        me.OnTurnDone += _ => CountHits();
        opponent.OnBeforeTurnDone += _ =>
        {
            if (opponent.DiceRollState?.AreAllUnconsumed() == true) quests.HandleQuestEvent(BLOCK_OPPONENT);
        };
        gameServer.GameService.OnGameWon += CountEnd;
    }

    private int OnBar(ControllerBase player) => homesAndBars.GetBar(player.Direction).Count;

    private void CountRoll(int[] dice)
    {
        if (dice[0] != dice[1]) return;
        quests.HandleQuestEvent(ROLL_DOUBLE);
        if (dice[0] == 6) quests.HandleQuestEvent(ROLL_66);
    }

    private void BeginTurn()
    {
        turnStartOpponentBarCheckerCount = OnBar(opponent);
        gotHit |= OnBar(me) > 0;
    }

    private void CountHits()
    {
        int hits = OnBar(opponent) - turnStartOpponentBarCheckerCount;
        didHit |= hits > 0;
        for (int i = 0; i < hits; i++) quests.HandleQuestEvent(HIT_CHECKERS);
    }

    private void CountEnd(GameWonEvt end)
    {
        if (end.IsVoid()) return;
        var game = dataProvider.Data;
        quests.HandleQuestEvent(PLAY_GAMES);
        if (game.MatchData?.MatchType == MatchType.RANKED_TOURNAMENT) quests.HandleQuestEvent(PLAY_TOURNAMENT_GAME);
        if (game.MatchData?.MatchType == MatchType.ARENA) quests.HandleQuestEvent(PLAY_ARENA_GAME);
        if (game.OpponentUserRep?.UserId is { } other && friendsManager.IsYourFriend(other)) quests.HandleQuestEvent(PLAY_WITH_A_FRIEND);
        if (end.SeatId != mySeatId) return;
        quests.HandleQuestEvent(WIN_GAMES);
        if (!gotHit) quests.HandleQuestEvent(WIN_WITHOUT_GETTING_HIT);
        if (!didHit) quests.HandleQuestEvent(WIN_WITHOUT_HITTING);
        if (end.GameWinType == GameWinType.GAMMON) quests.HandleQuestEvent(WIN_GAMES_GAMMON);
        if (end.GameWinType == GameWinType.BACKGAMMON) quests.HandleQuestEvent(WIN_GAMES_BACKGAMMON);
    }
}
