/*
 * Checks friend invitations against a server that is new for each test: a host asks for a link, a
 * guest follows its id, and the result, the friendship and the notifications of both sides are
 * compared. IdOf and Follow make the two calls as players, while Waiting reads the outcome from
 * the server itself. One further test asks the web side what it does with text and paths that a
 * caller supplies.
 */
using System.Text;
using DataMainServer.FriendInvitation;
using DataMainServer.PersistentNotifications;
using static DataMainServer.FriendInvitation.ProcessFriendInviteV2Result;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

public sealed class InvitationTests : IDisposable
{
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
        // The link is made before the restart and has to outlast it. The days pass after the
        // guest's account was created: with 0 the guest still counts as new, with 3 even a
        // rewarded link only makes friends and the host hears nothing.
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
        // The first link made the friendship in both directions, so the host fails with the
        // guest's link just as the guest does with the same link again.
        Assert.Equal([FAIL, FAIL], [Follow(guest, IdOf(host)), Follow(host, IdOf(guest))]);
        Assert.Equal(SUCCESS_BECAME_FRIENDS, Follow(guest, IdOf(other)));
        Assert.Empty(Waiting(other));
    }

    [Fact]
    public void A_host_gets_ten_gifts_and_every_guest_one()
    {
        var host = server.NewPlayer();
        // The eleventh guest gets the same answer as the ten before; only the host's gifts stop at
        // ten.
        for (int i = 0; i < 11; i++) Assert.Equal(SUCCESS_WILL_GET_BONUS, Follow(server.NewPlayer(), IdOf(host)));
        Assert.Equal(10, Waiting(host).Count(type => type == FriendInvitationBonus));
    }

    [Fact]
    public void The_web_takes_neither_markup_nor_quotes_nor_paths_from_a_caller()
    {
        string page = Encoding.UTF8.GetString(server.Web("/open?promocode=" + Uri.EscapeDataString("';rm <b>")).Body);
        // The text has to come back percent-encoded, with the single quote as %27 and the angle
        // brackets as %3C and %3E.
        Assert.Contains("/open?promocode=%27%3Brm%20%3Cb%3E&quot;", page, StringComparison.Ordinal);
        // %2F decodes to a slash, so this name would lead out of the adverts folder.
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
