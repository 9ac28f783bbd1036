namespace netstd DataMainServer.Platform

enum ClientPlatform {
  UNKNOWN = 0
  ANDROID = 1
  IOS = 2
  EDITOR = 3
  WEBGL = 4
  XBOXONE = 5
  PS4 = 6
  PC_WINDOWS = 7
  PC_MACOS = 8
}
