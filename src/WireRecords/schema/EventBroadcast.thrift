namespace netstd DataMainServer.EventBroadcast

struct SubscribeReq {
  1: string Channel
  2: i32 GetLastItemCount = 0
}

struct SubscribeRes {
  1: list<binary> LastEvents // as BroadcastEventEvt.EventData, oldest first
}

struct GetEventsReq {
  1: string Channel
  2: i32 GetLastItemCount = 10
}

struct GetEventsRes {
  1: list<binary> LastEvents // as BroadcastEventEvt.EventData, oldest first
}

struct UnsubscribeReq {
  1: string Channel
}

struct UnsubscribeRes {}

struct UnsubscribeAllReq {}

struct UnsubscribeAllRes {}

struct BroadcastEventEvt {
  1: string Channel
  2: binary EventData // the channel's payload record, compact protocol
}

service EventBroadcastService {
  oneway void OnBroadcastEvent(1: BroadcastEventEvt e) (event = "1704")

  SubscribeRes Subscribe(1: SubscribeReq r) (id = "1700")
  GetEventsRes GetEvents(1: GetEventsReq r) (id = "1701")
  UnsubscribeRes Unsubscribe(1: UnsubscribeReq r) (id = "1702")
  UnsubscribeAllRes UnsubscribeAll(1: UnsubscribeAllReq r) (id = "1703")
}
