using System.Text;
using System.Text.Json;
using DataMainServer.User;

namespace LocalServer.Tests;

public sealed class ReturnGiftTests : IDisposable
{
    private readonly TestServer server = new(options: options => options with { SendsReturnGifts = true });

    public void Dispose() => server.Dispose();

    [Fact]
    public void The_second_day_brings_a_link_once()
    {
        var ann = server.NewPlayer();
        Assert.Null(ann.Snapshot.AppOpeningLinkInfo);
        Assert.EndsWith("promocode=YASSOU", Return(ann, days: 1).AppOpeningLinkInfo?.Url, StringComparison.Ordinal);
        Assert.Null(Return(ann, days: 1).AppOpeningLinkInfo);
    }

    [Fact]
    public void A_week_away_brings_one_message_which_waits_until_its_own_device_has_shown_it()
    {
        var ann = server.NewPlayer();
        ann.Call<SetFirebaseInstanceIdRes>(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "device" });
        Return(ann, days: 6);
        Return(ann, days: 6);
        Assert.Empty(Fetch("device"));

        Return(ann, days: 8);
        Assert.Empty(Fetch("another"));
        var message = Assert.Single(Fetch("device"));
        Assert.Equal("NOSTOS", message.Data["promocode"]);
        Assert.Single(Fetch("device"));
        Assert.Empty(Fetch("device", shown: message.Id));

        Return(ann, days: 8);
        Assert.Empty(Fetch("device"));
    }

    private DataMainServer.Auth.AuthenticateRes Return(TestPlayer player, int days)
    {
        server.Restart(TimeSpan.FromDays(days));
        return player.SignIn();
    }

    private PushMessages.Message[] Fetch(string token, long shown = 0) =>
        JsonSerializer.Deserialize<PushMessages.Message[]>(server.Web($"/push?shown={shown}", "POST", Encoding.UTF8.GetBytes(token)).Body)!;
}
