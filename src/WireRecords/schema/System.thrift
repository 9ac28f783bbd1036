// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.System

struct ServerUpcomingRestartEvt {
  1: double WaitDelay = 0.0 // seconds
}

struct ServerUtcTimeEvt {
  1: i64 ServerUtcTimeTicks
}

service SystemService {
  oneway void OnServerUpcomingRestart(1: ServerUpcomingRestartEvt e) (event = "2500")
  oneway void OnServerUtcTime(1: ServerUtcTimeEvt e) (event = "2501")
}
