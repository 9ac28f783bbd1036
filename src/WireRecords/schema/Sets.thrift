namespace netstd DataMainServer.Sets

include "ClaimableReward.thrift"

struct ClaimedSetsInfo {
  1: map<string, list<i32>> SetIdsWithClaimedRewardsByCollectionId
}

struct ClaimRewardForCollectingSetReq {
  1: i32 SetId
  2: string CollectionId
}

struct ClaimRewardForCollectingSetRes {
  1: ClaimedSetsInfo ClaimedSetsInfo
  2: ClaimableReward.Reward ClaimedReward
}

service SetsService {
  ClaimRewardForCollectingSetRes ClaimRewardForCollectingSet(1: ClaimRewardForCollectingSetReq r) (id = "4401")
}
