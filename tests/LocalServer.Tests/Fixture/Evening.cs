/*
 * Simulates a crowd of clients on the server's clock. Evening invites the guests, starts their
 * searches and runs the time; each guest then reacts to pushes and to delayed actions of its own,
 * going from search to match, seat, turns, result and back to a search. The guests write what they
 * meet with into the counters of the evening they share, and draw from its one random source. A
 * new search is refused once the evening is over, but a game under way goes on as long as the
 * server runs.
 */
using Board;
using DataMainServer.Matchmaking;
using DataMainServer.Rematch;

namespace LocalServer.Tests;

/// <summary>
/// People who play at their own pace: they look for games, think, give up what is lost, lose the line, ask for a rematch, and come
/// back for more. It notes whatever one of them could hold against the server.
/// </summary>
public sealed class Evening(TestServer server)
{
    private readonly List<Guest> guests = [];
    private DateTime end;

    /// <summary>
    /// The fixed seed gives the same numbers each time, shared by the guests in the order in which
    /// they act.
    /// </summary>
    public Random Luck { get; } = new(1);

    public TestServer Server => server;

    public bool IsOver => server.Now >= end;

    /// <summary>Searches that ended with a match.</summary>
    public int Matches { get; set; }

    /// <summary>Those that brought a resident while somebody in the same room waited for a person.</summary>
    public int Missed { get; set; }

    public TimeSpan LongestWait { get; set; }

    public List<TestPlayer> Invite(int count, string address, Habits habits, int level = 3, string? club = null)
    {
        List<TestPlayer> invited = [.. Enumerable.Range(0, count).Select(_ => server.NewPlayer(level, coins: 50_000, address: address))];
        if (club is not null) invited.ForEach(player => server.Admit(club, player.Id));
        guests.AddRange(invited.Select(player => new Guest(this, player, habits)));
        return invited;
    }

    public void Play(TimeSpan length)
    {
        end = server.Now + length;
        // The first searches are spread over five minutes, so that the guests don't come all at
        // once.
        foreach (var guest in guests) server.After(Luck.Seconds(0, 300), guest.Search);
        server.Run(length);
    }

    public bool IsGuest(string? userId) => guests.Exists(guest => guest.Id == userId);

    public bool CouldMeetSomebody(Guest guest) => guests.Exists(other => other != guest && other.CouldMeet(guest));
}

/// <param name="Pace">How much longer he thinks than others.</param>
/// <param name="Breaks">So often his line breaks in a game.</param>
/// <param name="Leaves">So often he leaves at once.</param>
public sealed record Habits(double Pace = 1, double Breaks = 0, double Leaves = 0);

/// <summary>With a client that does what the real one does.</summary>
public sealed class Guest
{
    /// <summary>
    /// Spreads the chance of a broken line over a game: with Breaks at 0.5, a single step has a
    /// chance of 0.005.
    /// </summary>
    private const int StepsOfGame = 100;

    private readonly Evening evening;
    private readonly TestServer server;
    private readonly TestPlayer player;
    private readonly Habits habits;
    private readonly Random luck;
    private TestSeat? seat;
    private DateTime searchedAt;
    private string? lastOpponent;
    private int search, turns;
    private bool isSearching, isPlanned, hasEnded;

    public Guest(Evening evening, TestPlayer player, Habits habits)
    {
        (this.evening, this.player, this.habits, server, luck) = (evening, player, habits, evening.Server, evening.Luck);
        player.Pushed += push =>
        {
            // Answers to an earlier search carry an older number and are ignored.
            if (push is MatchFoundEvt found && found.RequestUID == search) Accept(found.OpponentUserRep?.UserId);
            else if (push is MatchCancelledEvt cancelled && cancelled.RequestUID == search) server.After(TimeSpan.Zero, Ask);
            else if (push is GameStartEvt start) server.After(luck.Seconds(1, 4), () => Sit(start.StartData!));
            else if (push is JoinNewGameEvt next) server.After(luck.Seconds(1, 4), () => Sit(next.GameStartData!));
            else if (push is OpponentIntentChangedEvt { WantRematch: false }) server.After(luck.Seconds(1, 3), Leave);
        };
    }

    public string Id => player.Id;

    /// <summary>
    /// Two guests who have just played each other don't count as a possible match, whichever of
    /// them remembers it.
    /// </summary>
    public bool CouldMeet(Guest other) => isSearching && other.lastOpponent != Id && lastOpponent != other.Id;

    public void Search()
    {
        if (evening.IsOver || !player.IsOpen || isSearching || seat is not null) return;
        // Set here and not in Ask, so that a search repeated after a cancelled match counts as one
        // long wait.
        searchedAt = server.Now;
        Ask();
    }

    /// <summary>So many points they still have to go.</summary>
    private static int PipsOf(SeatCheckers checkers) => (checkers.Bar * (GameBoardRules.PointCount + 1))
        + checkers.Points.Index().Sum(point => point.Item * (GameBoardRules.PointCount - point.Index));

    private void Ask()
    {
        isSearching = true;
        player.Send(new StartMatchmakingBetReq
        {
            RoomId = TestGames.FirstRoom, RequestUID = ++search, DontMatchWithUsers = lastOpponent is null ? [] : [lastOpponent],
        });
    }

    private void Accept(string? opponent)
    {
        isSearching = false;
        evening.Matches++;
        if (server.Now - searchedAt > evening.LongestWait) evening.LongestWait = server.Now - searchedAt;
        // This must come before the last opponent is replaced, because whether two could meet
        // depends on whom they played before this match.
        if (!evening.IsGuest(opponent) && evening.CouldMeetSomebody(this)) evening.Missed++;
        lastOpponent = opponent;
        // Within the four seconds a new search may have begun; the kept number stops an acceptance
        // meant for the old match.
        int accepted = search;
        server.After(TimeSpan.FromSeconds(4), () =>
        {
            if (player.IsOpen && accepted == search) player.Send(new AcceptMatchReq());
        });
    }

    private void Sit(GameJoinData join)
    {
        if (!player.IsOpen) return;
        (seat, turns, hasEnded) = (new TestSeat(server, join), 0, false);
        seat.Pushed += _ => Plan();
        seat.Ready();
        Plan();
    }

    private void Plan()
    {
        // One action at most is planned at a time. A finished game is handled even with the line
        // down, but a move needs an open line and something to decide.
        if (isPlanned || hasEnded || seat is not { } mine || !(mine.Result is not null || (mine.IsOpen && (mine.IsAsked || mine.IsOnTurn)))) return;
        isPlanned = true;
        // Once the dice are rolled a step takes 0.7 to 1.7 seconds. Before that it takes 1 second
        // plus 1 to about 12.2 times the pace, with short thoughts more frequent than long ones.
        double seconds = mine.Result is not null || mine.HasRolled ? 0.7 + luck.NextDouble() : 1 + (Math.Exp(luck.NextDouble() * 2.5) * habits.Pace);
        server.After(TimeSpan.FromSeconds(seconds), () =>
        {
            isPlanned = false;
            // A rematch may have replaced the seat during the wait. Its own call to Plan did
            // nothing then, as an action was still planned, so it is made up for here.
            if (seat != mine) Plan();
            else if (mine.Result is not null) End(mine);
            else if (mine.IsOpen) Step(mine);
        });
    }

    private void Step(TestSeat mine)
    {
        if (luck.Chance(habits.Breaks / StepsOfGame))
        {
            BreakLine(mine);
            return;
        }
        // The turn is counted only when the game isn't given up as lost, and leaving early is
        // decided just once, as the count reaches two.
        if (mine is { IsOnTurn: true, HasRolled: false } && (IsLost(mine) || (++turns == 2 && luck.Chance(habits.Leaves)))) mine.Resign();
        else mine.Step();
        Plan();
    }

    /// <summary>
    /// With 100 points to go for the opponent, more than 145 are needed to be behind enough, and
    /// even then only one check in five ends in giving up.
    /// </summary>
    private bool IsLost(TestSeat mine) =>
        turns > 3 && PipsOf(mine.Board.Seats[mine.Number]) > (1.35 * PipsOf(mine.Board.Seats[1 - mine.Number])) + 10 && luck.Chance(0.2);

    private void BreakLine(TestSeat mine)
    {
        mine.Disconnect();
        player.Disconnect();
        server.After(luck.Chance(0.15) ? TimeSpan.FromSeconds(75) : luck.Seconds(3, 30), () =>
        {
            player.SignIn();
            mine.TryJoin();
            Plan();
        });
    }

    private void End(TestSeat mine)
    {
        hasEnded = true;
        bool again = player.IsOpen && luck.Chance(0.35);
        if (again) player.Send(new DeclareIntentReq { WantRematch = true });
        // Whoever wants a rematch waits 65 seconds for it. A refusal makes him leave sooner, and a
        // new seat makes this timer do nothing.
        server.After(again ? TimeSpan.FromSeconds(65) : luck.Seconds(2, 8), () =>
        {
            if (seat == mine) Leave();
        });
    }

    private void Leave()
    {
        // Several timers can lead here; a seat already left or a rematch still being played is not
        // touched.
        if (seat?.Result is null) return;
        seat.Disconnect();
        seat = null;
        server.After(luck.Seconds(2, 40), Search);
    }
}
