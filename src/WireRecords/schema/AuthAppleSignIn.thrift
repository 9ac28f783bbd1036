namespace netstd DataMainServer.AuthAppleSignIn

include "MainServer.thrift"

enum FindAppleSignInAuthResult {
  FOUND = 1
  NOT_VERIFIED = 2
  NOT_FOUND = 3
}

struct FindAppleSignInAuthReq {
  1: string AppleUserId
  2: binary AppleAuthorizationCode (secret)
  3: binary AppleIdentityToken (secret)
}

struct FindAppleSignInAuthRes {
  1: FindAppleSignInAuthResult Result = FindAppleSignInAuthResult.FOUND
  2: string AuthToken (secret)
  3: MainServer.UserRep FoundUserRep
}

struct UpgradeToAppleSignInAuthReq {
  1: string AuthToken (secret)
  2: string AppleUserId
  3: binary AppleAuthorizationCode (secret)
  4: binary AppleIdentityToken (secret)
}

struct UpgradeToAppleSignInAuthRes {
  1: bool Success
  2: i64 EarnedBonusCoins
}

service AuthAppleSignInService {
  FindAppleSignInAuthRes FindAppleSignInAuth(1: FindAppleSignInAuthReq r) (id = "250")
  UpgradeToAppleSignInAuthRes UpgradeToAppleSignInAuth(1: UpgradeToAppleSignInAuthReq r) (id = "251")
}
