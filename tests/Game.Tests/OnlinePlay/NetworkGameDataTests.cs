/*
 * Checks how an interrupted online game is saved, found again and turned into text.
 * NetworkGameDataProvider stores NetworkGameData under a key that depends on the signed-in user,
 * so the tests change the user in the shared storage to see whose game is found. Reading back
 * needs SaveRestorationData first, then RestoreData, and RemoveRestorationData ends it.
 */
using DataMainServer;
using DataMainServer.Matchmaking;

namespace Game.Tests;

public sealed class NetworkGameDataTests : LibraryTest
{
    private readonly UserRepStorage storage = new();

    private void SignIn(string id) => storage.SetUserRepData(new UserRep { UserId = id });

    [Fact]
    public void An_interrupted_game_is_found_again_by_who_played_it()
    {
        SignIn("ada");
        var provider = new NetworkGameDataProvider(storage);
        Assert.False(provider.HasRestorationData());
        provider.Data.MatchData = new MatchData { RoomId = "room2", MatchType = MatchType.ARENA, BetCoins = 5000 };
        provider.Data.GameJoinData = new GameJoinData { GameId = "g", GameConnectToken = "t", SeatId = 1 };
        provider.Data.SeatUserReps[0] = new UserRep { Name = "Ben" };
        // The player's own seat has to agree with SeatId 1 above; the opponent is then found at
        // seat 0.
        provider.Data.SeatUserReps[1] = storage.UserRepData;
        provider.SaveRestorationData();

        SignIn("cleo");
        // The same provider answers for the new user, so the key is worked out at the time of
        // asking.
        Assert.False(provider.HasRestorationData());
        SignIn("ada");
        // A new provider proves that the game comes from the store, not from memory.
        var later = new NetworkGameDataProvider(storage);
        Assert.True(later.HasRestorationData());
        later.RestoreData();
        Assert.Equal(("room2", MatchType.ARENA, 5000), (later.Data.MatchData!.RoomId, later.Data.MatchData.MatchType, later.Data.MatchData.BetCoins));
        Assert.Equal((1, 0, "Ben"), (later.Data.MySeatId, later.Data.OpponentUserSeatId, later.Data.OpponentUserRep!.Name));
        later.RemoveRestorationData();
        Assert.False(later.HasRestorationData());
    }

    /// <summary>Other versions of the program read and wrote such texts.</summary>
    [Fact]
    public void The_stored_text_keeps_its_form()
    {
        const string text = """{"MatchData":{"RoomId":"r","MatchType":3,"BetCoins":7,"FromInvite":true},"OpponentUserSeatId":1,"GameSpectateDataJson":"GAFnAA==","SeatUserRepsJson":{"0":"GAFhlQAA","1":null}}""";
        var data = NetworkGameData.FromJson(text);
        Assert.Equal(("g", "a"), (data.GameSpectateData!.GameServerURL, data.SeatUserReps[0]!.UserId));
        // Reading and writing must give back the same characters, including the order of the
        // fields, the numeric match type and the empty seat 1. Fields without a value, such as
        // GameJoinData here, are left out.
        Assert.Equal(text, data.ToJson());
        // Missing seats give an empty collection, not null.
        Assert.Empty(NetworkGameData.FromJson("""{"OpponentUserSeatId":0}""").SeatUserReps);
    }

    [Fact]
    public void One_either_plays_or_watches()
    {
        // The initializer assigns in order, so setting GameSpectateData clears the GameJoinData
        // set just before. The assignment below shows the opposite direction.
        var data = new NetworkGameData { GameJoinData = new(), GameSpectateData = new() };
        Assert.Null(data.GameJoinData);
        data.GameJoinData = new();
        Assert.Null(data.GameSpectateData);
    }

    [Fact]
    public void A_damaged_text_is_told_and_is_no_game()
    {
        var provider = new NetworkGameDataProvider(storage);
        ZuvoPlayerPrefs.SetString(provider.NetworkGameDataKey, """{"MatchData":{""");
        // The broken text must not throw; it leaves an empty game and a line in the log.
        provider.RestoreData();
        Assert.Null(provider.Data.MatchData);
        Assert.Contains(Log, line => line.Contains("The stored game can't be read."));
    }
}
