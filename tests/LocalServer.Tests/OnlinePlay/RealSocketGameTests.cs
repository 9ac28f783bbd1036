using DataGameServer;
using DataMainServer.Rematch;
using DataMainServer.Spectation;
using DataMainServer.User;
using NetworkClient.GameServer;
using NetworkClient.MainServer;

namespace LocalServer.Tests;

public sealed class RealSocketGameTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>The server's clock stands, so no time runs out however slow the machine is.</summary>
    [Fact]
    public void Two_generated_clients_play_a_whole_game_while_a_third_watches()
    {
        var options = new ServerOptions
        {
            Time = new SteppedTime { Now = TestServer.UsualStart },
            Random = new Random(1),
            ResidentsHaveHabits = false,
            FollowsCalendar = false,
        };
        using var host = new ServerHost(folder.FullName, options, new Uri("ws://127.0.0.1:0"));
        var (mover, other, roll) = RealPlayer.Meet(host.Address);
        using RealPlayer first = mover, second = other, watcher = Watch(host.Address, mover);

        int hits = 0;
        for (int turn = 0; !other.Board.HasBorneOffAll(other.Seat); turn++, (mover, other) = (other, mover))
        {
            if (turn == 3) Double(mover, other);
            if (turn > 0) roll = mover.Roll();
            foreach (var move in mover.Think(roll))
            {
                foreach (bool takesBack in move.DidHit ? (bool[])[false, true, false] : [false])
                {
                    mover.Play(move, takesBack);
                    other.Table.Next<TableMove>();
                    watcher.Table.Next<TableMove>();
                    Assert.All([other, watcher], player => Assert.Equal(mover.Board.Describe(), player.Board.Describe()));
                }
                hits += move.DidHit ? 1 : 0;
            }
            if (!mover.Board.HasBorneOffAll(mover.Seat)) mover.HandOver(other);
        }
        var (winner, loser) = (other, mover);
        var end = watcher.Table.Next<GameWonEvt>();
        Assert.True(hits > 0);
        Assert.Equal((winner.Seat, 2, 200), (end.SeatId, end.CurrentDoubleValue, end.PerSeatData![winner.Seat].CoinEarnings));
        Assert.Equal((1100, 900), (CoinsOf(winner), CoinsOf(loser)));

        var chat = new ServiceInGameChatService(loser.Table.Calls);
        chat.OnChatMessage += loser.Table.Keep;
        loser.Table.Ask(chat.SendChatMessage(new SendChatMessageReq { Message = new() { Data = "GG_1" } }));
        Assert.Equal(loser.Seat, loser.Table.Next<ChatMessageEvt>().SenderSeatId);

        foreach (var player in (RealPlayer[])[winner, loser])
        {
            var rematch = new ServiceRematchService(player.Main.Calls);
            rematch.OnJoinNewGame += player.Main.Keep;
            player.Main.Ask(rematch.DeclareIntent(new DeclareIntentReq { WantRematch = true }));
        }
        Assert.Equal(loser.Id, winner.Main.Next<JoinNewGameEvt>().OpponentUserRep!.UserId);
    }

    private static RealPlayer Watch(Uri server, RealPlayer friend)
    {
        var watcher = RealPlayer.SignIn(server);
        watcher.Main.Ask(new ServiceFriendsService(watcher.Main.Calls).SendFriendRequest(new() { TargetUserId = friend.Id }));
        friend.Main.Ask(new ServiceFriendsService(friend.Main.Calls).AcceptFriendRequest(new() { TargetUserId = watcher.Id }));
        var games = new ServiceSpectationService(watcher.Main.Calls);
        var game = watcher.Main.Ask(games.SpectateUserGame(new SpectateUserGameReq { UserId = friend.Id })).SpectateData!;
        var join = watcher.Connect(game.GameServerURL!);
        Assert.True(watcher.Table.Ask(join.SpectateGame(new SpectateGameReq { GameId = game.GameId })).Success);
        return watcher;
    }

    private static void Double(RealPlayer doubler, RealPlayer taker)
    {
        doubler.Table.Ask(doubler.Game.DoubleRequest(new DoubleRequestReq()));
        taker.Table.Next<DoubleRequestedEvt>();
        taker.Table.Ask(taker.Game.DoubleResponse(new DoubleResponseReq { Accepted = true }));
    }

    private static long CoinsOf(RealPlayer player) =>
        player.Main.Ask(new ServiceUserService(player.Main.Calls).GetSelfUserRep(new GetSelfUserRepReq())).UserRep!.Coins;
}
