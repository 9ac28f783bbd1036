namespace netstd DataMainServer.DataStorage

enum DataPermissionState {
  OWNER_RW = 1
  OWNER_RW_OTHERS_R = 2
}

enum GetDataResult {
  SUCCESS = 1
  KEY_DOESNT_EXIST = 2
}

enum SetDataResult {
  SUCCESS = 1
  FAIL_VERSION_ID_CHECK = 2
}

struct AuthKeyValueItem {
  1: binary Data
  2: i64 LastChangeTimestamp
  3: i64 VersionId
}

struct GetDataReq {
  1: string Key
}

struct GetDataRes {
  1: GetDataResult Result = GetDataResult.SUCCESS
  2: binary Data
  3: i64 LastChangeTimestamp
  4: i64 VersionId
}

struct GetDataOfUserReq {
  1: string UserId
  2: string Key
}

struct GetDataOfUserRes {
  1: GetDataResult Result = GetDataResult.SUCCESS
  2: binary Data
  3: i64 LastChangeTimestamp
}

struct SetDataReq {
  1: string Key
  2: binary Data
  3: i64 RequiredVersionId
  4: DataPermissionState Permission = DataPermissionState.OWNER_RW
  5: double ExpiryDurationDays = 365.0
  6: bool RenewExpiryUponGet = true
}

struct SetDataRes {
  1: SetDataResult Result = SetDataResult.SUCCESS
  2: i64 NewVersionId
}

struct DeleteDataReq {
  1: string Key
}

struct DeleteDataRes {}

service DataStorageService {
  GetDataRes GetData(1: GetDataReq r) (id = "1300")
  GetDataOfUserRes GetDataOfUser(1: GetDataOfUserReq r) (id = "1301")
  SetDataRes SetData(1: SetDataReq r) (id = "1302")
  DeleteDataRes DeleteData(1: DeleteDataReq r) (id = "1303")
}
