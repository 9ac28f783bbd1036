using System.Diagnostics;
using System.Diagnostics.Metrics;
using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;
using DataMainServer.Auth;
using DataMainServer.AuthGeneratedTicket;
using DataMainServer.CoinPromoCodes;
using DataMainServer.DataUploadService;
using DataMainServer.Friends;
using DataMainServer.Matchmaking;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using DataMainServer.Spectation;
using DataMainServer.User;
using WireRecords;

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

    [Fact]
    public void One_customers_many_networks_get_no_more_than_one()
    {
        using var server = new TestServer();
        server.Do<Quotas>(quotas => quotas.Use(Scarce.NewGuest, Crowd.PlaceOf(IPAddress.Parse("2001:db8:7::1")), 1450));
        int made = Enumerable.Range(0, 100).Sum(network =>
        {
            var socket = new TestSocket(server, place: Crowd.PlaceOf(IPAddress.Parse($"2001:db8:7:{network:x}00::1")));
            return Enumerable.Range(0, 5).Count(_ => !socket.IsRefused(new NewGuestReq()));
        });
        Assert.InRange(made, 20, 100);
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

    /// <summary>
    /// Sixty accounts once took the day from everybody at their address, and a few that wrote one after another kept ever more. With time a program
    /// makes thousands that have really played.
    /// </summary>
    [Theory]
    [InlineData(60, 0, 6000, 100_000)]
    [InlineData(1500, 0, 1500, 70_000)]
    [InlineData(1500, 100, 0, 20_000)]
    [InlineData(0, 3000, 0, 10_000)]
    public void Who_fills_the_disk_is_stopped_and_others_at_his_address_go_on(int newcomers, int regulars, int leftToNewcomer, int leftToRegular)
    {
        using var server = new TestServer();
        string[] accounts = [.. Enumerable.Range(0, newcomers).Select(i => $"stranger {i}"), .. Enumerable.Range(0, regulars).Select(i => $"regular {i}")];
        MakeRegular(server, [.. accounts[newcomers..], "pupil"]);
        foreach (bool isAtOnce in new[] { true, false })
        {
            server.Do<Quotas>(quotas =>
            {
                // He has written all afternoon.
                quotas.Use(Scarce.KeptByte, Theirs, 200_000, "pupil");
                Assert.InRange(isAtOnce ? Fill(quotas, accounts) : accounts.Sum(account => Fill(quotas, [account])), 9_500_000, 30_000_000 + (regulars * 10_000));
                Assert.False(quotas.AreUsedUp(Scarce.KeptByte, Theirs, leftToNewcomer, "newcomer") && leftToNewcomer > 0);
                Assert.False(quotas.AreUsedUp(Scarce.KeptByte, Theirs, leftToRegular, "pupil"));
            });
            server.Skip(TimeSpan.FromDays(1));
        }
    }

    /// <summary>A hundred lines and fifteen pictures each, and some write five times as much. Whoever needs the database's next page pays for it.</summary>
    [Fact]
    public void A_school_of_regulars_that_writes_all_day_is_refused_nothing()
    {
        const int Pupils = 500, Page = 4096;
        using var server = new TestServer();
        MakeRegular(server, [.. Enumerable.Range(0, Pupils).Select(i => $"pupil {i}")]);
        int[] writers = [.. Enumerable.Range(0, Pupils), .. Enumerable.Range(0, 4 * Pupils / 10).Select(i => i % (Pupils / 10))];
        var luck = new Random(1);
        server.Do<Quotas>(quotas =>
        {
            for (int kept = 0; kept < Pupils * 25_000; kept += Page)
            {
                string pupil = $"pupil {writers[luck.Next(writers.Length)]}";
                Assert.False(quotas.AreUsedUp(Scarce.KeptByte, Theirs, Page, pupil), $"{pupil} is refused after {kept}");
                quotas.Use(Scarce.KeptByte, Theirs, Page, pupil);
            }
        });
    }

    /// <summary>A program had filled the day of his school with letters. His next game was found and never came, and he could be rid of nobody.</summary>
    [Fact]
    public void Who_fills_the_disk_keeps_nobody_at_his_address_from_playing_or_from_his_peace()
    {
        using var server = new TestServer();
        var player = server.NewPlayer(coins: 1_000_000, place: Theirs);
        server.Do<Quotas>(quotas =>
        {
            quotas.Use(Scarce.KeptByte, Theirs, 30_000_000, "stranger");
            quotas.Use(Scarce.KeptByte, Theirs, 10_000, player.Id);
        });
        for (int game = 0; game < 40; game++) server.FindGame(player).Resign();
        for (int pest = 0; pest < 100; pest++) player.Call<BlockUserRes>(new BlockUserReq { TargetUserId = server.NewPlayer().Id }, id: 404);
        player.Call<GDPRDeleteAccountRes>(new GDPRDeleteAccountReq());
    }

    /// <summary>The database grows by whole pages, and a class once paid one for each line: somebody elsewhere had filled the last to its brim.</summary>
    [Fact]
    public void Who_writes_much_makes_nobody_elsewhere_pay_for_it()
    {
        using var server = new TestServer();
        var (pupil, friend, stranger, other) =
            (server.NewPlayer(place: Theirs), server.NewPlayer(place: Theirs), server.NewPlayer(place: Elsewhere), server.NewPlayer(place: Elsewhere));
        server.Do((Friendships friendships) => friendships.Begin(pupil.Id, friend.Id) && friendships.Begin(stranger.Id, other.Id));
        for (int line = 0; line < 300; line++)
        {
            pupil.Send(new SendMessageToUserReq { TargetUserId = friend.Id, Message = $"{line:D4} is the number of this line of mine." });
            foreach (int length in (int[])[1000, 300])
                stranger.Send(new SendMessageToUserReq { TargetUserId = other.Id, Message = new string('\u4e00', length) });
            server.Run(2);
        }
        Assert.Equal([false, true], new[] { Theirs, Elsewhere }.Select(place => server.Get<Quotas>().AreUsedUp(Scarce.KeptByte, place, 9_900_000)));
    }

    /// <summary>A school's short calls once paid for the games that residents played before somebody elsewhere.</summary>
    [Fact]
    public void Who_watches_pays_for_the_tables_that_are_opened_for_him()
    {
        using var server = new TestServer();
        var (pupil, watcher) = (server.NewPlayer(place: Theirs), server.NewPlayer(place: Elsewhere));
        for (int i = 0; i < 300; i++)
        {
            if (i % 10 == 0) Assert.NotEmpty(watcher.Call<GetGamesToSpectateRes>(new GetGamesToSpectateReq { GameCount = 32 }).Games!);
            pupil.Send(new SetUserLanguageReq { LanguageCode = i % 2 == 0 ? "de" : "en" });
            server.Run(13);
        }
        Assert.False(server.Get<Quotas>().AreUsedUp(Scarce.KeptByte, Theirs, 9_990_000));
    }

    /// <summary>Nobody signs in for a purchase, so what it stores was once counted for nobody.</summary>
    [Fact]
    public void What_requests_store_is_counted_for_their_place()
    {
        using var server = new TestServer();
        var buyer = server.NewPlayer();
        server.Do<Quotas>(quotas => quotas.Use(Scarce.KeptByte, Theirs, 20_000_000, buyer.Id));
        Assert.Equal((true, false), (IsEverRefused(Theirs), IsEverRefused(Elsewhere)));

        bool IsEverRefused(string place) => Enumerable.Range(0, 100).Any(i =>
        {
            var order = new PurchaseOrder("starterlevelboost1", $"{place} {i}") { Token = buyer.Token };
            return server.Web(PurchaseOrder.Route, "POST", JsonSerializer.SerializeToUtf8Bytes(order), place).Status == 400;
        });
    }

    /// <summary>To check a password takes a tenth of a second, and everybody once waited for it.</summary>
    [Fact]
    public async Task A_flood_of_passwords_is_turned_away_and_no_player_waits_for_it()
    {
        using var folder = new Folder();
        using var host = new ServerHost(folder.Path, new ServerOptions { ResidentsHaveHabits = false }, new Uri("ws://127.0.0.1:0"));
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false, MaxConnectionsPerServer = 50 });

        // Every player waits for the loop, and it mustn't be busy for as long as a hash takes.
        List<double> parts = [];
        for (int i = 0; i < 5; i++)
        {
            host.TakeLongestWork();
            long began = Stopwatch.GetTimestamp();
            Assert.Equal(HttpStatusCode.OK, await Enter($"Stranger {i}"));
            parts.Add(host.TakeLongestWork() / Stopwatch.GetElapsedTime(began));
        }
        Assert.InRange(parts.Order().ElementAt(parts.Count / 2), 0, 0.5);

        var answers = await Task.WhenAll(Enumerable.Range(0, 300).Select(i => Enter($"Stranger {i}")));
        Assert.InRange(answers.Count(status => status == HttpStatusCode.OK), 1, 30);
        Assert.All(answers, status => Assert.Contains(
            status, new[] { HttpStatusCode.OK, HttpStatusCode.TooManyRequests, HttpStatusCode.ServiceUnavailable }));

        async Task<HttpStatusCode> Enter(string name) => (await web.PostAsJsonAsync(
            $"http://{host.Address.Authority}/test-network/enter", new { Name = name, Password = "my dog likes cheese" }, JsonSerializerOptions.Default)).StatusCode;
    }

    /// <summary>Two hundred guesses once went before his, which took five seconds.</summary>
    [Fact]
    public async Task Who_enters_his_password_waits_for_no_flood_of_wrong_ones_from_many_places()
    {
        var passwords = new Throng(new SlowWork(mostAtOnce: 1));
        for (int place = 0; place < 200; place++) passwords.Come($"place {place}");
        // He may mistype it.
        for (int i = 0; i < 3; i++)
        {
            passwords.Come(Elsewhere);
            Assert.InRange(await passwords.CountTurnsBefore(Elsewhere), 0, 10);
        }
    }

    /// <summary>Nobody has to remember that a handler which gives coins is heard of by friends.</summary>
    [Fact]
    public void A_message_without_a_price_costs_more_when_others_hear_of_it()
    {
        using var server = new TestServer();
        var (ann, ben) = (server.NewPlayer(), server.NewPlayer());
        Assert.Equal(0, (int)CostOfAnything());
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, ben.Id));
        Assert.Equal(Price.Much - Price.Usual, (int)CostOfAnything());
        ben.Disconnect();
        Assert.Equal(0, (int)CostOfAnything());

        Price CostOfAnything()
        {
            string prize = server.Do((Notifications waiting) =>
                waiting.Leave(ann.Id, PersistentNotificationType.KeyEventReward, news: null, new() { Coins = 10 }));
            ann.Send(new RemoveNotificationReq { Id = prize });
            return ann.Rest;
        }
    }

    /// <summary>He gets no error, and gains nothing by another socket.</summary>
    [Fact]
    public void Who_writes_to_others_without_end_is_slowed_down_and_nobody_else_is()
    {
        using var folder = new Folder();
        using var host = new ServerHost(folder.Path, new ServerOptions { ResidentsHaveHabits = false }, new Uri("ws://127.0.0.1:0"));
        using RealLine first = new(), second = new();
        string token = Records.Read<NewGuestRes>(Ask(first, new NewGuestReq())).AuthToken!;
        Ask(first, new AuthenticateReq { AuthToken = token });
        using var neighbour = RealPlayer.SignIn(host.Address);

        long began = Stopwatch.GetTimestamp();
        for (int i = 0; i < 25; i++) Write(first);
        Ask(second, new AuthenticateReq { AuthToken = token });
        for (int i = 0; i < 6; i++) Write(second);
        // He has twenty at first and earns one in a second, however slow the machine is; and the other's quickest shows what he really waits.
        Assert.InRange(Stopwatch.GetElapsedTime(began).TotalSeconds, 10, double.MaxValue);
        Assert.InRange(Enumerable.Range(0, 10).Min(_ => Write(neighbour.Main)).TotalSeconds, 0, 0.5);

        byte[] Ask(RealLine line, TBase request)
        {
            if (!line.CanWrite) line.Open(new Uri(host.Address, Addresses.MainPath));
            return line.AskBare(Messages.Of(request.GetType()).Id, request)!;
        }

        TimeSpan Write(RealLine line)
        {
            long asked = Stopwatch.GetTimestamp();
            Ask(line, new SendFriendRequestReq { TargetUserId = "nobody" });
            return Stopwatch.GetElapsedTime(asked);
        }
    }

    [Fact]
    public void Who_takes_most_waits_and_loses_his_connections_first_and_never_a_newcomer()
    {
        var crowd = new Crowd(mostOfOnePlace: 40, mostInAll: 100);
        List<string> gone = [];
        Crowd.Guest Enter(string place, string name) => crowd.Enter(place, () => gone.Add(name));
        Enter(Theirs, "speaks").Speak();
        // With the oldest of thousands who still waited for an answer to their hello, who had just had his once had to go.
        Enter(Theirs, "greeted").IsGreeted = true;
        foreach (int i in Enumerable.Range(0, 200)) Enter(Theirs, $"silent {i}");
        Assert.InRange(gone.Count, 161, 165);
        Assert.All(gone, (name, i) => Assert.Contains(name, Enumerable.Range(0, i + 25).Select(older => $"silent {older}")));
        foreach (int i in Enumerable.Range(0, 100)) Enter($"place {i % 10}", "one of many");
        Assert.InRange(gone.Count(name => name == "one of many"), 0, 15);

        Enter(Elsewhere, "newcomer").Hold(1_000_000);
        foreach (int i in Enumerable.Range(0, 300)) Enter($"place {i % 10}", "holder").Hold(5_000_000);
        Assert.Equal((0, true), (gone.Count(name => name is "newcomer" or "speaks" or "greeted"), gone.Count(name => name == "holder") > 250));
    }

    /// <summary>
    /// Those at a few addresses once held most of the house by games among their own accounts, and with the rest full of others who came again
    /// as soon as they were out, a class counted as the largest.
    /// </summary>
    [Theory]
    [InlineData(3, 1060, 38, 29)]
    [InlineData(28, 114, 28, 29)]
    [InlineData(1, 2400, 32, 50)]
    [InlineData(60, 25, 60, 50)]
    public void In_a_full_house_a_class_begins_its_games_whoever_fills_it(int tablePlaces, int seats, int menuPlaces, int accounts)
    {
        using var server = new TestServer();
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 4000);
        int pupilsGone = 0, here = 0;
        Queue<Action> comeAgain = [];
        for (int i = 0; i < 30; i++) SignIn(Enter("school", () => pupilsGone++), $"pupil {i}");
        for (int i = 0; i < tablePlaces * seats; i++) TakeSeat($"place {i % tablePlaces}", $"seat {i}");
        for (int i = 0; i < menuPlaces * accounts; i++) StayInMenu($"place {i % menuPlaces}", $"account {i}");
        for (int i = 0; i < 30; i++)
        {
            var table = Enter("school", () => pupilsGone++);
            for (int other = comeAgain.Count; other > 0; other--) comeAgain.Dequeue()();
            Sit(table, $"pupil {i}");
        }
        Assert.Equal((0, true), (pupilsGone, here > 3900));

        Crowd.Guest Enter(string place, Action sendAway)
        {
            here++;
            var guest = crowd.Enter(place, () =>
            {
                here--;
                sendAway();
            });
            guest.Speak();
            return guest;
        }

        void SignIn(Crowd.Guest guest, string account) =>
            guest.Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = account };

        void Sit(Crowd.Guest guest, string account) =>
            guest.Connection = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = account };

        void TakeSeat(string place, string account) => Sit(Enter(place, () => comeAgain.Enqueue(() => TakeSeat(place, account))), account);

        void StayInMenu(string place, string account) => SignIn(Enter(place, () => comeAgain.Enqueue(() => StayInMenu(place, account))), account);
    }

    /// <summary>
    /// Silent lines of a few addresses once ended games where many play, and newcomers who played with themselves at seven those of a school.
    /// </summary>
    [Theory]
    [InlineData(1500, 100, 0)]
    [InlineData(300, 300, 3000)]
    public void Newcomers_who_fill_the_house_end_no_game_of_those_who_have_really_played(int players, int ofEachPlace, int seats)
    {
        using var server = new TestServer();
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 4000);
        int playersGone = 0, othersGone = 0;
        for (int i = 0; i < players; i++)
        {
            Enter().Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = $"{i}", IsOfRegular = true };
            Enter().Connection = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = $"{i}", IsOfRegular = true };

            Crowd.Guest Enter() => crowd.Enter($"home {i / ofEachPlace}", () => playersGone++);
        }
        for (int i = 0; i < 6000; i++)
        {
            var other = crowd.Enter($"place {i % 7}", () => othersGone++);
            if (i < seats) other.Connection = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = $"other {i}" };
        }
        Assert.Equal((0, true), (playersGone, othersGone >= 2000 + (2 * players)));
    }

    /// <summary>To choose who has to go for each of them once took so long that everybody's moves waited for seconds.</summary>
    [Theory]
    [InlineData(1, 0, false)]
    [InlineData(1, 1500, false)]
    [InlineData(7, 0, false)]
    [InlineData(7, 1500, true)]
    public void Thousands_who_come_in_a_second_to_a_full_place_or_house_hold_up_nobody(int places, int players, bool doSignIn)
    {
        using var server = new TestServer();
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 5000);
        int gone = 0;
        for (int i = 0; i < players; i++)
            crowd.Enter("place 0", () => gone = int.MinValue).Connection = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = $"{i}" };
        var time = Stopwatch.StartNew();
        for (int i = 0; i < 40_000; i++)
        {
            var guest = crowd.Enter($"place {i % places}", () => gone++);
            if (doSignIn) guest.Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = $"account {i}" };
        }
        Assert.Equal((true, true), (time.Elapsed < TimeSpan.FromSeconds(30), gone > 34_000));
    }

    /// <summary>What an account has left stays open, signed out. One that had played could fill the house with that.</summary>
    [Fact]
    public void Of_all_sockets_on_which_an_account_signs_in_one_is_a_players()
    {
        using var server = new TestServer();
        var crowd = new Crowd(mostOfOnePlace: 40, mostInAll: 1000);
        int gone = 0;
        Session? former = null;
        for (int i = 0; i < 200; i++)
        {
            var next = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = "regular", IsOfRegular = true };
            crowd.Enter(Theirs, () => gone++).Connection = next;
            former?.SignedInAs = null;
            former = next;
        }
        Assert.InRange(gone, 150, 160);
    }

    /// <summary>Who goes may hold less than who comes, and so one who went was once not enough.</summary>
    [Fact]
    public void Nobody_holds_more_than_there_is_room_for()
    {
        using var server = new TestServer();
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 5000);
        long held = 0;
        for (int i = 0; i < 1000; i++)
        {
            Enter($"place {i % 7}", isPlayer: false, 100_000);
            Enter($"place {i % 7}", isPlayer: true, 900_000);
            Assert.InRange(held, 0, 100_000_000);
        }

        void Enter(string place, bool isPlayer, int bytes)
        {
            var guest = crowd.Enter(place, () => held -= bytes);
            if (isPlayer) guest.Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = "somebody" };
            held += bytes;
            guest.Hold(bytes);
        }
    }

    /// <summary>
    /// Accounts that began a message and never ended it once kept everybody at their address, or in the whole town, from sending a clip: that was
    /// larger than what each of them held.
    /// </summary>
    [Theory]
    [InlineData(1, 900, 44_200)]
    [InlineData(1, 161, 247_000)]
    [InlineData(50, 9, 221_500)]
    public void Those_who_hold_much_for_long_keep_nobody_from_sending_his_clip(int places, int ofEach, int bytes)
    {
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 5000);
        List<string> gone = [];
        Enter(0, "player").Hold(2000);
        var old = Enter(0, "fetches another picture on an old line");
        old.Hold(150_000);
        old.Hold(-150_000);
        var regular = Enter(0, "has really played");
        regular.Expected = ("somebody", IsRegular: true);
        regular.Hold(190_000);
        for (int i = 0; i < places * ofEach; i++) Enter(i % places, "holder").Hold(bytes);
        old.Hold(190_000);
        foreach (int place in (int[])[0, places]) Enter(place, "clip").Hold(Uploads.MostBytes);
        Assert.Equal(["holder"], gone.Distinct());
        gone.Clear();
        for (int i = 0; i < 2000; i++)
        {
            var program = Enter(0, "program that has played");
            program.Expected = ($"{i % 20}", IsRegular: true);
            program.Hold(Uploads.MostBytes);
        }
        Assert.DoesNotContain("has really played", gone);

        Crowd.Guest Enter(int place, string name) => crowd.Enter($"place {place}", () => gone.Add(name));
    }

    /// <summary>A class was the largest of them all, and so its pictures were cut off.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(70)]
    public void A_hundred_places_that_hold_a_clip_each_cut_off_no_class_that_has_really_played(int regularAccounts)
    {
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 5000);
        List<string> gone = [];
        for (int i = 0; i < 200; i++)
        {
            Hold($"place {i}", "holder", i < 100 || regularAccounts == 0 ? null : $"program {i % regularAccounts}", Uploads.MostBytes - 20_000);
            if (i % 4 == 0) Hold("school", "pupil", $"pupil {i}", 150_000);
        }
        Assert.Equal(["holder"], gone.Distinct());

        void Hold(string place, string name, string? regular, int bytes) => EnterAndHold(crowd, place, () => gone.Add(name), regular, bytes);
    }

    /// <summary>Each account held less than one honest photo, and so that was cut off.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_thousand_accounts_that_hold_the_beginning_of_a_message_cut_off_no_photo(int places)
    {
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 5000);
        List<string> gone = [];
        for (int i = 0; i < 1100; i++)
        {
            Hold($"place {i % places}", "holder", $"program {i}", 98_000);
            if (i % 100 != 99) continue;
            var photo = Hold("place 0", "player", $"player {i}", 190_000);
            photo.Hold(-190_000);
        }
        Assert.Equal(["holder"], gone.Distinct());

        Crowd.Guest Hold(string place, string name, string account, int bytes) =>
            EnterAndHold(crowd, place, () => gone.Add(name), account, bytes);
    }

    /// <summary>They let go and hold again, so what somebody sends over a slow line is soon the oldest of all.</summary>
    [Fact]
    public void Accounts_of_three_places_that_always_begin_anew_cut_off_nobody_elsewhere()
    {
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 5000);
        List<string> gone = [];
        Queue<Crowd.Guest> programs = [];
        for (int i = 0; i < 2000; i++)
        {
            if (i == 400) Hold("home", "player", 190_000);
            if (programs.Count > 270) programs.Dequeue().Dispose();
            programs.Enqueue(Hold($"place {i % 3}", $"program {i}", 380_000));
            // Many who hold hardly anything make no even share smaller.
            Hold($"place {i % 3}", $"program {i}", 10);
        }
        Assert.DoesNotContain("player", gone);

        Crowd.Guest Hold(string place, string account, int bytes)
        {
            var guest = crowd.Enter(place, () => gone.Add(account));
            guest.Expected = (account, IsRegular: true);
            guest.Hold(bytes);
            return guest;
        }
    }

    /// <summary>
    /// Whoever knocked and went was once kept for as long as others came: a gigabyte in three minutes. And nobody noticed that he had gone who had
    /// read no answer and asked for more than the server takes at once.
    /// </summary>
    [Theory]
    [InlineData(2000, 1, 0)]
    [InlineData(40, 2500, 100)]
    public async Task Who_knocks_and_goes_is_not_kept(int lines, int requests, int milliseconds)
    {
        using var folder = new Folder();
        using var host = new ServerHost(folder.Path, new ServerOptions { ResidentsHaveHabits = false }, new Uri("ws://127.0.0.1:0"));
        int inside = 0, came = 0;
        using var meters = new MeterListener
        {
            InstrumentPublished = (instrument, meters) =>
            {
                if (instrument.Name == "kestrel.active_connections") meters.EnableMeasurementEvents(instrument);
            },
        };
        meters.SetMeasurementEventCallback<long>((_, change, tags, _) =>
        {
            if (!tags.Contains(new("server.port", host.Address.Port))) return;
            Interlocked.Add(ref inside, (int)change);
            if (change > 0) Interlocked.Increment(ref came);
        });
        meters.Start();
        byte[] knock = Encoding.ASCII.GetBytes(string.Concat(Enumerable.Repeat("GET / HTTP/1.1\r\nHost: localhost\r\n\r\n", requests)));
        for (int i = 0; i < lines; i++)
        {
            using var client = new TcpClient { ReceiveBufferSize = 1200 };
            await client.ConnectAsync("127.0.0.1", host.Address.Port);
            client.Client.Blocking = false;
            client.Client.Send(knock, SocketFlags.None, out _);
            await Task.Delay(milliseconds);
            client.LingerState = new(true, 0);
            // Of those who come much faster than the machine clears them away, some are refused.
            while (came < (i / 2) - 200) await Task.Delay(1);
        }
        var patience = Stopwatch.StartNew();
        // On a busy machine the last are still coming when for a moment nobody is inside.
        int left;
        while (((left = inside) > 0 || came < lines * 3 / 4) && patience.Elapsed < TimeSpan.FromSeconds(30)) await Task.Delay(50);
        Assert.InRange(came, lines * 3 / 4, lines);
        Assert.Equal(0, left);
    }

    /// <summary>A script that signed in and held all connections of a school once kept every newcomer there out.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Who_holds_all_connections_keeps_no_newcomer_out_and_players_stay(int places)
    {
        using var server = new TestServer();
        var crowd = new Crowd(mostOfOnePlace: places == 1 ? 300 : 1000, mostInAll: 300);
        List<string> gone = [];
        int others = 0;
        for (int i = 0; i < 10; i++)
        {
            SignIn(Enter(Theirs, "regular"), $"regular {i}").IsOfRegular = true;
            SignIn(Enter(Theirs, "beginner"), $"beginner {i}");
            Enter(Theirs, "table").Connection = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = $"beginner {i}" };
        }
        Come(1000, signIn: true);
        for (int i = 0; i < 20; i++)
        {
            var newcomer = Enter(Theirs, "newcomer");
            Come(10, signIn: i % 2 == 0);
            newcomer.Speak();
            Come(20, signIn: i % 2 == 0);
            SignIn(newcomer, $"newcomer {i}");
            Come(100, signIn: i % 2 == 0);
            newcomer.Dispose();
        }
        // Then all of them play, too.
        for (int i = 0; i < 400; i++)
            Enter(PlaceOfOther(), "other").Connection = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = $"other {i}" };
        Assert.Equal(["other"], gone.Distinct());

        Crowd.Guest Enter(string place, string name) => crowd.Enter(place, () => gone.Add(name));

        string PlaceOfOther() => places == 1 ? Theirs : $"place {others++ % places}";

        Session SignIn(Crowd.Guest guest, string account)
        {
            var session = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = account };
            guest.Speak();
            guest.Connection = session;
            return session;
        }

        void Come(int count, bool signIn)
        {
            for (; count > 0; count--)
            {
                var other = Enter(PlaceOfOther(), "other");
                if (signIn) SignIn(other, "other");
            }
        }
    }

    /// <summary>
    /// Forty accounts began game after game and left each by the next, but kept the sockets of all; thousands left one each. As players they once
    /// ended the games of whoever came later to their address, and kept a class elsewhere out. Nor do thousands who really play, unless he is as
    /// new there as they are.
    /// </summary>
    [Theory]
    [InlineData(1, 40, 25, false)]
    [InlineData(20, 12, 20, false)]
    [InlineData(5, 500, 1, false)]
    [InlineData(1, 700, 1, true)]
    [InlineData(5, 500, 1, true)]
    public void Who_takes_seat_after_seat_ends_nobodys_game_and_keeps_nobody_out(int places, int accounts, int tablesOfEach, bool doPlay)
    {
        using var server = new TestServer();
        var crowd = new Crowd(mostOfOnePlace: 1000, mostInAll: 5000);
        List<string> gone = [];
        int others = 0;
        for (int i = 0; i < places * accounts * (tablesOfEach + 1); i++) ComeAnother();
        for (int i = 0; i < 40; i++)
        {
            foreach (string place in (string[])["place 0", Elsewhere])
            {
                var (menu, table) = (Enter(place, "pupil"), Enter(place, "pupil"));
                bool isRegular = doPlay && place != Elsewhere;
                ComeAnother();
                SignIn(menu, $"pupil {i}").IsOfRegular = isRegular;
                ComeAnother();
                Sit(table, $"pupil {i}").IsOfRegular = isRegular;
                ComeAnother();
            }
        }
        for (int i = 0; i < 1000; i++) ComeAnother();
        Assert.DoesNotContain("pupil", gone);

        Crowd.Guest Enter(string place, string name)
        {
            var guest = crowd.Enter(place, () => gone.Add(name));
            guest.Speak();
            return guest;
        }

        Session SignIn(Crowd.Guest guest, string account)
        {
            var session = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = account };
            guest.Connection = session;
            return session;
        }

        TableSocket Sit(Crowd.Guest guest, string account)
        {
            var socket = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = account };
            guest.Connection = socket;
            return socket;
        }

        void ComeAnother()
        {
            var (guest, account) = (Enter($"place {others % places}", "other"), $"other {others % (places * accounts)}");
            if (others++ < places * accounts) SignIn(guest, account);
            else Sit(guest, account).IsGameOver = !doPlay;
        }
    }

    [Fact]
    public void Who_stays_at_the_table_after_his_game_is_no_player()
    {
        using var server = new TestServer();
        var (ann, ben) = (server.NewPlayer(), server.NewPlayer());
        var (seat, _) = server.Seat(ann, ben);
        Assert.Equal([Standing.Playing, Standing.Playing], StandingsThere());
        seat.Resign();
        Assert.Equal([Standing.Known, Standing.Known], StandingsThere());

        IEnumerable<Standing> StandingsThere() =>
            server.Do((Tables tables) => server.Get<Audience>().At(tables.LastOf(ann.Id)!).Select(attendee => attendee.Socket.Standing).ToList());
    }

    /// <summary>Thirty who came anew as soon as they were served once kept a class waiting at the door.</summary>
    [Fact]
    public async Task Who_comes_again_and_again_keeps_nobody_waiting_for_ever()
    {
        var door = new Throng(new Crowd(mostOfOnePlace: 100, mostInAll: 100).Enter(Theirs, () => { }).Line, areNewEachTime: true);
        foreach (string who in (string[])["served", "pupil", .. Enumerable.Range(0, 30).Select(i => $"other {i}")]) door.Come(who);
        Assert.InRange(await door.CountTurnsBefore("pupil"), 1, 10);
    }

    /// <summary>However many come, no more wait for anything than there is room for.</summary>
    [Fact]
    public async Task Who_is_sent_away_leaves_the_line_in_which_he_stands()
    {
        using var server = new TestServer();
        using var purses = new Purses(server.Options);
        var crowd = new Crowd(mostOfOnePlace: 40, mostInAll: 100);
        var waits = Enumerable.Range(0, 3000).Select(i => purses.Pay(crowd.Enter($"place {i % 5}", () => { }), Price.Word).AsTask()).ToList();
        var patience = Stopwatch.StartNew();
        while (CountWaiting() > 100 && patience.Elapsed < TimeSpan.FromSeconds(30)) await Task.Delay(50);
        Assert.InRange(CountWaiting(), 0, 100);

        int CountWaiting() => waits.Count(wait => !wait.IsCompleted);
    }

    /// <summary>
    /// Six hundred accounts that said one small thing each now and then once kept everybody at their address waiting for twenty seconds with each
    /// of his turns.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_waits_for_what_many_others_at_his_address_say(bool play)
    {
        using var server = new TestServer();
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        for (int other = 0; other < 600; other++)
        {
            var guest = Enter($"other {other}");
            for (int word = 0; word < 30; word++) _ = purses.Pay(guest, Price.Word).AsTask();
        }
        Assert.True(purses.Pay(Enter("pupil"), Price.Word).IsCompletedSuccessfully);

        Crowd.Guest Enter(string account)
        {
            var guest = crowd.Enter(Theirs, () => { });
            guest.Connection = play
                ? new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = account }
                : new Session(server.Get<Outbox>(), wire: null) { SignedInAs = account };
            return guest;
        }
    }

    /// <summary>Where strangers throng, his pictures once took what his moves need, and he waited for seven seconds.</summary>
    [Fact]
    public void Nobody_waits_with_his_moves_for_the_pictures_at_which_he_looks_or_for_what_his_menu_asks()
    {
        using var server = new TestServer();
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        for (int picture = 0; picture < 200; picture++) _ = purses.Pay(Enter(), Price.Usual, bytes: 1_000_000, isForPage: true).AsTask();
        var line = Enter();
        Assert.True(purses.Pay(line, Price.Usual).IsCompletedSuccessfully);
        var menu = Enter();
        menu.Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = "pupil" };
        while (purses.Pay(menu, Price.Word) is { IsCompletedSuccessfully: true })
        {
            // Until that purse is empty.
        }
        line.Connection = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = "pupil" };
        Assert.True(purses.Pay(line, Price.Move).IsCompletedSuccessfully);

        Crowd.Guest Enter()
        {
            var guest = crowd.Enter(Theirs, () => { });
            guest.Expected = ("pupil", IsRegular: true);
            return guest;
        }
    }

    /// <summary>One person who fetched his own clip on hundreds of lines once kept everybody else from signing in for twenty seconds.</summary>
    [Theory]
    [InlineData(1, 1_080_000, false)]
    [InlineData(300, 15_000, true)]
    [InlineData(300, 300_000, true)]
    public async Task Whoever_fetches_without_end_fills_no_line_and_others_at_his_address_are_still_answered(int accounts, int bytes, bool bySocket)
    {
        using var server = new TestServer();
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        List<Crowd.Guest> guests = [];
        long sent = 0;
        bool isOver = false;
        var time = Stopwatch.StartNew();
        var flood = Enumerable.Range(0, 600).Select(i => Fetch(Enter($"other {i % accounts}", bySocket))).ToList();
        while (time.Elapsed < TimeSpan.FromSeconds(1)) await Task.Delay(10);

        var table = Enter("pupil", bySocket: true);
        table.Connection = new TableSocket(server.Get<Outbox>(), wire: null!) { Seat = 0, UserId = "pupil" };
        var (menu, regular) = (Enter("pupil", bySocket: true), Enter("regular", bySocket: true, isRegular: true));
        // A sign-in with thirty friends, then all that the menu asks.
        foreach (int answer in (int[])[30_000, 5000, .. Enumerable.Repeat(500, 20)]) Assert.True(purses.MaySend(menu, answer).IsCompletedSuccessfully);
        Assert.True(purses.MaySend(table, 1000).IsCompletedSuccessfully);
        var stranger = crowd.Enter(Theirs, () => { });
        Assert.True(purses.MaySend(stranger, 100).IsCompletedSuccessfully);
        long asked = Stopwatch.GetTimestamp();
        foreach (var guest in (Crowd.Guest[])[Enter("pupil", bySocket: false), regular]) Assert.True(await purses.MaySend(guest, 50_000));
        Assert.InRange(Stopwatch.GetElapsedTime(asked).TotalSeconds, 0, 5);

        isOver = true;
        // Eight megabytes at once, one in a second, and a little for each account.
        Assert.InRange(sent, 6_000_000, 10_000_000 + (accounts * 50_000L) + (time.Elapsed.TotalSeconds * (1_200_000 + (accounts * 2500))));
        guests.ForEach(guest => guest.Dispose());
        await Task.WhenAll(flood);

        async Task Fetch(Crowd.Guest guest)
        {
            while (!isOver && await purses.MaySend(guest, bytes)) Interlocked.Add(ref sent, bytes);
        }

        Crowd.Guest Enter(string account, bool bySocket, bool isRegular = false)
        {
            var guest = crowd.Enter(Theirs, () => { });
            guests.Add(guest);
            if (bySocket) guest.Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = account, IsOfRegular = isRegular };
            else if (isRegular) guest.Expected = (account, isRegular);
            return guest;
        }
    }

    [Fact]
    public void A_class_signs_in_and_sees_its_pictures_at_once()
    {
        using var server = new TestServer();
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        for (int pupil = 0; pupil < 30; pupil++)
        {
            var (menu, pictures) = (crowd.Enter(Theirs, () => { }), crowd.Enter(Theirs, () => { }));
            menu.Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = $"{pupil}" };
            foreach (int answer in (int[])[10_000, 5000, 30_000]) Assert.True(purses.MaySend(menu, answer).IsCompletedSuccessfully);
            for (int row = 0; row < 6; row++) Assert.True(purses.MaySend(pictures, 15_000).IsCompletedSuccessfully);
        }
    }

    /// <summary>Hundreds of accounts once asked for something long, hung up before they had paid, and came again.</summary>
    [Fact]
    public async Task Who_hangs_up_after_long_answers_still_owes_them()
    {
        using var server = new TestServer();
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        List<Crowd.Guest> guests = [];
        for (int i = 0; i < 20; i++) Assert.True(await purses.MaySend(Enter(Theirs, $"other {i}"), 400_000));
        var debtor = Enter(Theirs, "debtor");
        for (int answer = 0; answer < 2; answer++) purses.Owe(debtor, 40_000);
        Assert.True(purses.Settle(debtor).IsCompletedSuccessfully);
        purses.Owe(debtor, 40_000);
        debtor.Dispose();

        var flood = Enumerable.Range(0, 20).Select(i => purses.MaySend(guests[i], 400_000).AsTask()).ToList();
        var again = Enter(Theirs, "debtor");
        var asking = purses.Settle(again).AsTask();
        Assert.False(asking.IsCompleted);
        Assert.True(await asking);
        Assert.True(purses.Settle(again).IsCompletedSuccessfully);

        purses.Owe(again, 80_000);
        Assert.True(purses.Settle(Enter("198.51.100.2", "debtor")).IsCompletedSuccessfully);
        guests.ForEach(guest => guest.Dispose());
        await Task.WhenAll(flood);

        Crowd.Guest Enter(string place, string account)
        {
            var guest = crowd.Enter(place, () => { });
            guest.Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = account };
            guests.Add(guest);
            return guest;
        }
    }

    /// <summary>A class that opened a chat once got a part of each picture, until everybody gave up.</summary>
    [Fact]
    public async Task Of_many_who_fetch_clips_at_once_the_first_soon_have_theirs_and_no_small_picture_waits_for_the_last()
    {
        using var folder = new Folder();
        var options = new ServerOptions { ResidentsHaveHabits = false };
        using (var opened = new ServerFolder(folder.Path))
        using (var db = opened.OpenDatabase(options.Log))
        {
            var server = new Server(options, db, new Addresses(new Uri("http://127.0.0.1:1")));
            server.Do(() => db.Run($"""
                INSERT INTO uploads (id, owner, kind, begun, read_key, content)
                VALUES ('clip', {server.Get<Accounts>().Create().Id}, 1, 0, 'clip', {new byte[Uploads.MostBytes]})
                """));
        }
        using var host = new ServerHost(folder.Path, options, new Uri("ws://127.0.0.1:0"));
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(8) };
        var clips = Enumerable.Range(0, 30).Select(_ => web.GetByteArrayAsync($"http://{host.Address.Authority}/media?key=clip")).ToList();
        await Task.WhenAny(Task.WhenAll(clips), Task.Delay(TimeSpan.FromSeconds(2)));
        await web.GetByteArrayAsync($"http://{host.Address.Authority}/adverts/voyage.png");
        Assert.InRange(clips.Count(clip => clip.IsCompletedSuccessfully), 6, 20);
    }

    /// <summary>A school, a hostel or a mobile network is one address.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Many_who_play_at_one_address_keep_their_lines_while_strangers_from_many_places_fill_the_house(bool signIn)
    {
        using var server = new TestServer();
        var crowd = new Crowd(mostOfOnePlace: 100, mostInAll: 300);
        List<string> gone = [];
        for (int i = 0; i < 40; i++) Enter(Theirs, "pupil", isPlayer: true).Hold(100_000);
        for (int i = 0; i < 1000; i++) Enter($"place {i % 20}", "stranger", signIn && i < 240).Hold(1_000_000);
        Enter(Elsewhere, "newcomer", isPlayer: false).Hold(1000);
        Enter(Theirs, "new pupil", isPlayer: false).Hold(1000);
        for (int i = 0; i < 100; i++) Enter($"place {i % 20}", "stranger", isPlayer: false).Hold(1_000_000);
        Assert.Equal(["stranger"], gone.Distinct());

        Crowd.Guest Enter(string place, string name, bool isPlayer)
        {
            var guest = crowd.Enter(place, () => gone.Add(name));
            guest.Speak();
            if (isPlayer)
                guest.Connection = new Session(server.Get<Outbox>(), wire: null) { SignedInAs = name, IsOfRegular = name == "pupil" };
            return guest;
        }
    }

    /// <summary>
    /// Fifty who signed in again and again once kept a move waiting for more than two seconds; and so did a hundred who played at the same
    /// address.
    /// </summary>
    [Theory]
    [InlineData(60, false)]
    [InlineData(2, false)]
    [InlineData(2, true)]
    public void Nobody_waits_for_the_long_work_of_fifty_places_or_of_fifty_accounts_at_his_own(int millisecondsOfTheirs, bool shareHisPlace)
    {
        const int Turns = 5000;
        var queue = new FairQueue<(string Who, int Milliseconds)>();
        for (int other = 0; other < 50; other++) AddOf($"{other}");
        int? asked = null;
        List<int> waits = [];
        for (int turn = 0; turn < Turns; turn++)
        {
            if (turn % 100 == 60)
            {
                // Once a while it is a newcomer, and once the machine was busy during a move.
                bool isNew = turn % 1000 == 960;
                queue.Add(
                    ("honest", isNew ? 60 : turn == 60 ? 500 : 1), isNew ? Standing.Stranger : Standing.Playing, isNew ? $"new {turn}" : Elsewhere, "honest");
                asked = turn;
            }
            Assert.True(queue.TryTake(out var work));
            queue.Took(TimeSpan.FromMilliseconds(work.Milliseconds));
            if (work.Who == "honest") waits.Add(turn - asked!.Value);
            else AddOf(work.Who);
        }
        Assert.Equal(Turns / 100, waits.Count);
        Assert.InRange(waits.Max(), 0, 2);

        void AddOf(string who)
        {
            if (shareHisPlace) queue.Add((who, millisecondsOfTheirs), Standing.Playing, Elsewhere, who);
            else queue.Add((who, millisecondsOfTheirs), Standing.Known, who, who);
        }
    }

    /// <summary>Sixty places once had sixty turns before each pupil, and half a class was still outside after half a minute.</summary>
    /// <param name="areBusy">They have been there for a while.</param>
    /// <param name="minutes">For so long the sixty have asked for all they may.</param>
    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(true, false, 0)]
    [InlineData(true, false, 3)]
    [InlineData(true, true, 1)]
    public void Pupils_who_sign_in_together_do_not_wait_for_sixty_places_that_ask_for_all_they_may(bool areBusy, bool areRegular, int minutes)
    {
        const int Pupils = 100;
        var queue = new FairQueue<string>();
        for (int call = 0; areBusy && call < 250; call++)
        {
            Add(Theirs);
            Serve();
        }
        for (int other = 0; other < 60; other++) Add($"{other}");
        for (int turn = 0; turn < minutes * 3000; turn++) Serve();
        for (int pupil = 0; pupil < Pupils; pupil++) queue.Add(Theirs, areRegular ? Standing.Regular : Standing.Stranger, Theirs, "");
        int served = 0, waited = 0;
        for (; served < Pupils; waited++) if (Serve() == Theirs) served++;
        Assert.InRange(waited, Pupils, 2 * Pupils);

        void Add(string who) => queue.Add(who, who == Theirs && areRegular ? Standing.Regular : Standing.Known, who, who);

        string Serve()
        {
            queue.TryTake(out string? next);
            queue.Took(TimeSpan.FromMilliseconds(next == Theirs ? 4 : 20));
            if (next != Theirs) Add(next!);
            return next!;
        }
    }

    /// <summary>The machine had stood still for a moment while he was served, and he once had to wait until each of the sixty had had as much.</summary>
    [Fact]
    public void Whose_call_was_held_up_by_the_machine_does_not_wait_sixty_times_as_long_for_his_next()
    {
        var queue = new FairQueue<string>();
        for (int other = 0; other < 60; other++) Add($"{other}");
        Assert.InRange(Ask(took: 300), 0, 1);
        Assert.InRange(Ask(took: 1), 0, 2);

        double Ask(int took)
        {
            Add(Theirs);
            for (int milliseconds = 0; ; milliseconds++)
            {
                queue.TryTake(out string? next);
                queue.Took(TimeSpan.FromMilliseconds(next == Theirs ? took : 1));
                if (next == Theirs) return milliseconds / 1000.0;
                Add(next!);
            }
        }

        void Add(string who) => queue.Add(who, Standing.Known, who, who);
    }

    /// <summary>Else a program with one such account would open the regulars' line to hundreds of new ones.</summary>
    [Theory]
    [InlineData(null, nameof(Standing.Regular))]
    [InlineData("regular", nameof(Standing.Regular))]
    [InlineData("newcomer", nameof(Standing.Known))]
    public void Who_has_really_played_lends_his_standing_to_no_other_account(string? account, string expected)
    {
        using var server = new TestServer();
        foreach (Connection connection in (Connection[])[
            new Session(server.Get<Outbox>(), wire: null) { SignedInAs = account }, new TableSocket(server.Get<Outbox>(), wire: null!) { UserId = account }])
        {
            var guest = Crowd.For(server.Options).Enter(Theirs, () => { });
            (guest.Expected, guest.Connection) = (("regular", IsRegular: true), connection);
            Assert.Equal(expected, $"{guest.StandingWith(Price.Word)}");
        }
    }

    /// <summary>
    /// Whoever had been there for longer once waited half a minute, until each of them had had as much. Who has really played doesn't wait for them
    /// at all.
    /// </summary>
    [Theory]
    [InlineData(true, 0.02)]
    [InlineData(false, 2)]
    public void Nobody_waits_long_for_six_hundred_who_begin_together_at_his_address(bool isRegular, double seconds)
    {
        var queue = new FairQueue<string>();
        for (int look = 0; look < 100; look++) Assert.Equal(0, Ask());
        for (int other = 0; other < 600; other++) queue.Add($"{other}", Standing.Known, Theirs, $"{other}");
        for (int look = 0; look < 20; look++) Assert.InRange(Ask(), 0, seconds);

        double Ask()
        {
            queue.Add("pupil", isRegular ? Standing.Regular : Standing.Known, Theirs, "pupil");
            for (int milliseconds = 0; ; milliseconds++)
            {
                queue.TryTake(out string? next);
                queue.Took(TimeSpan.FromMilliseconds(1));
                if (next == "pupil") return milliseconds / 1000.0;
                queue.Add(next!, Standing.Known, Theirs, next!);
            }
        }
    }

    /// <summary>
    /// Nine hundred new accounts at tables against the computer once kept everybody at their address waiting for a second with each of his turns.
    /// </summary>
    [Fact]
    public void Who_has_really_played_waits_at_the_table_for_no_newcomers_of_his_address()
    {
        using var server = new TestServer();
        var (regular, newcomer) = (server.NewPlayer(place: Theirs), server.NewPlayer(place: Theirs));
        server.BecomeRegular(regular.Id);
        server.Seat(regular, newcomer);
        var sockets = server.Do((Tables tables) =>
            server.Get<Audience>().At(tables.LastOf(regular.Id)!).ToDictionary(attendee => attendee.UserId, attendee => attendee.Socket));

        var moves = new FairQueue<string>();
        for (int other = 0; other < 900; other++) Say(newcomer.Id, $"{other}");
        for (int move = 0; move < 50; move++)
        {
            Say(regular.Id, regular.Id);
            Assert.Contains(regular.Id, (string[])[Next(), Next()]);
        }

        // What the computer answers there.
        bool hasAnswered = false;
        server.Running.Do(() =>
        {
            for (int other = 0; other < 900; other++) Set(sockets[newcomer.Id].Served with { Account = $"{other}" }, () => { });
            Set(sockets[regular.Id].Served, () => hasAnswered = true);
        });
        server.Running.RunDueTimers(most: 2);
        Assert.True(hasAnswered);

        void Say(string who, string account)
        {
            var guest = Crowd.For(server.Options).Enter(Theirs, () => { });
            guest.Connection = sockets[who];
            moves.Add(account, guest.StandingWith(Price.Move), Theirs, account);
        }

        string Next()
        {
            moves.TryTake(out string? next);
            moves.Took(TimeSpan.FromMilliseconds(1));
            return next!;
        }

        void Set((string?, string?, bool) whose, Action answer)
        {
            server.Get<Timers>().Served = whose;
            server.Get<Timers>().At(server.Now, answer, isAwaited: true);
        }
    }

    /// <summary>Nor does a beginner wait there, once he has had to for a moment, if he plays as people do.</summary>
    [Fact]
    public void A_whole_turn_goes_before_what_nine_hundred_at_the_same_address_say_without_end()
    {
        const int Others = 900, BetweenTurns = 6000;
        var queue = new FairQueue<string>();
        for (int move = 0; move < 100; move++) Assert.Equal(1, Say());
        for (int other = 0; other < Others; other++) Add($"{other}");
        for (int move = 0; move < 6; move++) Assert.InRange(Say(), 1, Others + 1);
        for (int turn = 0; turn < 20; turn++)
        {
            for (int i = 0; i < BetweenTurns; i++) Serve();
            for (int move = 0; move < 6; move++) Assert.Equal(1, Say());
        }

        void Add(string who) => queue.Add(who, Standing.Playing, Theirs, who);

        string Serve()
        {
            queue.TryTake(out string? next);
            queue.Took(TimeSpan.FromMilliseconds(0.5));
            if (next != "beginner") Add(next!);
            return next!;
        }

        int Say()
        {
            Add("beginner");
            int served = 1;
            while (Serve() != "beginner") served++;
            return served;
        }
    }

    /// <summary>Six hundred accounts once had their searches end together, and every move waited for a second.</summary>
    [Fact]
    public void Messages_go_between_timers_that_fall_due_together_except_after_a_pause()
    {
        using var server = new TestServer();
        int done = 0;
        Set();
        server.Running.RunDueTimers(most: 0);
        Assert.Equal((0, true), (done, server.Running.UntilNextTimer <= TimeSpan.Zero));
        server.Running.RunDueTimers(most: 1);
        Assert.Equal(1, done);
        server.Running.RunDueTimers();
        Assert.Equal(100, done);

        Set();
        server.Running.Rest(TimeSpan.Zero);
        server.Clock.Now += TimeSpan.FromHours(1);
        server.Running.RunDueTimers(most: 0);
        Assert.Equal(200, done);

        void Set() => server.Running.Do(() =>
        {
            for (int i = 0; i < 100; i++) server.Get<Timers>().At(server.Now, () => done++);
        });
    }

    /// <summary>A resident's answer is dearer than what was written to it. While strangers chatted, nobody found a game.</summary>
    [Fact]
    public void Nobody_waits_for_what_others_have_set_for_later()
    {
        using var server = new TestServer(options: options => options with { Time = new SlowTime(options.Time) });
        var (stranger, ann) = (server.NewPlayer(place: "203.0.113.1"), server.NewPlayer(place: "198.51.100.1"));
        string[] residents = [.. server.Get<Residents>().Awake.Select(resident => resident.Id).Take(30)];
        foreach (string resident in residents) Write(stranger, resident);
        Write(ann, residents[0]);
        server.Clock.Now += TimeSpan.FromSeconds(15);
        List<string> own = [];
        server.Running.Do(() =>
        {
            var search = new StartMatchmakingBetReq { RoomId = "room0", GameMode = GameMode.BACKGAMMON };
            server.Get<Matchmaker>().StartMatchmakingBet(server.Get<Sessions>().Find(ann.Id)!, search);
            server.Get<Timers>().After(TimeSpan.FromSeconds(2), () => own.Add("second"));
            server.Get<Timers>().After(TimeSpan.FromSeconds(1), () => own.Add("first"));
        });
        server.Clock.Now += TimeSpan.FromSeconds(15);

        server.Running.RunDueTimers(most: 1);
        Assert.Single(ann.Take<MatchFoundEvt>());
        server.Running.RunDueTimers(most: 6);
        Assert.Equal(["first", "second"], own);
        Assert.Single(ann.Take<MessageReceivedEvt>());
        server.Running.RunDueTimers();
        Assert.Equal(residents.Length, stranger.Take<MessageReceivedEvt>().Count);

        void Write(TestPlayer from, string resident)
        {
            server.Do<Friendships>(friendships => friendships.Begin(from.Id, resident));
            from.Send(new SendMessageToUserReq { TargetUserId = resident, Message = "Hello" });
        }
    }

    /// <summary>Who founded some hundred clubs and went kept everybody out for ten seconds at the next start.</summary>
    [Fact]
    public void After_a_pause_nobody_waits_longer_than_a_second_for_what_others_have_left_for_later()
    {
        using var server = new TestServer();
        int done = 0;
        server.Running.Do(() =>
        {
            for (int i = 0; i < 100; i++) server.Get<Timers>().At(server.Now, Work);
        });
        server.Running.Rest(TimeSpan.Zero);
        server.Clock.Now += TimeSpan.FromHours(1);
        server.Running.RunDueTimers(most: 0);
        Assert.InRange(done, 10, 12);
        int before = done;
        server.Running.RunDueTimers(most: 0);
        server.Running.RunDueTimers(most: 1);
        Assert.Equal(before + 1, done);

        void Work()
        {
            done++;
            server.Clock.Now += TimeSpan.FromSeconds(0.1);
        }
    }

    /// <summary>The server once held only so many requests at a time, and everybody waited for those who sent nothing.</summary>
    [Fact]
    public async Task Those_who_announce_much_and_send_nothing_keep_nobody_waiting()
    {
        using var folder = new Folder();
        using var host = new ServerHost(folder.Path, new ServerOptions { ResidentsHaveHabits = false }, new Uri("ws://127.0.0.1:0"));
        List<TcpClient> silent = [.. Enumerable.Range(0, 100).Select(_ => new TcpClient("127.0.0.1", host.Address.Port))];
        foreach (var client in silent)
            await client.GetStream().WriteAsync("POST /push HTTP/1.1\r\nHost: localhost\r\nContent-Length: 1000\r\n\r\n"u8.ToArray());
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(8) };
        var answer = await web.PostAsync($"http://{host.Address.Authority}/push", new StringContent("nobody"));
        Assert.NotEqual(HttpStatusCode.TooManyRequests, answer.StatusCode);
        silent.ForEach(client => client.Dispose());

        // Nor is room made for what is far too long: there can be none for so much.
        using var huge = new TcpClient("127.0.0.1", host.Address.Port);
        await huge.GetStream().WriteAsync("POST /push HTTP/1.1\r\nHost: localhost\r\nContent-Length: 3000000000\r\n\r\n"u8.ToArray());
        Assert.StartsWith("HTTP/1.1 413", await new StreamReader(huge.GetStream()).ReadLineAsync());
    }

    /// <summary>They once stood in one line with who wanted to buy something, or to come in.</summary>
    [Fact]
    public async Task Those_who_knock_and_say_nothing_stand_in_no_line()
    {
        using var folder = new Folder();
        using var host = new ServerHost(folder.Path, new ServerOptions { ResidentsHaveHabits = false }, new Uri("ws://127.0.0.1:0"));
        List<TcpClient> silent = [.. Enumerable.Range(0, 900).Select(_ => new TcpClient("127.0.0.1", host.Address.Port))];
        var speaking = silent.Where((_, i) => i % 9 == 0).ToList();
        speaking.ForEach(one => one.Client.Send("GET /minversion.txt HTTP/1.1\r\nHost: localhost\r\n\r\n"u8));
        // The last of them would stand in that line for more than half a minute, on any machine.
        var answers = await Task.WhenAll(speaking.Select(one => new StreamReader(one.GetStream()).ReadLineAsync())).WaitAsync(TimeSpan.FromSeconds(20));
        Assert.All(answers, answer => Assert.Equal("HTTP/1.1 200 OK", answer));
        silent.ForEach(client => client.Dispose());
    }

    /// <summary>Three hundred requests a second, each on a line of its own, once kept everybody at that address from coming in.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_has_really_played_or_has_a_game_to_come_back_to_passes_those_who_throng_at_his_address(bool hasPlayed)
    {
        using var folder = new Folder();
        var options = new ServerOptions { ResidentsHaveHabits = false };
        string token = "";
        using (var opened = new ServerFolder(folder.Path))
        using (var db = opened.OpenDatabase(options.Log))
        {
            var server = new Server(options, db, new Addresses(new Uri("http://127.0.0.1:1")));
            server.Do(() =>
            {
                string player = server.Get<Accounts>().Create().Id;
                if (hasPlayed) server.Get<Shelf<PlayRecord>>().Put(player, new() { Wins = 6, Losses = 5 });
                else server.Get<Seating>().Open(server.Get<Rooms>().Find(TestGames.FirstRoom)!, new(player), new(server.Get<Accounts>().Residents()[0].Id));
                token = server.Get<Accounts>().NewToken(player);
            });
        }
        using var host = new ServerHost(folder.Path, options, new Uri("ws://127.0.0.1:0"));
        List<TcpClient> throng = [];
        for (int i = 0; i < 1000; i++) ComeAnother();
        Assert.True(SpinWait.SpinUntil(() => throng.Count(one => one.Available > 0) > 150, TimeSpan.FromMinutes(1)));
        using var end = new CancellationTokenSource();
        var flood = Task.Run(async () =>
        {
            for (; !end.IsCancellationRequested; await Task.Delay(20)) ComeAnother();
        });
        var patience = Stopwatch.StartNew();
        using var socket = new ClientWebSocket { Options = { Proxy = null } };
        socket.Options.SetRequestHeader("Authorization", $"Bearer {token}");
        await socket.ConnectAsync(new Uri(host.Address, Addresses.MainPath), CancellationToken.None);
        var request = new AuthenticateReq { AuthToken = token };
        await socket.SendAsync(
            Messages.Frame(Messages.Of(request.GetType()).Id, [0, 0, 0, .. request.ToBytes()]), WebSocketMessageType.Binary, true, CancellationToken.None);
        Assert.True((await socket.ReceiveAsync(new byte[100], CancellationToken.None)).Count > Messages.CallHeaderLength);
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { DefaultRequestHeaders = { Authorization = new("Bearer", token) } };
        await web.GetStringAsync($"http://{host.Address.Authority}/minversion.txt");
        // In their line he would stand for half a minute.
        Assert.InRange(patience.Elapsed.TotalSeconds, 0, 15);
        await end.CancelAsync();
        await flood;
        throng.ForEach(client => client.Dispose());

        void ComeAnother()
        {
            throng.Add(new TcpClient("127.0.0.1", host.Address.Port));
            throng[^1].Client.Send("GET /minversion.txt HTTP/1.1\r\nHost: localhost\r\n\r\n"u8);
        }
    }

    [Theory]
    [InlineData("http://evil.example", false)]
    [InlineData("null", false)]
    [InlineData("http://127.0.0.1:1", false)]
    [InlineData("http://127.0.0.1:PORT", true)]
    public async Task A_browser_speaks_to_it_only_for_its_own_pages(string origin, bool isLetIn)
    {
        using var folder = new Folder();
        using var host = new ServerHost(folder.Path, new ServerOptions { ResidentsHaveHabits = false }, new Uri("ws://127.0.0.1:0"));
        origin = origin.Replace("PORT", $"{host.Address.Port}");
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        web.DefaultRequestHeaders.Add("Origin", origin);
        var answer = await web.GetAsync($"http://{host.Address.Authority}/minversion.txt");
        // Whoever is refused unpaid would else ask half a million times a second.
        Assert.Equal((isLetIn ? HttpStatusCode.OK : HttpStatusCode.Forbidden, !isLetIn), (answer.StatusCode, answer.Headers.ConnectionClose == true));

        using var socket = new ClientWebSocket { Options = { Proxy = null } };
        socket.Options.SetRequestHeader("Origin", origin);
        var connecting = socket.ConnectAsync(new Uri(host.Address, Addresses.MainPath), CancellationToken.None);
        if (isLetIn) await connecting;
        else await Assert.ThrowsAsync<WebSocketException>(() => connecting);
    }

    private static TestSocket Guest(TestServer server, string place)
    {
        var socket = new TestSocket(server, place: place);
        socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = socket.Call<NewGuestRes>(new NewGuestReq()).AuthToken });
        return socket;
    }

    /// <param name="regular">The account, if it has really played.</param>
    private static Crowd.Guest EnterAndHold(Crowd crowd, string place, Action sendAway, string? regular, int bytes)
    {
        var guest = crowd.Enter(place, sendAway);
        if (regular is not null) guest.Expected = (regular, IsRegular: true);
        guest.Hold(bytes);
        return guest;
    }

    private static void MakeRegular(TestServer server, params string[] accounts) =>
        server.Do<Shelf<PlayRecord>>(records => Array.ForEach(accounts, account => records.Put(account, new() { Wins = 6, Losses = 5 })));

    /// <summary>Each keeps as much as he may, all at the same pace.</summary>
    private static long Fill(Quotas quotas, string[] accounts)
    {
        const int Step = 500;
        long sum = 0;
        for (bool isRefused = false; !isRefused;)
        {
            isRefused = true;
            foreach (string account in accounts)
            {
                if (quotas.AreUsedUp(Scarce.KeptByte, Theirs, Step, account)) continue;
                quotas.Use(Scarce.KeptByte, Theirs, Step, account);
                (isRefused, sum) = (false, sum + Step);
            }
        }
        return sum;
    }

    /// <summary>A hello costs nothing and a signature. Those of sixty places once kept a school of a hundred outside, for it had asked most.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(20)]
    public async Task A_school_comes_in_while_sixty_places_say_hello_without_end(int accountsOfEach)
    {
        const int Pupils = 100, TurnsUntilKnown = 30;
        var door = new Threshold(mostAtOnce: 1, pays: _ => true);
        var answered = Channel.CreateUnbounded<string>();
        await door.Begin("first");
        for (int i = 0; i < 300; i++) Come($"place {i % 60}");
        var speaking = new Queue<(string Place, string? Account)>();
        int turns = 0, left = Pupils;
        for (int i = 0; i < Pupils; i++) Come(Theirs);
        for (; left > 0; turns++)
        {
            await door.End();
            string who = await answered.Reader.ReadAsync();
            if (who == Theirs) left--;
            else Come(who);
            speaking.Enqueue((who, who == Theirs ? $"pupil {left}" : accountsOfEach > 0 ? $"{who} {turns % accountsOfEach}" : null));
            if (speaking.Count > TurnsUntilKnown && speaking.Dequeue() is var (place, account) && account is not null)
                door.Know(place, account, isRegular: place == Theirs);
        }
        Assert.InRange(turns, Pupils, 20 * Pupils);

        async void Come(string who)
        {
            await door.Begin(who);
            answered.Writer.TryWrite(who);
        }
    }

    /// <summary>Twenty accounts, each named from sixty places, once kept out everybody whom the server didn't know yet.</summary>
    [Fact]
    public async Task Who_comes_alone_isnt_kept_out_by_places_with_many_names()
    {
        const int Places = 60, Names = 20, Hellos = 5;
        var door = new Threshold(mostAtOnce: 1, pays: _ => true);
        var answered = Channel.CreateUnbounded<string>();
        await door.Begin("first");
        for (int i = 0; i < 5 * Places; i++) Come($"place {i % Places}");
        for (int i = 0; i < Places * Names; i++) door.Know($"place {i % Places}", $"account {i / Places}", isRegular: true);
        int turns = 0;
        Come(Theirs);
        for (int left = Hellos; left > 0; turns++)
        {
            await door.End();
            string who = await answered.Reader.ReadAsync();
            if (who != Theirs || --left > 0) Come(who);
        }
        Assert.InRange(turns, Hellos, 2 * Hellos * Places);

        async void Come(string who)
        {
            await door.Begin(who);
            answered.Writer.TryWrite(who);
        }
    }

    /// <summary>The next was always whoever had come last, and so one of those who came again.</summary>
    [Fact]
    public async Task Who_says_hello_once_passes_those_at_his_address_who_begin_ever_anew()
    {
        const string Pupil = "pupil";
        var door = new Threshold(mostAtOnce: 1, pays: _ => true);
        var answered = Channel.CreateUnbounded<string>();
        await door.Begin(Theirs);
        Come(Pupil);
        for (int i = 0; i < 20; i++) Come($"stranger {i}");
        int turns = 0;
        for (string who = ""; who != Pupil && turns < 1000; turns++)
        {
            if (who.Length > 0) Come(who);
            await door.End();
            who = await answered.Reader.ReadAsync();
        }
        Assert.InRange(turns, 1, 999);

        async void Come(string who)
        {
            await door.Begin(Theirs);
            answered.Writer.TryWrite(who);
        }
    }

    /// <summary>Certificates were sent to one address as fast as they could be signed, beside all else that it may be sent.</summary>
    [Fact]
    public async Task Who_says_hello_without_end_gets_few_answers_and_keeps_out_nobody_there_or_elsewhere()
    {
        const int AtOnce = 500, InSecond = 240, More = 300;
        using var purses = new Purses(new ServerOptions());
        using var end = new CancellationTokenSource();
        var door = new Threshold(mostAtOnce: 2, purses.PayHello);
        int answered = 0;
        var watch = Stopwatch.StartNew();
        var flood = Enumerable.Range(0, 100).Select(_ => SayHello(Theirs, int.MaxValue)).ToList();
        while (Volatile.Read(ref answered) < AtOnce + More) await Task.Delay(1);
        Assert.InRange(watch.Elapsed.TotalSeconds, 0.8 * More / InSecond, 60);
        foreach (string place in new[] { Theirs, Elsewhere }) await SayHello(place, times: 1).WaitAsync(TimeSpan.FromSeconds(20));
        await end.CancelAsync();
        await Task.WhenAll(flood);

        async Task SayHello(string place, int times)
        {
            for (; times > 0 && !end.IsCancellationRequested; times--)
            {
                await Task.Yield();
                await door.Begin(place);
                Interlocked.Increment(ref answered);
                await door.End();
            }
        }
    }

    /// <summary>A line in which each stands again as soon as he has had his turn.</summary>
    private sealed class Throng(SlowWork line, bool areNewEachTime = false)
    {
        private readonly Channel<string> served = Channel.CreateUnbounded<string>();

        public async void Come(string who)
        {
            await line.Begin(areNewEachTime ? new object() : who);
            served.Writer.TryWrite(who);
        }

        public async Task<int> CountTurnsBefore(string who)
        {
            int others = 0;
            for (string next = ""; next != who && others < 1000; others++)
            {
                if (next.Length > 0) Come(next);
                next = await served.Reader.ReadAsync();
                line.End();
            }
            return others - 1;
        }
    }

    private sealed class Folder : IDisposable
    {
        public string Path { get; } = Directory.CreateTempSubdirectory("strangers-").FullName;

        public void Dispose() => Directory.Delete(Path, recursive: true);
    }
}
