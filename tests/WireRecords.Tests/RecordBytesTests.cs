/*
 * Pins down the compact bytes of chosen records and the text that ToString makes of them. Each row
 * pairs a record with what it must become, and a test under each table compares the two. The rows
 * cover defaults, nulls, empty collections, nested records, enum numbers without a name and fields
 * that logs must hide.
 */
using DataGameServer;
using DataMainServer;
using DataMainServer.BoardsForWins;
using DataMainServer.Charges;
using DataMainServer.ClaimableReward;
using DataMainServer.ClubService;
using DataMainServer.CollectablesService;
using DataMainServer.DataUploadService;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using DataMainServer.SpinTheWheelService;
using DataMainServer.WelcomeBonus;

namespace WireRecords.Tests;

/// <summary>The exact bytes that the servers expect, and the lines by which logs show them.</summary>
public class RecordBytesTests
{
    /// <summary>
    /// A field starts with a byte whose high half is the step from the last id and whose low half
    /// is the type, and 00 ends the record. Integers are zigzag varints: Coins = 1000 becomes 2000,
    /// or D0 0F, after the header 56 for field 5. Level follows as 15 0E, and 45 00 is
    /// AvatarFrameId, field 10, which is written even when nobody sets it. A bool is only a header,
    /// 1 for true and 2 for false, and an i8 is a plain byte, as in 13 02 for ClubRank.
    /// </summary>
    public static TheoryData<TBase, string> Bytes => new()
    {
        { new UserRep(), "A5 00 00" },
        { new UserRep { UserId = "u1" }, "18 02 75 31 95 00 00" },
        { new UserRep { Coins = 1000, Level = 7 }, "56 D0 0F 15 0E 45 00 00" },
        { new UserRep { Name = null, BasicClubInfo = null }, "A5 00 00" },
        { new UserRep { Name = "" }, "28 00 85 00 00" },
        { new UserRep { BasicClubInfo = new() { Id = "c1", IsArabic = true, ClubRank = 2 } }, "9C 18 02 63 31 41 13 02 00 15 00 00" },
        { new Reward(), "35 00 25 00 15 00 15 00 15 00 15 00 22 00" },
        {
            new Reward { CoinReward = new() { CoinAmount = 500, CoinChangeReason = CoinChangeReason.SPIN_THE_WHEEL } },
            "1C 16 E8 07 15 96 01 00 25 00 25 00 15 00 15 00 15 00 15 00 22 00"
        },
        { new ClaimRewardRes { WildCardRewards = [] }, "19 0C 00" },
        { new ClaimWelcomeBonusReq(), "15 01 15 01 15 01 00" },
        { new ClaimFreeWheelReq(), "17 00 00 00 00 00 00 F0 3F 00" },
        { new ClaimPaidWheelReq { Tier = 1, EarningsMultiplier = 1.2f }, "15 02 17 00 00 00 40 33 33 F3 3F 00" },
        {
            new WheelTiersInfo { BaseFreeRewardsList = [], BasePaidWheelRewardsList = [new() { Coins = 100 }] },
            "19 1C 16 C8 01 00 29 0C 00"
        },
        { new WheelRewardClaimedEvt { UserRep = new(), RewardCoins = 5000, WheelTier = 2 }, "1C A5 00 00 16 90 4E 15 04 00" },
        { new CollectableItemInfo { Id = 12, Tier = 3, CanDropInGiftbox = true }, "15 18 15 06 11 35 00 15 01 00" },
        { new GetCollectionRes { OwnedPiecesByItemId = new() { [7] = 4 } }, "1B 01 55 0E 08 00" },
        { new GetCollectionRes { OwnedPiecesByItemId = [] }, "1B 00 00" },
        { new ChargesAuthInfo { CurrentChargeAmount = 5, ActiveDiceId = 3 }, "15 0A 45 06 00" },
        {
            new ProgressInGroup { ProgressInRoomByBetId = new() { [0] = new() { RequiredWins = 3, WinsPlayerHasNow = 1 } }, ProgressInArena = new() },
            "1B 01 5C 00 15 06 15 02 00 1C 25 00 00 00"
        },
        { new Conversation(), "55 00 11 12 16 00 00" },
        { new FinalizeUploadReq { DataTypeToUpload = (DataType)2, ObjectUID = "abc" }, "15 04 18 03 61 62 63 00" },
        { new NotificationLeveledUp { LevelBefore = 4, LevelAfter = 5 }, "15 08 15 0A 00" },
        { new AnimatedEmoteData { EmoteName = "abc" }, "08 01 03 61 62 63 00" },
        { new DisbandClubRes { Status = (DisbandClubStatus)7 }, "05 01 0E 00" },
        { new CheckerMovedMsg(), "00" },
    };

    /// <summary>
    /// Fields that are null or not set are left out, but those with a default are shown, like
    /// AvatarFrameId: 0. An enum number without a name appears as the number, and a map only as its
    /// types. A secret shows as *** or not at all, so a row that changes here may mean that a token
    /// reaches the logs.
    /// </summary>
    public static TheoryData<TBase, string> Texts => new()
    {
        { new UserRep(), "UserRep(AvatarFrameId: 0)" },
        {
            new UserRep { Name = "Ann", Level = 7, BasicClubInfo = new() { ClubName = "Reds" } },
            "UserRep(Name: Ann, Level: 7, BasicClubInfo: BasicUserClubInfoRep(ClubName: Reds), AvatarFrameId: 0)"
        },
        { new UserRep { Name = null }, "UserRep(AvatarFrameId: 0)" },
        { new DEBUG_SetLastClaimedWheelReq { Tier = 3 }, "DEBUG_SetLastClaimedWheelReq(Tier: 3)" },
        { new SeatLeftEvt { SeatId = 1, Reason = LeaveGameReason.RESIGN }, "SeatLeftEvt(SeatId: 1, Reason: RESIGN)" },
        { new SeatLeftEvt { Reason = (LeaveGameReason)77 }, "SeatLeftEvt(Reason: 77)" },
        { new SendChatMessageRes(), "SendChatMessageRes()" },
        { new UndoData { CheckerWasHit = true }, "UndoData(CheckerWasHit: True)" },
        { new ClaimFreeWheelReq { EarningsMultiplier = 1.5 }, "ClaimFreeWheelReq(EarningsMultiplier: 1.5)" },
        { new GetCollectionRes { OwnedPiecesByItemId = new() { [7] = 4 } }, "GetCollectionRes(OwnedPiecesByItemId: map<i32,i32>)" },
        { new JoinGameReq { ConnectionToken = "opens the table", SeatId = 1 }, "JoinGameReq(SeatId: 1, ConnectionToken: ***)" },
        { new DataMainServer.Matchmaking.GameJoinData { GameConnectToken = "opens the table", SeatId = 1 }, "GameJoinData(SeatId: 1)" },
        { new SpectateGameReq { GameId = "table.pass" }, "SpectateGameReq(GameId: ***, Incognito: False)" },
        { new DataMainServer.CustomCodeGameService.JoinGameReq { GameCode = 123456 }, "JoinGameReq(GameCode: ***)" },
    };

    /// <summary>
    /// Ids are counted afresh within a nested record and then go on from the outer one: after
    /// CoinReward, field 1, the header 25 means field 3, as 35 does when there is no CoinReward. A
    /// step that doesn't fit into 1 to 15 gives a header with a high half of 0, and the id follows
    /// in zigzag. In 08 01 the id is therefore -1. Fields go out by id, not in the order of the
    /// initializer, as WheelTiersInfo shows.
    /// </summary>
    [Theory]
    [MemberData(nameof(Bytes), DisableDiscoveryEnumeration = true)]
    public void A_record_is_written_so(TBase record, string expected)
    {
        // Asks for room for a single byte, though nearly all of these records need more, so that
        // writing must also cope with a buffer that is too small at first.
        using var protocol = new TCompactProtocol(capacity: 1);
        record.Write(protocol);
        Assert.Equal(expected, Hex.Of(protocol.Written.Span));
    }

    /// <summary>
    /// The rows hold records, which test discovery is kept from listing and serializing.
    /// </summary>
    [Theory]
    [MemberData(nameof(Texts), DisableDiscoveryEnumeration = true)]
    public void Logs_show_a_record_so(TBase record, string expected) => Assert.Equal(expected, record.ToString());
}
