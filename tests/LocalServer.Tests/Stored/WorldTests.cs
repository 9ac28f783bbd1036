using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using static LocalServer.Tests.StoredContents;

namespace LocalServer.Tests;

/// <summary>Players keep what they had, whichever build they had it in.</summary>
public class WorldTests
{
    public static TheoryData<string> Worlds => [.. StoredWorlds.All];

    [Theory]
    [MemberData(nameof(Worlds))]
    public void Everybody_signs_in_and_finds_everything_again(string world)
    {
        using var server = StoredWorlds.Serve(world);
        var people = server.Get<Database>().All<string>($"SELECT id FROM accounts WHERE NOT is_resident ORDER BY rowid")
            .ConvertAll(id => new TestPlayer(server, id, server.Do((Accounts accounts) => accounts.NewToken(id))));
        var (me, friend, asker) = (people[0], people.Find(one => one.Account.Name == Friend)!, people.Find(one => one.Account.Name == Asker)!);
        Assert.True(server.Get<Tables>().RunningOf(me.Id)!.Turn.Moves.Single().IsSameAs(Move));
        people.ForEach(one => one.SignIn());
        Assert.Equal([friend.Id], me.Snapshot.FriendsInfo!.Friends!.Select(one => one.UserRep!.UserId));
        // Residents ask, too.
        Assert.Equal([asker.Id], me.Snapshot.FriendsInfo.FriendRequests!.Select(one => one.UserId).Intersect(people.Select(one => one.Id)));
        Assert.Equal((ClubName, ClubMemberRank.Leader), (server.Get<Clubs>().Of(me.Id)!.Name, server.Get<Clubs>().MemberOf(me.Id)!.Rank));
        Assert.Equal(server.ClubNamed(ClubName), server.Get<Clubs>().RequestOf(asker.Id));
        Assert.Equal(Message, Assert.Single(me.Call<GetConversationsRes>(new GetConversationsReq()).Conversations!).LastMessagePreview);
        Assert.NotEmpty(me.Snapshot.UserQuestsInfo!.Slots!);
        Assert.True(server.Get<Shelf<PassProgress>>().Of(me.Id).HasPass);
        var gift = me.Snapshot.PersistentNotifications!.Notifications!.Find(one => one.ClaimableReward?.Coins == Gift)!;
        long before = me.Coins;
        me.Send(new RemoveNotificationReq { Id = gift.Id });
        Assert.Equal(before + Gift, me.Coins);
    }

    [Theory]
    [MemberData(nameof(Worlds))]
    public void Every_document_can_be_read_and_every_table_is_like_new(string world)
    {
        using var server = StoredWorlds.Serve(world);
        using var anew = new TestServer();
        var kinds = StoredWorlds.Kinds().Select(kind => kind.Document).Distinct().ToDictionary(Documents.NameOf);
        foreach (var (kind, json) in server.Get<Database>().All<(string, string)>(
            $"SELECT shelf, document FROM shelves UNION ALL SELECT kind, document FROM errands"))
        {
            Assert.True(kinds.TryGetValue(kind, out var type), $"Nobody knows \"{kind}\" any more.");
            Assert.NotNull(Documents.Find(type!, json, server.Options.Log));
        }
        Assert.Equal(ColumnsOf(anew), ColumnsOf(server));

        static List<string> ColumnsOf(TestServer server) => server.Get<Database>().All<string>($"""
            SELECT tables.name || '.' || columns.name || ' ' || columns.type FROM sqlite_master AS tables JOIN pragma_table_info(tables.name) AS columns
            WHERE tables.type = 'table' AND tables.name NOT LIKE 'sqlite%' ORDER BY 1
            """);
    }
}
