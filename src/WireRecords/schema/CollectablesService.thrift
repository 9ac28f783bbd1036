namespace netstd DataMainServer.CollectablesService

const string BoardsCollectablesId = "Boards"
const string AvatarFramesCollectablesId = "AvatarFrames"
const string EmotesCollectablesId = "Emotes"
const string DiceCollectablesId = "Dice"
const i32 DefaultSetId = 0
const i32 UnassignedBoundSeasonPassNumber = -1

enum CollectionModifiedReason {
  DEFAULT = 0
  ADMIN_MODIFICATION = 1
  IAP_UNLOCK_SET = 2
  GIFTBOX_OPEN = 3
}

struct CollectableItemInfo {
  1: i32 Id
  2: i32 Tier // 1 common, 2 rare, 3 legendary
  3: bool CanDropInGiftbox
  4: bool IsUnlockedByDefault
  5: string MinimalClientVersion
  6: i32 SetId = 0 // DefaultSetId
  7: i32 BoundSeasonPassNumber = -1 // UnassignedBoundSeasonPassNumber
}

struct CollectionInfo {
  1: string Id
  2: list<CollectableItemInfo> CollectableItems
  3: i32 PiecesRequiredToUnlockItem
}

struct GetCollectionReq {
  1: string UserId
  2: string CollectionId
}

struct GetCollectionRes {
  1: map<i32, i32> OwnedPiecesByItemId
}

struct CollectionUserState {
  1: string CollectionId
  2: GetCollectionRes UserState
}

struct CollectablesAuthInfo {
  1: list<CollectionUserState> Collections
}

struct CollectionInfoWithUserState {
  1: CollectionInfo Info
  2: GetCollectionRes UserState
}

struct GetAllUserCollectionsStateReq {}

struct GetAllUserCollectionsStateRes {
  1: list<CollectionInfoWithUserState> Collections
}

struct CollectionModifiedEvt {
  1: string CollectionId
  2: GetCollectionRes CollectionAfterModification
  3: CollectionModifiedReason CollectionModifiedReason
}

struct DEBUG_MarkAsCollectedReq {
  1: string CollectionId
  2: i32 ItemId
}

struct DEBUG_MarkAsUncollectedReq {
  1: string CollectionId
  2: i32 ItemId
}

struct DEBUG_MarkAllAsCollectedReq {
  1: string CollectionId
  2: i32 SetId = -1
}

struct DEBUG_MarkAllAsUncollectedReq {
  1: string CollectionId
}

struct DEBUG_MarkAsCollectedRes {
  1: GetCollectionRes StateAfter
}

struct DEBUG_MarkAsUncollectedRes {
  1: GetCollectionRes StateAfter
}

struct DEBUG_MarkAllAsCollectedRes {
  1: GetCollectionRes StateAfter
}

struct DEBUG_MarkAllAsUncollectedRes {
  1: GetCollectionRes StateAfter
}

service CollectablesService {
  oneway void OnCollectionModified(1: CollectionModifiedEvt e) (event = "4101")

  GetCollectionRes GetCollection(1: GetCollectionReq r) (id = "4100")
  DEBUG_MarkAllAsCollectedRes DEBUG_MarkAllAsCollected(1: DEBUG_MarkAllAsCollectedReq r) (id = "4102")
  DEBUG_MarkAllAsUncollectedRes DEBUG_MarkAllAsUncollected(1: DEBUG_MarkAllAsUncollectedReq r) (id = "4103")
  DEBUG_MarkAsCollectedRes DEBUG_MarkAsCollected(1: DEBUG_MarkAsCollectedReq r) (id = "4104")
  DEBUG_MarkAsUncollectedRes DEBUG_MarkAsUncollected(1: DEBUG_MarkAsUncollectedReq r) (id = "4105")
  GetAllUserCollectionsStateRes GetAllUserCollectionsState(1: GetAllUserCollectionsStateReq r) (id = "4106")
}
