namespace netstd DataMainServer.ActivatableCollectables

struct AllUserActivatableCollectionsState {
  1: map<string, i32> ActiveItemIdByCollectionId
}

struct MarkItemActiveReq {
  1: string CollectionId
  2: i32 ItemId
}

struct MarkItemActiveRes {}

service ActivatableCollectablesService {
  MarkItemActiveRes MarkItemActive(1: MarkItemActiveReq r) (id = "4201")
}
