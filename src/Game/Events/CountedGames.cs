namespace Game;

public static class CountedGames
{
    /// <summary>Friends could let each other win, so some events count only such games.</summary>
    public static bool IsAgainstStranger(this NetworkGameData game) =>
        game is { MatchData.FromInvite: false, GameJoinData.PlayersWereFriendsAtGameStartTime: false };
}
