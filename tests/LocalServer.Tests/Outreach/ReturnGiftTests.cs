/*
 * Checks what greets a player who comes back after some days: a promo code in the sign-in snapshot
 * and, after a longer absence, a push message. Return is the motor of both tests, as it moves the
 * time on by a restart and signs the player in. The days therefore add up from call to call, and
 * each absence counts from the sign-in before it.
 */
using System.Text;
using System.Text.Json;
using DataMainServer.CoinPromoCodes;
using DataMainServer.User;

namespace LocalServer.Tests;

public sealed class ReturnGiftTests : IDisposable
{
    private readonly TestServer server = new(options: options => options with { SendsReturnGifts = true });

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_code_comes_on_two_days_unless_it_was_used_and_no_two_come_on_one()
    {
        var ann = server.NewPlayer();
        Assert.Null(ann.Snapshot.AppOpeningLinkInfo);
        // A day away brings YASSOU, twice at most, and none comes again on the same day. Six days
        // away are too few for NOSTOS, eight are enough.
        Assert.Equal("YASSOU - YASSOU - NOSTOS", CodesAfter(ann, 1, 0, 1, 6, 8));
        ann.Call<UsePromoCodeRes>(new UsePromoCodeReq { PromoCode = "NOSTOS" });
        Assert.Equal("- -", CodesAfter(ann, 1, 8));

        // Who was away from the first day on is greeted for the long absence first.
        var bob = server.NewPlayer();
        Assert.Equal("NOSTOS - NOSTOS YASSOU YASSOU -", CodesAfter(bob, 8, 0, 1, 1, 1, 8));

        string CodesAfter(TestPlayer player, params int[] days) => string.Join(' ', days.Select(away => Return(player, away) ?? "-"));
    }

    [Fact]
    public void A_push_message_waits_until_a_device_of_its_player_has_shown_it()
    {
        var ann = server.NewPlayer();
        ann.Call<SetFirebaseInstanceIdRes>(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "device" });
        Return(ann, days: 6);
        Return(ann, days: 6);
        // Twelve days have passed, but the sign-in between them leaves two absences of six, and
        // neither earns a message.
        Assert.Empty(Fetch(ann.Token));

        Return(ann, days: 8);
        Assert.Empty(Fetch(server.NewPlayer().Token));
        var message = Assert.Single(Fetch(ann.Token));
        Assert.Equal("MAINSERVER_PUSHNOTIFICATION_WEEK_AWAY", message.Title);
        // Fetching doesn't use the message up; it goes only when a request names its id as shown.
        Assert.Single(Fetch(ann.Token));
        Assert.Empty(Fetch(ann.Token, shown: message.Id));
    }

    /// <summary>The code that greets the player then. A visitor's game takes web links only from the address that it knows.</summary>
    private string? Return(TestPlayer player, int days)
    {
        // A player without a link gives null. An address with another beginning would stay whole
        // and so fail the comparison.
        server.Restart(TimeSpan.FromDays(days));
        return player.SignIn().AppOpeningLinkInfo?.Url?.Replace("game://gift?promocode=", "");
    }

    private PushMessages.Message[] Fetch(string token, long shown = 0) =>
        JsonSerializer.Deserialize<PushMessages.Message[]>(server.Web($"/push?shown={shown}", "POST", Encoding.UTF8.GetBytes(token)).Body)!;
}
