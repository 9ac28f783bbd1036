namespace netstd DataMainServer.DataUploadService

enum DataType {
  PRIVATE_CHAT_PHOTO = 1
  PRIVATE_CHAT_VOICE = 2
  INGAME_VOICE = 3
}

struct BeginUploadReq {
  1: DataType DataTypeToUpload
}

struct BeginUploadRes {
  1: string ObjectUID
  2: string PresignedURL (secret)
}

struct FinalizeUploadReq {
  1: DataType DataTypeToUpload
  2: string ObjectUID
}

struct FinalizeUploadRes {
  1: string FinalURL (secret)
}

service DataUploadService {
  BeginUploadRes BeginUpload(1: BeginUploadReq r) (id = "3500")
  FinalizeUploadRes FinalizeUpload(1: FinalizeUploadReq r) (id = "3501")
}
