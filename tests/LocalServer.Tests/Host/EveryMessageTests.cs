/*
 * Takes the messages from Messages.All, so a new one is covered without a change here. One test
 * sends each main message empty before any sign-in and lists those that get a proper answer. The
 * other lets a signed-in player send randomly filled records on the main path and the tables path,
 * then compares what belongs to two others with its state before. At the end it has SQLite explain
 * the statements that were new since the start, and fails if one scans a growing table.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using System.Text;
using DataMainServer.Auth;
using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>What holds for every message of the schema, also for one that is added later.</summary>
public sealed class EveryMessageTests
{
    private const int Rounds = 12;

    /// <summary>
    /// Added to the statements known at the start, which exempts it from the check of the plans. It
    /// has to match the server's statement to the letter, or that one is examined like the rest.
    /// </summary>
    private const string EndsAtTheFirst = "SELECT 1 FROM accounts WHERE NOT is_resident AND id != {0}";

    /// <summary>
    /// The tables that must not be scanned. A scan of a table that is missing here goes unnoticed.
    /// </summary>
    private static readonly string[] OfAccounts =
    [
        "accounts", "tokens", "shelves", "coin_log", "purchases", "notifications", "friendships", "friend_requests", "blocks",
        "conversations", "conversation_sides", "private_messages", "winnings", "trophies", "tickets", "uploads", "played_games", "last_tables",
    ];

    /// <summary>
    /// Pushes are left out because they go from the server to the client.
    /// </summary>
    private static readonly Messages.Message[]
        OfMain = [.. Messages.All.Where(message => message is { IsPush: false, IsOfTables: false })],
        OfTables = [.. Messages.All.Where(message => message is { IsPush: false, IsOfTables: true })];

    [Fact]
    public void Before_the_sign_in_nothing_is_answered_but_the_sign_in()
    {
        using var server = new TestServer(staging: true);
        var socket = new TestSocket(server);

        // The query is lazy: the messages go out one after another when the assertion below reads
        // it. IsRefused needs exactly one answer to each, be it an error or not, and the id is
        // passed because several calls can share a record.
        var answered = OfMain.Where(call => !socket.IsRefused((TBase)Activator.CreateInstance(call.Record)!, call.Id));

        Assert.Equal(
            [nameof(AuthenticateReq), nameof(GetUserRepsOfTokensReq), nameof(NewGuestReq), nameof(UnauthenticateReq)],
            answered.Select(call => call.Record.Name).Order());
    }

    /// <summary>He names players, club, rooms and table as he likes, and has signed in as himself.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void A_player_who_sends_anything_causes_no_fault_and_changes_nothing_of_others(int seed, bool leadsAnotherClub)
    {
        using var server = new TestServer();
        var db = server.Get<Database>();
        // A copy taken before anybody plays, so that only statements first used after this point
        // are examined.
        var atStart = db.Statements.Append(EndsAtTheFirst).ToHashSet();
        // Begins each kind of event that has a rule, so messages about events meet one that is
        // running.
        foreach (var kind in Enum.GetValues<GameEventId>().Where(kind => server.Get<Timetable>().RuleOf(kind) is not null))
            server.Begin(kind);
        var (ann, bob) = (server.NewPlayer(level: 30, coins: 50_000), server.NewPlayer(level: 30, coins: 50_000));
        string club = server.FoundClub(ann.Id, onRequest: true);
        server.Admit(club, bob.Id);
        var (seat, otherSeat) = server.Seat(ann, bob);
        string gift = server.Do((Notifications waiting) =>
            waiting.Leave(ann.Id, PersistentNotificationType.KeyEventReward, news: null, new() { Giftboxes = { [1] = 1 } }));
        // He has plenty of coins and charges, so that his messages get further than a refusal for
        // want of them.
        var sender = server.NewPlayer(level: 30, coins: 5_000_000, charges: 1000);
        if (leadsAnotherClub) server.NewMember(server.FoundClub(sender.Id, "Red Tiles"));
        // Texts are drawn from this list. Made-up ones would hardly ever name a real player, club,
        // gift or table, and the messages would end at the lookup.
        var messages = new RandomMessages(new Random(seed),
        [
            "", "x", "GR", "{}", "Blue Shutters", ann.Id, bob.Id, sender.Id, server.Get<Residents>().All.First().Id, club, gift,
            seat.JoinData.GameId!, TestGames.FirstRoom, .. ItemCatalogue.CollectionIds,
        ]);
        string before = Theirs();

        var watcher = server.Watch(sender, ann.Id);
        // Two sockets send the tables' messages: this one has joined no table, the other watches
        // Ann's.
        var nobody = new TestSocket(server, ServerUrls.TablesPath);
        for (int round = 0; round < Rounds; round++)
        {
            // The request to delete the account is left out of the rounds. The deletion comes at
            // the end, when there is something of his to clear away.
            foreach (var message in OfMain.Where(message => message.Record != typeof(GDPRDeleteAccountReq)))
            {
                // An earlier message may have signed him out, and without this the rest would be
                // refused for that reason alone.
                if (!server.Get<Sessions>().IsSignedIn(sender.Id)) sender.SignIn();
                messages.Send(sender, message);
            }
            foreach (var message in OfTables)
            {
                // A message can cost a socket its connection, so both are renewed before the next
                // one.
                if (!nobody.IsOpen) nobody.Connect();
                if (!watcher.IsOpen) watcher = server.Watch(sender, ann.Id);
                messages.Send(nobody, message);
                messages.Send(watcher, message);
            }
        }

        Assert.Equal(before, Theirs());
        Assert.True(ann.IsOpen && bob.IsOpen && seat.IsOpen && otherSeat.IsOpen);
        // What he has left behind is read by timers and snapshots.
        server.Run(TimeSpan.FromMinutes(5));
        Array.ForEach([ann, bob, sender], player => player.SignIn());
        server.Do<Accounts>(accounts => accounts.Delete(sender.Id));
        // No message reads a whole table that grows with the number of players: each statement finds its rows by an index.
        Assert.All(db.Statements.Except(atStart).ToList(), sql => Assert.DoesNotContain(PlanOf(sql), IsScan));

        // The state is compared as text, so only what these values print can reveal a change.
        string Theirs() => string.Join('\n', (object?[])
        [
            ann.Account, bob.Account, server.Get<Clubs>().Get(club), .. server.Get<Clubs>().MembersOf(club),
            .. server.Get<Friendships>().Of(ann.Id), .. server.Get<Notifications>().Of(ann.Id).Select(waiting => waiting.Id),
            seat.Result, seat.Stake, seat.IsOnTurn, seat.HasRolled, seat.IsAsked, otherSeat.IsAsked,
        ]);

        // Statements are kept as format strings. MinimumArgumentCount tells how many values one
        // needs, for example two when {1} is its highest place, and nulls fill them. The statement
        // is only explained, not run.
        List<string> PlanOf(string sql) => db.All<(long, long, long, string How)>(
            FormattableStringFactory.Create("EXPLAIN QUERY PLAN " + sql, new object?[CompositeFormat.Parse(sql).MinimumArgumentCount]))
            .ConvertAll(step => step.How);
    }

    /// <summary>
    /// The added space makes the table's name match as a whole word, also at the end of a step:
    /// "SCAN accounts" is caught, a table whose name merely begins so is not. A scan by the index
    /// accounts_of_residents is let through.
    /// </summary>
    private static bool IsScan(string step) => OfAccounts.Any(table => $"{step} ".StartsWith($"SCAN {table} ", StringComparison.Ordinal))
        && !step.EndsWith("accounts_of_residents", StringComparison.Ordinal);

    /// <summary>Fills records with known names, with numbers from every edge, and with gaps.</summary>
    private sealed class RandomMessages(Random luck, string[] words)
    {
        /// <summary>
        /// The 1 stands three times so that it is drawn in three of thirteen cases, since small
        /// valid numbers get further than the edges.
        /// </summary>
        private static readonly long[] Numbers = [0, 1, 1, 1, 2, 3, 5, 100, -1, int.MaxValue, int.MinValue, long.MaxValue, long.MinValue];
        private static readonly double[] Fractions = [0, 1, 2.5, -1, 1e300, double.NaN, double.PositiveInfinity];

        public void Send(TestSocket socket, Messages.Message message)
        {
            if (!socket.IsOpen) return;
            var record = (TBase)Any(message.Record);
            // Whether the call is refused doesn't matter here, but IsRefused still fails the test
            // when there is not exactly one answer.
            if (message.IsCall) socket.IsRefused(record, message.Id);
            else socket.SendFrame(Messages.Frame(message.Id, record.ToBytes()));
        }

        /// <summary>
        /// Builds a value of the type by calling itself for fields, keys and entries. The simple
        /// types must be handled first, because what is left over is created by its parameterless
        /// constructor.
        /// </summary>
        private object Any(Type type)
        {
            if (type == typeof(string)) return luck.Pick(words);
            if (type == typeof(bool)) return luck.Chance(0.5);
            if (type == typeof(double)) return luck.Pick(Fractions);
            if (type == typeof(byte[])) return new byte[luck.Next(4)];
            // One time in ten the enum gets the number 77 in place of one of its declared values.
            if (type.IsEnum) return luck.Chance(0.1) ? Enum.ToObject(type, 77) : luck.Pick([.. Enum.GetValues(type).Cast<object>()]);
            if (type.IsPrimitive) return AnyNumber(type);

            object made = Activator.CreateInstance(type)!;
            var parts = type.GenericTypeArguments;
            if (made is TBase)
            {
                // A field is skipped with a chance of 0.15 and keeps its default, which leaves the
                // gaps.
                foreach (var field in type.GetProperties().Where(_ => luck.Chance(0.85))) field.SetValue(made, Any(field.PropertyType));
            }
            // Gives a map or list up to two entries; for a record the loop does nothing. A key
            // drawn twice overwrites the first, so a map may end with one.
            for (int left = luck.Next(3); left > 0; left--)
            {
                if (made is IDictionary map) map[Any(parts[0])] = Any(parts[1]);
                else if (made is IList list) list.Add(Any(parts[0]));
            }
            return made;
        }

        /// <summary>
        /// The casts keep the low bits, so long.MaxValue becomes -1 as an int. Each arm is cast to
        /// object because the switch would otherwise widen all of them to long, and a smaller field
        /// would not accept that.
        /// </summary>
        private object AnyNumber(Type type) => (Type.GetTypeCode(type), luck.Pick(Numbers)) switch
        {
            (TypeCode.SByte, var number) => (object)(sbyte)number,
            (TypeCode.Int16, var number) => (object)(short)number,
            (TypeCode.Int32, var number) => (object)(int)number,
            (_, var number) => (object)number,
        };
    }
}
