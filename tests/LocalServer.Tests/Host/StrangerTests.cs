using DataMainServer.Auth;
using DataMainServer.AuthGeneratedTicket;
using DataMainServer.CoinPromoCodes;
using DataMainServer.DataUploadService;

namespace LocalServer.Tests;

/// <summary>People whom nobody knows, and who have time and many accounts.</summary>
public sealed class StrangerTests
{
    private const string Theirs = "203.0.113.7", Elsewhere = "198.51.100.2";

    /// <summary>A teacher and her pupils had begun, and gone home. A script at their address then made guests, and each took the room of one of them.</summary>
    [Fact]
    public void Guests_made_without_end_take_nobodys_account_and_others_there_begin_more_slowly()
    {
        using var server = new TestServer();
        var pupils = Enumerable.Range(0, 30).Select(_ => server.NewPlayer(place: Theirs)).ToList();
        server.Run(1);
        pupils.ForEach(pupil => pupil.Disconnect());
        var (stranger, other) = (new TestSocket(server, place: Theirs), new TestSocket(server, place: Elsewhere));
        Assert.InRange(Enumerable.Range(0, 3000).Count(_ => !stranger.IsRefused(new NewGuestReq())), 1400, 1600);
        for (int i = 0; i < 3; i++)
        {
            server.Skip(TimeSpan.FromMinutes(10));
            Assert.InRange(Enumerable.Range(0, 50).Count(_ => !stranger.IsRefused(new NewGuestReq())), 20, 40);
            Assert.False(other.IsRefused(new NewGuestReq()));
        }
        server.Skip(TimeSpan.FromDays(30));
        for (int i = 0; i < 1000; i++) other.IsRefused(new NewGuestReq());
        Assert.InRange(server.Do((Database db) => db.One<int>($"SELECT count(*) FROM accounts WHERE NOT is_resident")), 1000, 1100);
        Assert.All(pupils, pupil => Assert.Equal(AuthenticationResult.SUCCESS, pupil.SignIn().Result));
    }

    [Theory]
    [InlineData(Scarce.WrongGameCode)]
    [InlineData(Scarce.LoginMail)]
    [InlineData(Scarce.Password)]
    [InlineData(Scarce.NewClub)]
    public void Who_has_had_least_of_a_places_part_goes_on_when_it_is_used_up(Scarce what)
    {
        using var server = new TestServer();
        var regular = server.NewPlayer(place: Theirs);
        server.Do<Shelf<PlayRecord>>(records => records.Put(regular.Id, new() { Wins = 6, Losses = 5 }));
        server.Do<Quotas>(quotas =>
        {
            int few = Enumerable.Range(0, 4).Sum(i => Take($"greedy {i}"));
            Assert.InRange(few, 20, 60);
            Assert.True(quotas.AreUsedUp(what, Theirs, account: "greedy 0"));
            Assert.InRange(Take("newcomer"), 1, 10);
            // Accounts are free, so they don't help for ever.
            Assert.InRange(few + Enumerable.Range(0, 1000).Sum(i => Take($"account {i}")), 20, 100);
            Assert.Equal((true, false), (quotas.AreUsedUp(what, Theirs, account: "another"), quotas.AreUsedUp(what, Theirs, account: regular.Id)));

            int Take(string account)
            {
                int taken = 0;
                for (; !quotas.AreUsedUp(what, Theirs, account: account); taken++) quotas.Use(what, Theirs, account: account);
                return taken;
            }
        });
    }

    [Fact]
    public void Of_thousands_who_have_really_played_at_one_address_a_school_guesses_codes_and_no_more()
    {
        using var server = new TestServer();
        int guesses = 0, pupils = 0;
        for (int i = 0; i < 1200; i++)
        {
            string account = server.Do((Accounts accounts) => accounts.Create().Id);
            MakeRegular(server, account);
            server.Do<Quotas>(quotas =>
            {
                for (int own = 0; own < 5 && !quotas.AreUsedUp(Scarce.WrongGameCode, Theirs, account: account); own++, guesses++)
                    quotas.Use(Scarce.WrongGameCode, Theirs, account: account);
            });
            if (i == 299) pupils = guesses;
        }
        Assert.Equal((1500, 3000), (pupils, guesses));
    }

    [Fact]
    public void Ten_places_that_make_guests_without_end_leave_room_for_a_class()
    {
        using var server = new TestServer();
        for (int place = 0; place < 10; place++)
        {
            server.Do<Quotas>(quotas => quotas.Use(Scarce.NewGuest, $"203.0.113.{place}", 1500));
        }
        var pupil = new TestSocket(server, place: Elsewhere);
        Assert.All(Enumerable.Range(0, 30), _ => Assert.False(pupil.IsRefused(new NewGuestReq())));
    }

    /// <summary>Ten addresses once used up all passwords, and three of a class elsewhere could log in.</summary>
    [Theory]
    [InlineData(Scarce.NewGuest, 500)]
    [InlineData(Scarce.LateGuest, 3)]
    [InlineData(Scarce.NewClub, 20)]
    [InlineData(Scarce.NewLogin, 20)]
    [InlineData(Scarce.UploadedByte, 30_000_000)]
    [InlineData(Scarce.LoginMail, 20)]
    [InlineData(Scarce.Password, 20)]
    [InlineData(Scarce.WrongGameCode, 20)]
    public void Fifty_places_leave_another_his_part(Scarce what, int part)
    {
        using var server = new TestServer();
        server.Do<Quotas>(quotas =>
        {
            foreach (int i in Enumerable.Range(0, 50))
            {
                for (int step = what == Scarce.UploadedByte ? 1_000_000 : 1; !quotas.AreUsedUp(what, $"place {i}", step);)
                    quotas.Use(what, $"place {i}", step);
            }
            Assert.Equal((true, false), (quotas.AreUsedUp(what, "place 49"), quotas.AreUsedUp(what, Elsewhere, part)));
        });
    }

    /// <summary>A hundred wrong ones of a script once kept everybody new at its address from his own account.</summary>
    [Fact]
    public void Each_account_guesses_few_codes_and_keeps_nobody_else_from_a_right_one()
    {
        using var server = new TestServer();
        int guesses = 0;
        for (int guest = 0; guest < 70; guest++)
        {
            var socket = Guest(server, Theirs);
            for (int code = 0; code < 10; code++)
            {
                if (socket.Call<FindTicketRes>(new FindTicketReq { Code = code }).Result == FindTicketResult.NOT_FOUND) guesses++;
                if (!socket.IsRefused(new UsePromoCodeReq { PromoCode = $"GUESS{code}" })) guesses++;
            }
        }
        Assert.Equal(70 * 2 * 5, guesses);
        var (old, other) = (server.NewPlayer(place: Elsewhere), Guest(server, Theirs));
        long right = old.Call<GenerateTicketRes>(new GenerateTicketReq()).Code;
        Assert.Equal(FindTicketResult.FOUND, other.Call<FindTicketRes>(new FindTicketReq { Code = right }).Result);
        Assert.Equal(UsePromoCodeResult.SUCCESS, other.Call<UsePromoCodeRes>(new UsePromoCodeReq { PromoCode = "KALIMERA" }).Result);

        // When they are over, each refused call once forgot them all, and its refusal took that back.
        server.Run(500);
        var last = Guest(server, Theirs);
        for (int code = 0; code < 5; code++) last.Call<UsePromoCodeRes>(new UsePromoCodeReq { PromoCode = $"GUESS{code}" });
        server.Run(200);
        long before = CountChanges();
        Assert.True(last.IsRefused(new UsePromoCodeReq { PromoCode = "GUESS5" }));
        Assert.InRange(CountChanges() - before, 0, 10);

        long CountChanges() => server.Do((Database db) => db.One<long>($"SELECT total_changes()"));
    }

    [Fact]
    public void One_place_can_fill_no_disk()
    {
        using var server = new TestServer();
        server.Do<Quotas>(quotas =>
        {
            for (int i = 0; i < 400; i++) quotas.Use(Scarce.UploadedByte, Theirs, 750_000, $"account {i}");
        });
        Assert.Equal([200, 429], new[] { Elsewhere, Theirs }.Select(place =>
        {
            var slot = Guest(server, place).Call<BeginUploadRes>(new BeginUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE });
            return server.Web(slot.PresignedURL!, "PUT", new byte[Uploads.MostBytes], place).Status;
        }));
    }

    /// <summary>They take as much room from the others there, and ten thousand of them once wiped out everybody's pictures.</summary>
    [Fact]
    public void The_shortest_clips_use_up_a_places_day_as_well()
    {
        using var server = new TestServer();
        var sender = server.NewPlayer(place: Theirs);
        server.Do<Quotas>(quotas => quotas.Use(Scarce.UploadedByte, Theirs, 299_850_000, sender.Id));
        Assert.Equal([200, 429], Enumerable.Range(0, 2).Select(_ =>
        {
            var slot = sender.Call<BeginUploadRes>(new BeginUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE });
            return server.Web(slot.PresignedURL!, "PUT", new byte[20], Theirs).Status;
        }));
    }

    [Fact]
    public void While_the_disk_is_nearly_full_no_clip_takes_the_games_room()
    {
        using var server = new TestServer(options: options => options with { HasRoomForMedia = static () => false });
        var player = Guest(server, Theirs);
        var slot = player.Call<BeginUploadRes>(new BeginUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_PHOTO });
        Assert.Equal(429, server.Web(slot.PresignedURL!, "PUT", new byte[1000], Theirs).Status);
    }

    /// <summary>Nothing was taken any more, and so nothing ever went: what strangers had left ended all pictures for good.</summary>
    [Fact]
    public void Who_has_filled_the_disk_with_clips_makes_room_for_others()
    {
        using var server = new TestServer();
        long kept = 0;
        server.Options = server.Options with { HasRoomForMedia = () => kept < 100_000_000 };
        server.Restart();
        const string elsewhere = "198.51.100.2";
        string ownClip = Upload(elsewhere)!;
        for (int i = 0; i < 90; i++) Upload(Theirs);
        kept = Kept();
        Assert.InRange(kept, 95_000_000, 110_000_000);
        kept = 100_000_000;
        Assert.Null(Upload(elsewhere));
        server.Skip(TimeSpan.FromMinutes(2));
        Assert.InRange(kept = Kept(), 80_000_000, 95_000_000);
        Assert.NotNull(Upload(elsewhere));
        Assert.Equal(200, server.Web(ownClip).Status);

        // Something else fills it: what each household has lately sent stays.
        kept = long.MaxValue;
        for (int minute = 0; minute < 30; minute++) server.Skip(TimeSpan.FromMinutes(1));
        Assert.InRange(Kept(), 40_000_000, 55_000_000);

        long Kept() => server.Get<Database>().One<long>($"SELECT sum(bytes) FROM uploads");

        string? Upload(string place)
        {
            var player = server.NewPlayer(place: place);
            var slot = player.Call<BeginUploadRes>(new BeginUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE });
            if (server.Web(slot.PresignedURL!, "PUT", new byte[Uploads.MostBytes], place).Status != 200) return null;
            var finish = new FinalizeUploadReq { DataTypeToUpload = DataType.PRIVATE_CHAT_VOICE, ObjectUID = slot.ObjectUID };
            return player.Call<FinalizeUploadRes>(finish).FinalURL;
        }
    }

    private static TestSocket Guest(TestServer server, string place)
    {
        var socket = new TestSocket(server, place: place);
        socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = socket.Call<NewGuestRes>(new NewGuestReq()).AuthToken });
        return socket;
    }

    private static void MakeRegular(TestServer server, params string[] accounts) =>
        server.Do<Shelf<PlayRecord>>(records => Array.ForEach(accounts, account => records.Put(account, new() { Wins = 6, Losses = 5 })));
}
