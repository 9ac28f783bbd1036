/*
 * Lives through a newcomer's days from one seed and audits the game each time he has settled in
 * the menu. Play repeats an evening, an absence and a restart until day 30 is over; Evening plays,
 * meets the friend and fills the diary and the greeting counts. While the visitor settles he calls
 * Befall, which starts mishaps and counts down to their mending. Month and visitor draw from the
 * same Random, so one more draw in either changes all that follows. Report can be asked for after
 * a failure too.
 */
using DataMainServer.PrivateChat;
using Engine;
using Game;
using LocalServer;
using LocalServer.Tests;
using WireRecords;

namespace Tests.Stage;

/// <summary>
/// A newcomer's first days, from a seed: he plays, looks into everything in the menu, has a friend and a club, and meets bad lines, lost
/// answers, crashes and days away. Whenever he is back in the menu, the books are checked.
/// </summary>
internal sealed class Month : IDisposable
{
    private const int Days = 30;

    /// <summary>Dialogs that meet him by themselves, on average: when he comes back on another day, and after a game.</summary>
    private const double MostAtFirst = 5, MostLater = 1;

    /// <summary>He sits at a table whose stake he could lose this many times.</summary>
    private const int Caution = 8;

    private readonly Browser browser = new();
    private readonly Random luck;
    private readonly OnlineStage stage;
    private readonly Habits habits;
    private readonly Visitor visitor;
    private readonly Audit audit;
    private readonly TestPlayer friend;
    private readonly DateTime beginning;
    private readonly List<string> diary = [];
    /// <summary>
    /// How many dialogs came by themselves: at the first entry into the menu that an evening
    /// counts, and at each later one.
    /// </summary>
    private readonly List<int> firstGreetings = [], laterGreetings = [];
    private string me = "";
    /// <summary>
    /// Above 0 while the line is cut or the server is down; each call of Befall takes one off, and
    /// reaching 0 mends both.
    /// </summary>
    private int glancesUntilMended;
    /// <summary>
    /// True from the order to lose an answer until the line has lost one.
    /// </summary>
    private bool awaitsLoss;

    public Month(int seed)
    {
        luck = new Random(seed);
        var start = TestServer.UsualStart.AddDays(luck.Next(365)).AddHours(6);
        // The server gets a Random of its own with the same seed, so its draws don't shift those
        // of the visitor.
        var server = new TestServer(lively: true, start: start, options: usual => usual with
        {
            Random = new Random(seed),
            SendsReturnGifts = true,
            MoreFeatures = [typeof(Played)],
        });
        stage = Pupil.Arrive(server: server);
        stage.UnseenPaintings = int.MaxValue;
        SharedRandom.Seed(seed);
        habits = Habits.Of(seed);
        (visitor, audit) = (new Visitor(stage, luck) { Habits = habits }, new Audit(stage));
        (friend, beginning) = (server.NewPlayer(level: 12, coins: 100_000, name: "Benjamin"), server.Now);
    }

    /// <summary>
    /// For whoever tunes the game: a line a day, with the dialogs that met him at each entry into the menu; then what he has played, where
    /// his coins came from and went, and all the dialogs that he has seen.
    /// </summary>
    public IEnumerable<string> Report()
    {
        // A run that failed may have left the server dead, and the lines below ask it for its
        // books.
        Mend();
        return
        [
            $"He {habits.Name}.",
            .. diary,
            .. stage.Server.Get<Played>().Rooms(me).Select(static room => $"{room.Value,4} games in {room.Key}"),
            .. stage.Server.Get<Ledger>().LogOf(me).GroupBy(static line => line.Reason).OrderBy(static reason => reason.Key)
                .Select(static reason => $"{reason.Sum(line => line.CoinsDiff),14:N0} coins in {reason.Count(),3} × {reason.Key}"),
            .. visitor.Met.CountBy(static name => name).OrderByDescending(static met => met.Value).Select(static met => $"{met.Value,4} × {met.Key}"),
        ];
    }

    private LocalServer.Account Account => stage.Account;

    /// <summary>
    /// Counted from 1: 23 hours after the beginning it is still day 1, after 24 hours day 2.
    /// </summary>
    private int Today => (stage.Server.Now - beginning).Days + 1;

    public void PlayWhole()
    {
        Play(habits.Games, longestAbsence: 2);
        Assert.InRange(laterGreetings.Average(), 0, MostLater);
    }

    /// <param name="games">On each evening.</param>
    /// <param name="longestAbsence">In days, between two evenings.</param>
    public void Play(int games, int longestAbsence)
    {
        // The first settling comes before Befall is hooked in, so no mishap meets his arrival.
        Settle();
        visitor.Meanwhile = Befall;
        while (Today <= Days)
        {
            Evening(games);
            // With a longest absence of 2 he comes back the next day, but one time in six draws 1
            // or 2 days. With 12 it is always 6 to 12 days.
            int absence = longestAbsence > 2 || luck.Next(6) == 0 ? luck.Next(longestAbsence / 2, longestAbsence + 1) : 1;
            // A mishap may have left the server down at this moment; then the quest is left out.
            if (stage.Server.IsRunning) stage.Server.CompleteQuest(me);
            // Reckoned from the beginning, so he returns at the same hour however long the evening
            // was. Five hours into day 3, an absence of 1 means 3 days after the beginning, which
            // is 19 hours from now.
            ComeBack(beginning.AddDays(Today - 1 + absence) - stage.Server.Now);
        }
        Assert.InRange(firstGreetings.Average(), 0, MostAtFirst);
    }

    public void Dispose()
    {
        stage.Dispose();
        browser.Dispose();
    }

    private void Evening(int games)
    {
        // Noted before settling, so that the entry on coming back belongs to this evening.
        var (greetingsBefore, gamesBefore) = (visitor.Greetings.Count, visitor.Games);
        Settle();
        me = stage.UserId;
        // With LooksAround 3 he looks around on days 1, 3 and 6, if he plays on them.
        if (Today % habits.LooksAround == 0 || Today == 1) visitor.LookAround(Visit);
        for (int game = 0; game < games; game++)
        {
            // Most of a game's time is spared him, but not the clocks.
            stage.Skip(TimeSpan.FromMinutes(4));
            Settle();
            PlayInBestRoom();
            if (stage.Get<WinPointManager>().CanClaim) Visit(stage.See("OpenWinPointBox")?.GetComponent<Button>());
            if (stage.Get<BonusInfoRepresentation>().HourlyBonusInfo is { CanClaimNow: true }) Visit(stage.World.Find<BonusCard>());
        }
        MeetPeople();
        // Comes after the meeting, so that the message confided there is among the secrets looked
        // for.
        audit.CheckFiles();
        var greetings = visitor.Greetings[greetingsBefore..];
        firstGreetings.Add(greetings[0].Count);
        laterGreetings.AddRange(greetings[1..].Select(static one => one.Count));
        diary.Add($"day {Today,2}: level {Account.Level,2}, {Account.Coins,9:N0} coins, {Account.Charges,3} charges, {visitor.Games - gamesBefore,2} games; "
            + string.Join(" | ", greetings.Select(one => string.Join(", ", one))));
    }

    private void Settle() => Settle(presses: 0);

    private void Settle(int presses)
    {
        // The audit needs a quiet menu, and the visitor returns only when he has found one several
        // glances in a row.
        visitor.Settle(presses);
        audit.Check();
    }

    private void PlayInBestRoom()
    {
        var rooms = stage.Get<RoomInfosRepresentation>().RoomInfos!.BetRooms!;
        // The last room that fits wins, so the list is expected to rise in stakes. With 2,000
        // coins a stake of 250 still fits, as 8 × 250 = 2,000. If none fits he takes the first
        // room, and waits for the bonus if he can't pay even that.
        var best = rooms.LastOrDefault(room => room.MinLevel <= Account.Level && room.BetCoins * Caution <= Account.Coins) ?? rooms[0];
        if (best.BetCoins > Account.Coins) WaitForBonus(best.BetCoins);
        stage.Get<RoomPanel>().SetPage(best.GroupId + 1, instant: true);
        stage.Settle();
        stage.World.FindAll<BetRoomButton>().First(room => room.RoomInfo?.RoomId == best.RoomId).ClickFromCode();
        // This is what plays the game: the visitor acts at the table he finds and stops only back
        // in the menu.
        Settle(presses: 0);
    }

    /// <summary>Who has lost everything is back at a table within the hour.</summary>
    private void WaitForBonus(long stake)
    {
        // No mishaps here, so that nothing but the bonus decides whether he can pay.
        visitor.Meanwhile = null;
        ComeBack(TimeSpan.FromHours(1));
        Settle();
        Visit(stage.World.Find<BonusCard>());
        Assert.True(Account.Coins >= stake, "An hour later he still can't pay the first room.");
        visitor.Meanwhile = Befall;
    }

    private void Visit(Button? door)
    {
        if (door is null) return;
        visitor.Press(door);
        Settle(presses: 8);
    }

    private void MeetPeople()
    {
        var server = stage.Server;
        friend.SignIn();
        if (!stage.Get<FriendsManager>().IsYourFriend(friend.Id))
        {
            // The friendship is made on the server, so the game has to fetch its list of friends
            // anew.
            server.Do((Friendships friendships) => friendships.Begin(friend.Id, stage.UserId));
            stage.Get<FriendsManager>().GetFriendsList();
        }
        string confided = $"Between us, {luck.Next()}";
        // Told to the audit before it is sent, because log lines that were already read are not
        // searched again. His answer repeats the text, so both directions are covered.
        audit.KeepSecret(confided);
        friend.Call<SendMessageToUserRes>(new SendMessageToUserReq { TargetUserId = stage.UserId, Message = confided });
        stage.OpenChat(friend.Id);
        stage.Say(confided + "?");
        Settle();

        if (Account.Level >= 6 && server.Get<LocalServer.Clubs>().MemberOf(stage.UserId) is null)
            server.Do((ClubMembership members) => members.TryAdmit(server.Get<LocalServer.Clubs>().Get(server.ClubNamed("Lemon Grove")), me, default));
        if (Account.Coins >= 50) OnlineGame.Begin(stage, TestGames.AboutToWin(), opponent: friend).Opponent.PlaysByItself = true;
        // Plays the game to its end before the friend goes offline.
        Settle();
        friend.Disconnect();
    }

    private void ComeBack(TimeSpan after)
    {
        stage.RestartGame(after);
    }

    /// <summary>Every few minutes of play something goes wrong.</summary>
    private void Befall()
    {
        // The visitor calls once a glance, so a count of 1 is mended at the very next call.
        if (glancesUntilMended > 0 && --glancesUntilMended == 0) Mend();
        if (awaitsLoss && !stage.Line.LosesNextAnswer)
        {
            // An answer gets lost because its line breaks.
            awaitsLoss = false;
            CutLine(luck.Next(1, 10));
        }
        // Renewed as long as the trouble lasts, so the excuse runs out 30 seconds after the last
        // such glance.
        if (glancesUntilMended > 0 || awaitsLoss) audit.Excuse();
        // One mishap at a time, and the draw is made only when none is going on. One in 400
        // glances of 0.35 seconds is one in about 140 seconds.
        if (glancesUntilMended > 0 || awaitsLoss || luck.Next(400) != 0) return;
        audit.Excuse();
        switch (luck.Next(4))
        {
            case 0:
                CutLine(luck.Next(1, 60));
                break;
            case 1:
                // No countdown yet: it starts with the cut that follows the lost answer.
                awaitsLoss = stage.Line.LosesNextAnswer = true;
                break;
            case 2:
                stage.Server.Kill();
                glancesUntilMended = luck.Next(1, 30);
                break;
            default:
                // A restart leaves nothing to mend, so no countdown is set.
                stage.RestartGame(TimeSpan.FromSeconds(luck.Next(60)));
                break;
        }
    }

    /// <summary>
    /// Needs at least 1 glance, since a count of 0 is never counted down to a mending.
    /// </summary>
    private void CutLine(int glances)
    {
        stage.Line.Cut();
        glancesUntilMended = glances;
    }

    private void Mend()
    {
        // Serves both kinds of damage, so the callers needn't know which one it was.
        stage.Line.Mend();
        if (!stage.Server.IsRunning) stage.Server.Start();
    }

    /// <summary>
    /// Runs inside the server as one more feature and counts games per player and room, for the
    /// report alone.
    /// </summary>
    private sealed class Played(Shelf<Played.Book> books) : Feature
    {
        public IEnumerable<KeyValuePair<string, int>> Rooms(string userId) => books.Of(userId).Games;

        public override void GameFinished(FinishedGame game)
        {
            // Drawn games are not counted. Matched ones go under kind, mode and event, trimmed in
            // case the last is empty; the others share the name "private".
            if (game.IsDrawn) return;
            var (kind, mode, happening) = (game.Room.Kind, game.Room.Mode, game.Room.Event);
            string room = game.IsMatched ? $"{kind} {mode} {happening}".Trim() : "private";
            foreach (var (userId, _, _) in game.Players)
                books.Change(userId, book => book.Games[room] = book.Games.GetValueOrDefault(room) + 1);
        }

        [StoredAs("Played.Book")]
        public sealed class Book
        {
            public SortedDictionary<string, int> Games { get; set; } = [];
        }
    }
}
