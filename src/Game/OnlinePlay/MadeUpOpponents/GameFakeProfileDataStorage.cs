using DataMainServer;
using DataMainServer.CollectablesService;
using DataMainServer.User;

namespace Game;

/// <summary>What a made-up player shows in his profile. It stays the same while the game lasts.</summary>
public sealed class GameFakeProfileDataStorage(NetworkGameDataProvider gameDataProvider)
{
    private const double ShareOfWins = 0.35;

    private GetProfileInfoRes? generatedData;

    /// <param name="diceIdToForceAddIntoCollection">He must own the dice that he is seen to roll.</param>
    public GetProfileInfoRes? GetProfileData(int diceIdToForceAddIntoCollection)
    {
        if (generatedData is not null) return generatedData;
        // Who watches has no opponent: the made-up player may sit at either side.
        if (gameDataProvider.Data.SeatUserReps.Values.FirstOrDefault(static user => user?.IsFakeProfile() == true) is not { } opponent) return null;
        var random = new Random();
        generatedData = MakeUp(opponent, random);
        var dice = SomeItems(random);
        if (diceIdToForceAddIntoCollection > 0) dice[diceIdToForceAddIntoCollection] = CollectableManager.CARDS_TO_UNLOCK;
        generatedData.UserCollectionsAuthInfo = new()
        {
            Collections =
            [
                Owned(CollectablesServiceConstants.DiceCollectablesId, dice),
                Owned(CollectablesServiceConstants.BoardsCollectablesId, SomeItems(random)),
            ],
        };
        return generatedData;
    }

    /// <summary>A past that suits his level, without any belongings.</summary>
    public static GetProfileInfoRes MakeUp(UserRep user, Random random)
    {
        var history = Enumerable.Range(0, random.Next(2, 10) + (2 * user.Level)).Select(_ => random.NextDouble() < ShareOfWins).ToList();
        int wins = history.Count(static isWon => isWon);
        return new GetProfileInfoRes
        {
            Result = GetProfileInfoResult.SUCCESS, UserRep = user, FrienshipState = ProfileFrienshipState.NONE, EarnedTrophies = [],
            GameWinHistory = history, GameWinCount = wins, GameLoseCount = history.Count - wins,
            GameConsecutiveWinCount = history.Count - 1 - history.LastIndexOf(false),
            GameWinCount_Gammon = Math.Min(wins, random.Next(2)), GameWinCount_Backgammon = 0,
        };
    }

    private static Dictionary<int, int> SomeItems(Random random) => Enumerable.Range(0, random.Next(1, 6))
        .Select(_ => random.Next(2, 101)).Distinct().ToDictionary(static id => id, static _ => CollectableManager.CARDS_TO_UNLOCK);

    private static CollectionUserState Owned(string collectionId, Dictionary<int, int> cards) =>
        new() { CollectionId = collectionId, UserState = new() { OwnedPiecesByItemId = cards } };
}
