using System.Text;
using System.Text.Json;
using DataMainServer.User;

namespace LocalServer.Tests;

public sealed class ReturnGiftTests : IDisposable
{
    private readonly TestServer server = new(options: options => options with { SendsReturnGifts = true });

    public void Dispose() => server.Dispose();

    [Fact]
    public void Each_code_comes_once_as_a_link_and_no_two_on_one_day()
    {
        var ann = server.NewPlayer();
        Assert.Null(ann.Snapshot.AppOpeningLinkInfo);
        Assert.Equal("YASSOU - - NOSTOS - -", CodesAfter(ann, 1, 1, 6, 8, 1, 8));

        // Who was away from the first day on is greeted for the long absence first.
        var bob = server.NewPlayer();
        Assert.Equal("NOSTOS - YASSOU -", CodesAfter(bob, 8, 0, 1, 8));

        string CodesAfter(TestPlayer player, params int[] days) => string.Join(' ', days.Select(away => Return(player, away) ?? "-"));
    }

    [Fact]
    public void A_push_message_waits_until_its_own_device_has_shown_it()
    {
        var ann = server.NewPlayer();
        ann.Call<SetFirebaseInstanceIdRes>(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "device" });
        Return(ann, days: 6);
        Return(ann, days: 6);
        Assert.Empty(Fetch("device"));

        Return(ann, days: 8);
        Assert.Empty(Fetch("another"));
        var message = Assert.Single(Fetch("device"));
        Assert.Equal("We kept your seat!", message.Title);
        Assert.Single(Fetch("device"));
        Assert.Empty(Fetch("device", shown: message.Id));

        Return(ann, days: 8);
        Assert.Empty(Fetch("device"));
    }

    /// <summary>The code that greets the player then.</summary>
    private string? Return(TestPlayer player, int days)
    {
        server.Restart(TimeSpan.FromDays(days));
        return player.SignIn().AppOpeningLinkInfo?.Url?.Split('=')[^1];
    }

    private PushMessages.Message[] Fetch(string token, long shown = 0) =>
        JsonSerializer.Deserialize<PushMessages.Message[]>(server.Web($"/push?shown={shown}", "POST", Encoding.UTF8.GetBytes(token)).Body)!;
}
