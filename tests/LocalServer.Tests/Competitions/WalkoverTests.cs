using DataMainServer.Arena;
using DataMainServer.Matchmaking;
using DataMainServer.Quests;
using static DataMainServer.Quests.QuestType;

namespace LocalServer.Tests;

/// <summary>Games between two people that one of them gives up.</summary>
public sealed class WalkoverTests : IDisposable
{
    private const string Arena = "arena0";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Whose_opponent_gives_up_at_once_has_won_and_keeps_what_he_has_done_for_his_quests()
    {
        var (ann, ben) = (server.NewPlayer(level: 12), server.NewPlayer(level: 12));
        PlayShortGame(ann, ben);
        Assert.Equal((40, 1, 1), (ann.Account.Xp, server.Get<WinPoints>().Of(ann.Id), server.Get<Shelf<PlayRecord>>().Of(ann.Id).Wins));
        Assert.Empty(ann.Take<QuestsUpdatedEvt>());
        Assert.All([USE_EMOTICONS, ROLL_66, OFFER_DOUBLES], type => Assert.Equal(1, server.Get<QuestFacts>().CountOf(ann.Id, type)));
    }

    /// <summary>Two accounts of one player could else earn whatever he likes.</summary>
    [Fact]
    public void When_two_have_played_more_games_than_one_can_nothing_counts_for_quests_not_even_what_they_showed_meanwhile()
    {
        var (ann, ben) = (server.NewPlayer(level: 12, coins: 5000), server.NewPlayer(level: 12, coins: 5000));
        for (int game = 0; game < 10; game++) server.FinishGame(ann.Id, against: ben.Id);
        int xp = ann.Account.Xp;
        PlayShortGame(ann, ben);
        Assert.Equal(xp, ann.Account.Xp);
        Assert.Equal([0, 0, 0], ann.Take<QuestsUpdatedEvt>().Single().QuestsInfo!.Slots!.Select(quest => quest.ProgressCurrent));
        Assert.All([USE_EMOTICONS, ROLL_66, OFFER_DOUBLES], type => Assert.Equal(0, server.Get<QuestFacts>().CountOf(ann.Id, type)));
    }

    /// <summary>Accomplices who gave up one after the other were once a cup in a second.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(40, true)]
    public void After_an_arenas_game_that_was_over_too_soon_to_be_one_a_resident_is_next(int secondsOfTurn, bool meetsPeople)
    {
        List<TestPlayer> players = [.. Enumerable.Range(1, 3).Select(i => server.NewPlayer(level: 10, coins: 50_000, place: $"203.0.113.{i}"))];
        var (ann, ben, next) = (players[0], players[1], players[2]);
        foreach (var player in players)
        {
            server.BecomeRegular(player.Id);
            player.Send(new EnterArenaReq());
        }
        var (loser, winner) = server.Seat(ben, ann, new TableSetup { Dice = [3, 1, 2, 1, 4, 3, 3, 2, 4, 1, 5, 3] }, Arena);
        for (int turn = 0; turn < 6; turn++)
        {
            server.Run(secondsOfTurn);
            (turn % 2 == 0 ? loser : winner).PlayTurn();
        }
        loser.Resign();
        Assert.Equal(1, ann.Call<GetSelfArenaDataRes>(new GetSelfArenaDataReq()).ConsecutiveWins);

        foreach (var player in new[] { next, ann }) server.Search(player, Arena);
        Assert.Equal(meetsPeople, ann.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId == next.Id);
    }

    [Fact]
    public void Who_meets_only_residents_in_an_arena_doesnt_wait_for_people()
    {
        var (newcomer, _) = (server.NewPlayer(level: 10, coins: 50_000), server.NewPlayer());
        newcomer.Send(new EnterArenaReq());
        server.Search(newcomer, Arena);
        newcomer.WaitFor<MatchFoundEvt>(seconds: 4);
    }

    [Fact]
    public void Who_works_on_the_game_can_let_two_new_accounts_meet_in_an_arena()
    {
        using var staging = new TestServer(staging: true);
        List<TestPlayer> players = [.. Enumerable.Range(0, 2).Select(_ => staging.NewPlayer(level: 10, coins: 50_000, place: "127.0.0.1"))];
        foreach (var player in players)
        {
            player.Send(new EnterArenaReq());
            player.Send(new StartMatchmakingArenaReq { RoomId = Arena, IgnoreAllMatchmakingBlocks = true });
        }
        Assert.Equal(players[1].Id, players[0].WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId);
    }

    /// <summary>Three games lost on purpose were once an arena's cup.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_an_arena_it_is_a_win_but_the_two_dont_meet_there_again_that_day_nor_after_a_real_game(bool isReal)
    {
        var (ann, ben) = (server.NewPlayer(level: 10, coins: 50_000), server.NewPlayer(level: 10, coins: 50_000));
        foreach (var player in new[] { ann, ben }) player.Send(new EnterArenaReq());
        if (isReal) server.FinishGame(ben.Id, against: ann.Id, room: Arena);
        else server.Seat(ann, ben, room: Arena).First.Resign();
        Assert.Equal(1, ben.Call<GetSelfArenaDataRes>(new GetSelfArenaDataReq()).ConsecutiveWins);

        ann.Send(new EnterArenaReq());
        Assert.False(AreMatched());
        server.Skip(TimeSpan.FromDays(1));
        Assert.False(AreMatched());
        foreach (var player in new[] { ann, ben }) server.BecomeRegular(player.Id);
        Assert.True(AreMatched());

        bool AreMatched()
        {
            foreach (var player in new[] { ann, ben }) server.Search(player, Arena);
            bool isBen = ann.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId == ben.Id;
            foreach (var player in new[] { ann, ben }) player.Send(new CancelMatchmakingReq());
            return isBen;
        }
    }

    private void PlayShortGame(TestPlayer ann, TestPlayer ben)
    {
        // Her second roll is a pair of sixes, and his first hits her.
        var (a, b) = server.Seat(ben, ann, new TableSetup { Dice = [6, 1, 4, 3, 6, 5, 6, 6] });
        server.DealQuests(ann.Id, (USE_EMOTICONS, 0, 1), (ROLL_66, 0, 1), (OFFER_DOUBLES, 0, 1));
        ann.SignIn();
        b.Say("HAPPY_1", DataGameServer.ChatMessageType.EMOTICON);
        a.PlayTurn();
        b.PlayTurn();
        a.PlayTurn();
        Assert.True(b.Double());
        a.Answer(takes: true);
        b.Roll();
        foreach (int slotNo in new[] { 1, 2, 3 })
            Assert.True(ann.Call<SetSlotProgressRes>(new SetSlotProgressReq { SlotNo = slotNo, Progress = 1 }).Completed);
        a.Resign();
    }
}
