using DataMainServer.Arena;
using DataMainServer.Matchmaking;
using DataMainServer.Quests;
using static DataMainServer.Quests.QuestType;

namespace LocalServer.Tests;

/// <summary>People who meet each other, and one of whom may give up.</summary>
public sealed class PairingTests : IDisposable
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

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void In_an_arena_two_people_meet_once_a_day_unless_they_are_developers(bool isReal, bool staging)
    {
        using var server = new TestServer(staging);
        TestPlayer[] players = [server.NewPlayer(level: 10, coins: 50_000), server.NewPlayer(level: 10, coins: 50_000)];
        var (ann, ben) = (players[0], players[1]);
        foreach (var player in players) player.Send(new EnterArenaReq());
        Assert.True(AreMatched());
        if (isReal) server.FinishGame(ben.Id, against: ann.Id, room: Arena);
        else server.Seat(ann, ben, room: Arena).First.Resign();
        Assert.Equal(1, ben.Call<GetSelfArenaDataRes>(new GetSelfArenaDataReq()).ConsecutiveWins);

        ann.Send(new EnterArenaReq());
        server.Run(60);
        Assert.Equal(staging, AreMatched());
        server.Skip(TimeSpan.FromDays(1));
        Assert.True(AreMatched());

        bool AreMatched()
        {
            foreach (var player in players) player.Send(new StartMatchmakingArenaReq { RoomId = Arena, IgnoreAllMatchmakingBlocks = true });
            bool isBen = ann.WaitFor<MatchFoundEvt>().OpponentUserRep!.UserId == ben.Id;
            foreach (var player in players) player.Send(new CancelMatchmakingReq());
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
