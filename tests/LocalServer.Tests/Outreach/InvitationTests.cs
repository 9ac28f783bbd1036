using System.Text;
using DataMainServer.FriendInvitation;
using DataMainServer.Friends;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;
using static DataMainServer.FriendInvitation.ProcessFriendInviteV2Result;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

public sealed class InvitationTests : IDisposable
{
    private const int BlockUser = 404;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(true, 0, SUCCESS_WILL_GET_BONUS, new[] { FriendInvitationJoined, FriendInvitationBonus })]
    [InlineData(false, 0, SUCCESS_BECAME_FRIENDS, new[] { FriendInvitationJoined })]
    [InlineData(true, 3, SUCCESS_BECAME_FRIENDS, new PersistentNotificationType[0])]
    public void Only_a_newcomer_on_a_rewarded_link_brings_gifts(
        bool isRewarded, int days, ProcessFriendInviteV2Result result, PersistentNotificationType[] forHost)
    {
        var (host, guest) = (server.NewPlayer(), server.NewPlayer());
        string id = IdOf(host, isRewarded);
        server.Restart(TimeSpan.FromDays(days));
        guest.SignIn();

        Assert.Equal(result, Follow(guest, id));
        Assert.Equal(forHost, Waiting(host));
        Assert.Equal(
            result == SUCCESS_WILL_GET_BONUS ? [FriendInvitationProcessed, FriendInvitationBonus] : [FriendInvitationProcessed],
            Waiting(guest));
        Assert.True(server.Get<Friendships>().AreFriends(host.Id, guest.Id) && server.Get<Friendships>().AreFriends(guest.Id, host.Id));
    }

    [Fact]
    public void Unknown_own_and_friends_links_fail_and_a_second_link_pays_nothing()
    {
        var (host, guest, other) = (server.NewPlayer(), server.NewPlayer(), server.NewPlayer());
        Assert.Equal(IdOf(host), IdOf(host));
        Assert.Equal([FAIL, FAIL, FAIL], [Follow(guest, "nobody"), Follow(guest, null), Follow(guest, IdOf(guest))]);
        Assert.Equal(SUCCESS_WILL_GET_BONUS, Follow(guest, IdOf(host)));
        Assert.Equal([FAIL, FAIL], [Follow(guest, IdOf(host)), Follow(host, IdOf(guest))]);
        Assert.Equal(SUCCESS_BECAME_FRIENDS, Follow(guest, IdOf(other)));
        Assert.Empty(Waiting(other));
    }

    /// <summary>Strangers with many accounts once filled all places that he had for friends.</summary>
    [Fact]
    public void A_link_brings_a_whole_club_but_only_so_many_who_never_play()
    {
        var host = server.NewPlayer();
        string link = IdOf(host);
        var guests = Enumerable.Range(0, 50).Select(_ => server.NewPlayer()).ToList();
        Assert.All(guests, guest => Assert.Equal(SUCCESS_WILL_GET_BONUS, Follow(guest, link)));
        var late = server.NewPlayer();
        Assert.Equal((FAIL, late.Id), (Follow(late, link), Assert.Single(server.Get<FriendRequests>().AskersOf(host.Id))));

        server.Do<Shelf<PlayRecord>>(records => records.Change(guests[0].Id, record => record.Losses = 10));
        Assert.Equal(SUCCESS_WILL_GET_BONUS, Follow(server.NewPlayer(), link));
    }

    /// <summary>Ten accounts that came and went at once closed a teacher's link to her class, and she had nobody to block.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_comes_by_a_link_and_goes_again_and_again_closes_it_to_his_own_address_only(bool deletesAccount)
    {
        const string Theirs = "198.51.100.1";
        var host = server.NewPlayer();
        string link = IdOf(host);
        int came = 0;
        for (int i = 0; i < 100; i++)
        {
            var pest = server.NewPlayer(place: Theirs);
            if (Follow(pest, link) != FAIL) came++;
            pest.Send(deletesAccount ? new GDPRDeleteAccountReq() : new RemoveFriendReq { TargetUserId = host.Id });
        }
        Assert.InRange(came, 20, 35);
        Assert.Equal(
            [SUCCESS_WILL_GET_BONUS, SUCCESS_WILL_GET_BONUS, FAIL],
            new[] { "203.0.113.1", "203.0.113.1", Theirs }.Select(place => Follow(server.NewPlayer(place: place), link)));
        server.Skip(TimeSpan.FromDays(1.1));
        Assert.Equal(SUCCESS_WILL_GET_BONUS, Follow(server.NewPlayer(place: Theirs), link));
    }

    /// <summary>A pest with many accounts and a phone, whose address changes, was his friend again after each block.</summary>
    [Theory]
    [InlineData("never")]
    [InlineData("before the block")]
    [InlineData("after it")]
    public void After_one_who_was_blocked_a_whole_class_asks_or_takes_the_hosts_new_link_whenever_he_deletes_his_account(string when)
    {
        var (host, pest, spare) = (server.NewPlayer(), server.NewPlayer(place: "198.51.100.1"), server.NewPlayer(place: "198.51.100.2"));
        string link = IdOf(host);
        host.Send(new BlockUserReq { TargetUserId = server.NewPlayer().Id }, BlockUser);
        Assert.Equal(link, IdOf(host));
        Assert.Equal(SUCCESS_WILL_GET_BONUS, Follow(pest, link));
        if (when == "before the block") pest.Send(new GDPRDeleteAccountReq());
        host.Send(new BlockUserReq { TargetUserId = pest.Id }, BlockUser);
        if (when == "never") Assert.Equal(FAIL, Follow(pest, link));
        else if (when == "after it") pest.Send(new GDPRDeleteAccountReq());

        List<TestPlayer> guests = [spare, .. Enumerable.Range(0, 30).Select(_ => server.NewPlayer(place: "203.0.113.1"))];
        Assert.All(guests, guest => Assert.Equal(FAIL, Follow(guest, link)));
        Assert.Equal(guests.Select(guest => guest.Id), server.Get<FriendRequests>().AskersOf(host.Id));
        string next = IdOf(host);
        Assert.All(guests, guest => Assert.Equal(SUCCESS_WILL_GET_BONUS, Follow(guest, next)));
        server.Restart(TimeSpan.FromDays(31));
        Assert.Equal([FAIL, SUCCESS_WILL_GET_BONUS], new[] { link, next }.Select(id => Follow(server.NewPlayer(), id)));
    }

    [Fact]
    public void A_host_gets_ten_gifts_and_every_guest_one()
    {
        var host = server.NewPlayer();
        for (int i = 0; i < 11; i++) Assert.Equal(SUCCESS_WILL_GET_BONUS, Follow(server.NewPlayer(), IdOf(host)));
        Assert.Equal(10, Waiting(host).Count(type => type == FriendInvitationBonus));
    }

    [Fact]
    public void The_web_takes_neither_markup_nor_quotes_nor_paths_from_a_caller()
    {
        string page = Encoding.UTF8.GetString(server.Web("/open?promocode=" + Uri.EscapeDataString("';rm <b>")).Body);
        Assert.Contains("/open?promocode=%27%3Brm%20%3Cb%3E'", page, StringComparison.Ordinal);
        Assert.Equal(404, server.Web("/adverts/..%2Fgift-codes.json").Status);
    }

    private static string IdOf(TestPlayer host, bool isRewarded = true) => host
        .Call<CreateFriendInvitationLinkRes>(new CreateFriendInvitationLinkReq { ShouldGetRewards = isRewarded })
            .InvitationURL!.Split('/')[^1];

    private static ProcessFriendInviteV2Result Follow(TestPlayer guest, string? id) =>
        guest.Call<ProcessFriendInviteV2Res>(new ProcessFriendInviteV2Req { InvitationId = id }).Result;

    private PersistentNotificationType[] Waiting(TestPlayer player) =>
        [.. server.Get<Notifications>().Of(player.Id).Select(notification => notification.Type)];
}
