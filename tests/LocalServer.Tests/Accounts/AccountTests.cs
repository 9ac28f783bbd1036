using System.Runtime.CompilerServices;
using DataGameServer;
using DataMainServer.Auth;
using DataMainServer.GameEvents;
using DataMainServer.GiftPurchase;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using DataMainServer.User;

namespace LocalServer.Tests;

public sealed class AccountTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Each_new_level_leaves_the_dearest_stake_that_it_opens()
    {
        var player = server.NewPlayer();
        server.Do<Levels>(levels => levels.GiveXp(player.Id, 30 + 60 + 90 + 120 + 7));

        var earned = player.Take<EarnedXPEvt>().Single();
        var now = earned.UserXPInfo!;
        Assert.Equal((1, 5, 7, 150), (earned.LevelBefore, now.CurrentLevel, now.CurrentXP, now.XPNeededToLevelUp));
        Assert.Equal(
            [(2, 100), (3, 200), (4, 200), (5, 500)],
            player.Take<NewNotificationEvt>().Select(news => news.Notification!)
                .Select(waiting => (Records.Read<NotificationLeveledUp>(waiting.Data!).LevelAfter, waiting.ClaimableReward!.Coins)));

        server.Do<Levels>(levels => levels.RaiseTo(player.Id, 8));
        server.Do<Levels>(levels => levels.RaiseTo(player.Id, 3));
        Assert.Equal((8, 0), (player.Account.Level, player.Account.Xp));
    }

    [Theory]
    [InlineData(GameWinType.NORMAL, GameWinReason.BEAROFF_ALL_CHECKERS, 80, 40)]
    [InlineData(GameWinType.GAMMON, GameWinReason.BEAROFF_ALL_CHECKERS, 120, 40)]
    [InlineData(GameWinType.BACKGAMMON, GameWinReason.BEAROFF_ALL_CHECKERS, 160, 40)]
    [InlineData(GameWinType.NORMAL, GameWinReason.OPPONENT_DOUBLE_REJECTED, 80, 40)]
    [InlineData(GameWinType.NORMAL, GameWinReason.OPPONENT_RESIGN, 80, 0)]
    public void A_finished_game_gives_XP_and_is_counted_for_both(GameWinType type, GameWinReason reason, int winnersXp, int losersXp)
    {
        TestPlayer winner = server.NewPlayer(level: 10), loser = server.NewPlayer(level: 10);
        server.Do<FinishedGames>(games => games.Report(new FinishedGame
        {
            Id = "game",
            Room = server.Get<Rooms>().Find("room3")!,
            StartedAt = server.Now,
            Seats = [new(loser.Id, 500), new(winner.Id, 500) { Rolls = [(6, 1), (1, 6), (6, 1)] }],
            WinnerSeat = 1,
            WinType = type,
            Reason = reason,
        }));

        Assert.Equal((winnersXp, losersXp), (winner.Account.Xp, loser.Account.Xp));
        PlayRecord won = server.Get<Shelf<PlayRecord>>().Of(winner.Id), lost = server.Get<Shelf<PlayRecord>>().Of(loser.Id);
        Assert.Equal((1, 0, 2, 1), (won.Wins, won.Losses, won.Rolls[61], won.Rolls[16]));
        Assert.Equal((type == GameWinType.GAMMON ? 1 : 0, 0, 1), (won.Gammons, lost.Gammons, lost.Losses));
    }

    [Theory]
    [InlineData(5, 500, "room3", null, true)]
    [InlineData(5, 499, "room3", null, false)]
    [InlineData(5, 5000, "room4", null, false)]
    [InlineData(5, 5000, "room4", GameEventId.ALL_ROOMS_UNLOCKED_WEEKEND, true)]
    [InlineData(4, 5000, "room4", GameEventId.ALL_ROOMS_UNLOCKED_WEEKEND, false)]
    [InlineData(5, 500, "room3-blitz", GameEventId.HYPERGAMMON, false)]
    [InlineData(5, 500, "room3-blitz", GameEventId.BLITZ_GAME, true)]
    [InlineData(4, 500, "room3-blitz", GameEventId.BLITZ_GAME, false)]
    public void A_room_needs_its_stake_its_level_and_its_event(int level, long coins, string room, GameEventId? running, bool isLetIn)
    {
        if (running is { } kind) server.Begin(kind);
        var rooms = server.Get<Rooms>();
        Assert.Equal(isLetIn, rooms.LetIn(server.NewPlayer(level, coins).Account, rooms.Find(room)!));
    }

    [Fact]
    public void Of_a_deleted_account_no_table_keeps_a_row_a_name_or_a_word()
    {
        const string Name = "Zacharias", Words = "Happy birthday";
        var (player, friend) = (server.NewPlayer(name: Name, address: "198.51.100.1"), server.NewPlayer(coins: 0));
        server.Do((Friendships friendships) => friendships.Begin(player.Id, friend.Id));
        friend.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "a device" });
        friend.Disconnect();
        player.Send(new SendMessageToUserReq { TargetUserId = friend.Id, Message = Words });
        player.Send(new DeclareGiftReq { RecipientUserId = friend.Id, Message = Words });
        player.Buy("backgammon.gift.coinpack1");
        Assert.Equal((1, 1), (
            server.Get<Shelf<PushMessages.Mailbox>>().Of(friend.Id).Waiting.Count(message => message.Text == Words),
            server.Get<Notifications>().From(player.Id).Count));
        server.Do<Levels>(levels => levels.RaiseTo(player.Id, 30));
        server.Do<Feeds>(feeds => feeds.Publish("news", player.Id, player.Snapshot.UserRep!));
        server.Do<Ledger>(ledger => ledger.Give(player.Id, new Prize { Trophy = "ring_default", Spins = 1 }, default));
        server.Do<Shelf<PlayRecord>>(records => records.Change(player.Id, record => record.Wins++));
        // Its kind is that of a later build, which ran here for a while.
        server.Do<Database>(stored => stored.Run($"INSERT INTO errands (due, kind, document) VALUES ({server.Now}, 'Later', {$"[\"{player.Id}\"]"})"));
        server.Do<Accounts>(accounts => accounts.Delete(player.Id));

        Assert.True(player.IsRefused(new GetSelfUserRepReq()));
        Assert.Equal(AuthenticationResult.NOT_FOUND_IN_DB, player.SignIn().Result);
        var db = server.Get<Database>();
        var columns = db.All<(string Table, string Name)>(
            $"SELECT t.name, c.name FROM sqlite_schema t, pragma_table_info(t.name) c WHERE t.type = 'table'");
        Assert.DoesNotContain(from column in columns from trace in (string[])[player.Id, Name, Words] select (column, trace), one => db.Any(
            FormattableStringFactory.Create(
                $"SELECT 1 FROM \"{one.column.Table}\" WHERE instr(CAST(\"{one.column.Name}\" AS BLOB), CAST({{0}} AS BLOB))", one.trace)));
        foreach (var gift in friend.SignIn().PersistentNotifications!.Notifications!) friend.Send(new RemoveNotificationReq { Id = gift.Id });
        Assert.Equal(20_000, friend.Coins);
    }

    [Theory]
    [InlineData("1.1.9", true)]
    [InlineData("1.2", false)]
    [InlineData("1.10.0", false)]
    [InlineData(null, false)]
    public void The_data_names_the_minimum_version_and_who_is_offered_the_update(string? version, bool isOffered)
    {
        using var assets = new ChangedAssets();
        assets.Write("versions.json", """{ "Minimum": "1.1.0", "Suggested": "1.2.0" }""");
        server.Options = assets.Use(server.Options);
        server.Restart();
        var player = server.NewPlayer();

        Assert.Equal("1.1.0"u8.ToArray(), server.Web("/minversion.txt").Body);
        var snapshot = player.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = player.Token, ClientVersion = version });
        Assert.Equal(isOffered, snapshot.PromptForVersionUpdate);
    }
}
