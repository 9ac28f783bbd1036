/*
 * Checks which board belongs to a room. The constructor fills the room storage and the
 * tournament's rank boards, and the map under test reads both. A room has two answers: the preset
 * it is played on, found by GetByRoomId, and a board id, and the two can differ.
 */
using DataMainServer.AuthFeatures;
using DataMainServer.Matchmaking;

namespace Game.Tests;

public sealed class BoardResourceMapTests : LibraryTest
{
    private readonly FeatureAuthStateRepStorage<RoomInfos> rooms = new(static features => features.RoomInfos);
    private readonly BoardResourceMap map;

    public BoardResourceMapTests()
    {
        rooms.Set(new AuthFeatureStructs
        {
            RoomInfos = new()
            {
                BetRooms = [new() { RoomId = "harbour", GroupId = 1 }, new() { RoomId = "new", GroupId = 77 }, new() { RoomId = "Blitz 3", GroupId = 2 }],
                VipMirvensRooms = [new() { RoomId = "palace", GroupId = 100 }, new() { RoomId = "harbour", GroupId = 100 }],
                ArenaRooms = [new() { RoomId = "arena", GroupId = 3 }, new() { RoomId = "great arena", GroupId = 100 }],
                TournamentRankRooms = [new() { RoomId = "rank 2", RankNo = 2 }, new() { RoomId = "rank 3", RankNo = 3 }],
            },
        });
        // Ranks count from 1 in this list: rank 2 gets the second entry, BoardH, while rank 3 lies
        // past the end and falls back to BoardA.
        map = new(
            new RoomInfosRepresentation(rooms, new UserRepStorage(), new GameEventsManager()),
            new TournamentRepresentation { TournamentInfo = new() { RankBoardIds = ["BoardC", "BoardH"] } });
    }

    /// <summary>
    /// A name with "blitz" or "hypergammon" in any case chooses the preset, and blitz wins if both
    /// occur; the board id still follows the group, as "Blitz 3" in group 2 shows with BoardC.
    /// "harbour" is listed twice, and its bet room decides. Room ids are case-sensitive, so
    /// "Harbour" is unknown and gets BoardA, as does the unknown group 77. Group 100 gives its
    /// special board only to a VIP room.
    /// </summary>
    [Theory]
    [InlineData("harbour", "BoardB", "BoardB")]
    [InlineData("new", "BoardA", "BoardA")]
    [InlineData("palace", "BoardView_102", "BoardA")]
    [InlineData("arena", "BoardF", "BoardF")]
    [InlineData("great arena", "BoardA", "BoardA")]
    [InlineData("rank 2", "BoardH", "BoardH")]
    [InlineData("rank 3", "BoardA", "BoardA")]
    [InlineData("Blitz 3", "BoardBlitz", "BoardC")]
    [InlineData("hypergammon_BLITZ", "BoardBlitz", "BoardA")]
    [InlineData("HyperGammon 3", "BoardHypergammon", "BoardA")]
    [InlineData("Harbour", "BoardA", "BoardA")]
    public void Each_room_has_its_board(string room, string playedOn, string boardId)
    {
        Wings.Register();
        Assert.Equal(playedOn, Resources.Load<BoardViewPreset>(map.GetByRoomId(room))!.Name);
        Assert.Equal(boardId, map.GetBoardIdByRoomId(room));
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(100)]
    public void Each_group_of_rooms_has_a_board_of_its_own(int group)
    {
        Wings.Register();
        // Goes from group to preset and back by the preset's name, so two groups can't share a
        // board. A board of no group gives -1.
        Assert.Equal(group, map.GetGroupId(Resources.Load<BoardViewPreset>(map.GetByGroupId(group))!.Name));
        Assert.Equal(-1, map.GetGroupId("BoardBlitz"));
    }

    [Fact]
    public void Rooms_stay_through_news_of_other_features_but_not_through_a_sign_in_without_them()
    {
        // SetIfIsset leaves the rooms alone when the news has none; Set overwrites them with null,
        // after which "harbour" is unknown.
        rooms.SetIfIsset(new AuthFeatureStructs());
        Assert.Equal("BoardB", map.GetBoardIdByRoomId("harbour"));
        rooms.Set(new AuthFeatureStructs());
        Assert.Equal("BoardA", map.GetBoardIdByRoomId("harbour"));
    }
}
