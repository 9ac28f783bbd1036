using System.Text.Json.Serialization;

namespace LocalServer;

/// <summary>
/// How the contents of the data files are built, worked out by the compiler: the start of the game needn't find it out by
/// reflection. What isn't listed is read as well. A property with a value of its own has a <c>set</c>: it would lose that by an
/// <c>init</c>.
/// </summary>
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
[JsonSerializable(typeof(AccountRules))]
[JsonSerializable(typeof(AdminMessageList))]
[JsonSerializable(typeof(AdventRules))]
[JsonSerializable(typeof(ArenaRules))]
[JsonSerializable(typeof(BoardsForWinsRules))]
[JsonSerializable(typeof(BonusRules))]
[JsonSerializable(typeof(ChatRules))]
[JsonSerializable(typeof(ClashRules))]
[JsonSerializable(typeof(ClubRules))]
[JsonSerializable(typeof(CollectingRules))]
[JsonSerializable(typeof(CollectionRules))]
[JsonSerializable(typeof(EventRoomRules))]
[JsonSerializable(typeof(FrenzyRules))]
[JsonSerializable(typeof(GiftCodeList))]
[JsonSerializable(typeof(GiftboxRules))]
[JsonSerializable(typeof(HotBoardRules))]
[JsonSerializable(typeof(InvitationRules))]
[JsonSerializable(typeof(LuckyBoxRules))]
[JsonSerializable(typeof(OfferRules))]
[JsonSerializable(typeof(PassRules))]
[JsonSerializable(typeof(PhraseBook))]
[JsonSerializable(typeof(PiggyRules))]
[JsonSerializable(typeof(ProductList))]
[JsonSerializable(typeof(ProfileRules))]
[JsonSerializable(typeof(QuestRules))]
[JsonSerializable(typeof(RankedEventRules))]
[JsonSerializable(typeof(RankingRules))]
[JsonSerializable(typeof(ReturnGiftRules))]
[JsonSerializable(typeof(RoomRules))]
[JsonSerializable(typeof(ScratchCardRules))]
[JsonSerializable(typeof(SetPrizes))]
[JsonSerializable(typeof(StagingCalendar))]
[JsonSerializable(typeof(TournamentRules))]
[JsonSerializable(typeof(Town))]
[JsonSerializable(typeof(TownClubRules))]
[JsonSerializable(typeof(VersionRules))]
[JsonSerializable(typeof(WheelRules))]
[JsonSerializable(typeof(CalendarRule[]))]
internal sealed partial class DataFileShapes : JsonSerializerContext;
