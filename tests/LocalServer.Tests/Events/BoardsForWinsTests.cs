/*
 * Checks the event in which a board is earned by winning three games in each of three rooms and in
 * the arena. Games are finished on the server, the progress messages sent to the player are taken
 * and counted, and the claim is tried before and after the last win. Take also empties the waiting
 * messages, so each count covers only what came since the one before.
 */
using DataMainServer.BoardsForWins;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer.Tests;

public sealed class BoardsForWinsTests
{
    [Fact]
    public void Three_wins_in_each_room_and_in_the_arena_earn_the_board()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 12, coins: 50_000);
        var claim = new ClaimBoardReq { GroupId = 1 };
        server.FinishGame(ann.Id, room: "room3", wins: false);
        server.FinishGame(ann.Id, room: "room3", isPrivate: true);
        server.FinishGame(ann.Id, room: "room3-blitz");
        Assert.Empty(ann.Take<ProgressMadeEvt>());

        foreach (string room in (string[])["room3", "room4", "room5"]) Win(room, times: 4);
        Win("arena1", times: 2);
        // Four wins are played in each room but only three count, so the messages are 3 × 3 from
        // the rooms and 2 from the arena.
        Assert.Equal(11, ann.Take<ProgressMadeEvt>().Count);
        Assert.True(ann.IsRefused(claim));

        Win("arena1", times: 1);
        Assert.Equal(
            3, ann.Take<ProgressMadeEvt>().Single().BoardsForWinsProgress!.ProgressInGroupByGroupId![1].ProgressInArena!.WinsPlayerHasNow);
        Assert.False(ann.IsRefused(claim));
        Assert.True(server.Get<Collectables>().Owns(ann.Id, BoardsCollectablesId, 2));

        void Win(string room, int times)
        {
            for (int i = 0; i < times; i++) server.FinishGame(ann.Id, room: room);
        }
    }

    [Fact]
    public void Who_owns_the_board_hears_of_no_progress()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 12, coins: 50_000);
        // Board 2 is the one that group 1 pays, as the claim in the test above shows. Owning it
        // beforehand leaves nothing to work towards.
        server.Do<Collectables>(items => items.GiveCards(ann.Id, new ItemCards(BoardsCollectablesId, 2)));
        server.FinishGame(ann.Id, room: "room3");
        Assert.Empty(ann.Take<ProgressMadeEvt>());
    }
}
