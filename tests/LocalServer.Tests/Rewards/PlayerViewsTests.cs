/*
 * Checks what a player reads about somebody he has blocked: a guest name in his own language, or
 * no trace of her, while another reader still gets her real name. The theory builds one scene of
 * friendships, messages, a club and a battle around two readers, ben and cleo, and lets only ben
 * block hanna. Read then fetches the view that the row names, for each reader, and the bytes of
 * the answer are searched for the names.
 */
using System.Text;
using System.Text.Json;
using DataMainServer.AuthFacebook;
using DataMainServer.ClubClashService;
using DataMainServer.ClubService;
using DataMainServer.EventBroadcast;
using DataMainServer.Friends;
using DataMainServer.Leaderboards;
using DataMainServer.PrivateChat;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>Everybody reads everybody's name, but for those whom he has blocked.</summary>
public sealed class PlayerViewsTests : IDisposable
{
    /// <summary>
    /// Looked for as plain text in whole answers, so nothing else in the scene may contain it.
    /// </summary>
    private const string Name = "Hanna";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("the day's ranking", "Gast")]
    [InlineData("his conversations", "Gast")]
    [InlineData("their conversation", "Gast")]
    [InlineData("his club's page", "Gast")]
    [InlineData("the requests to his club", "Gast")]
    [InlineData("the battle's log", "Gast")]
    [InlineData("the battle's next line", "Gast")]
    [InlineData("his club's chat", null)]
    [InlineData("people whom he knows", null)]
    public void Whom_somebody_has_blocked_is_a_guest_to_him_in_his_language_or_not_there_and_all_others_read_her_name(string where, string? instead)
    {
        var (ben, cleo) = (server.NewPlayer(level: 20), server.NewPlayer(level: 20));
        // The rows expect the German word for a guest, so ben must read German before any view is
        // made.
        server.Do<Accounts>(accounts => accounts.Change(ben.Id, account => account with { Language = "de" }));
        string club = server.FoundClub(server.NewPlayer(level: 20).Id, onRequest: true);
        foreach (var reader in new[] { ben, cleo }) server.Admit(club, reader.Id, ClubMemberRank.Officer_InvitesExpels);
        var hanna = server.NewPlayer(level: 20, coins: 1_000_000, name: Name);
        foreach (var reader in new[] { ben, cleo })
        {
            server.Do<Friendships>(friendships => friendships.Begin(reader.Id, hanna.Id));
            // A picture's preview in the list of conversations names its sender, so the block has
            // to hold there too.
            hanna.Send(new SendMessageToUserReq { TargetUserId = reader.Id, Message = RichMessage.Marker + """{"type":1,"url":"http://127.0.0.1/media?key=1"}""" });
        }
        // In the row of requests she has to stay outside the club, or there would be no open
        // request to read.
        if (where == "the requests to his club") hanna.AskToJoin(club);
        else server.Admit(club, hanna.Id);
        var (own, rival) = (server.Get<Clubs>().Get(club), server.Get<Clubs>().All().Find(other => other.Id != club)!);
        string channel = server.Do((Battles battles) => battles.Begin(server.Now.Date, server.Now.AddHours(5), own, rival)).Channel;
        foreach (var reader in new[] { ben, cleo }) reader.Send(new SubscribeReq { Channel = channel });
        // ToDictionary calls Link at once, so the three accounts are linked before the block
        // falls.
        var tokens = new[] { hanna, ben, cleo }.ToDictionary(player => player, player => where == "people whom he knows" ? Link(player) : "");

        ben.Send(new BlockUserReq { TargetUserId = hanna.Id }, id: 404);
        // The score comes after the block, so the line pushed to the battle's channel is made
        // while it holds.
        server.Do<Battles>(battles => battles.Score(battles.Of(club)!, club, hanna.Id, 5, server.Now));
        if (where == "the day's ranking") server.FinishGame(hanna.Id, room: "room8");

        // The pairs say whether her name and the guest word occur. In the day's ranking ben gives
        // (false, true); in his club's chat, where instead is null, he gives (false, false), as
        // "Gast" is looked for and must be missing. Cleo gives (true, false) in both.
        Assert.Equal([(false, instead is not null), (true, false)], new[] { ben, cleo }.Select(reader =>
            Encoding.UTF8.GetString(Read(reader).ToBytes()) is var text ? (text.Contains(Name), text.Contains(instead ?? "Gast")) : default));
        // His list of blocked players is the exception and keeps her real name.
        Assert.Equal(Name, ben.Call<GetBlockedUsersRes>(new GetBlockedUsersReq()).BlockedUsers!.Single().Name);

        TBase Read(TestPlayer reader) => where switch
        {
            "the day's ranking" => reader.Call<GetLeaderboardsRes>(new GetLeaderboardsReq { Id = LeaderboardId.DAILY_COINS, TopCount = 100 }),
            "his conversations" => reader.Call<GetConversationsRes>(new GetConversationsReq()),
            "their conversation" => reader.Call<GetConversationWithUserRes>(new GetConversationWithUserReq { UserId = hanna.Id }),
            "his club's page" => reader.Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = club }),
            "the requests to his club" => reader.Call<GetSelfClubRequestsRes>(new GetSelfClubRequestsReq()),
            "the battle's log" => reader.Call<GetFullClashInfoRes>(new GetFullClashInfoReq { ClubId = club }),
            "the battle's next line" => reader.Take<BroadcastEventEvt>()[^1],
            "his club's chat" => reader.Call<GetClubChatMessagesRes>(new GetClubChatMessagesReq { ItemsToGet = 40 }),
            _ => reader.Call<FindFacebookFriendsRes>(new FindFacebookFriendsReq { FacebookToken = tokens[reader] }),
        };

        string Link(TestPlayer player)
        {
            byte[] entry = JsonSerializer.SerializeToUtf8Bytes(new { Name = player == hanna ? Name : player.Id[..8], Password = "my dog likes cheese" });
            string token = Encoding.UTF8.GetString(server.Web("/test-network/enter", "POST", entry).Body);
            player.Call<UpgradeToFacebookAuthRes>(new UpgradeToFacebookAuthReq { FacebookToken = token, AuthToken = player.Token });
            return token;
        }
    }
}
