// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.PrivateChat

include "MainServer.thrift"

enum ConversationFilter {
  NORMAL = 1
  ARCHIVED = 2
  NORMAL_OR_ARCHIVED = 3
}

enum SendMessageResult {
  SUCCESS = 1
  NOT_FRIENDS = 2
  BANNED_BY_ADMIN = 5
}

enum CustomJsonType {
  DEPRECATED_IMAGE = 0
  IMAGE = 1
  VOICE = 2
  CLUB_JOIN_SUGGESTION = 3
  ANIMATED_EMOTE = 4
}

struct Conversation {
  1: i64 ConversationId
  2: MainServer.UserRep UserRep
  3: string LastMessagePreview (secret)
  8: i64 LastMessageTimestampUTC = 0
  5: i32 UnreadMessages = 0
  6: bool AllowWriting = true
  7: bool Archived = false
}

struct ConversationMessage {
  1: i64 MessageId
  2: string SourceUserId
  3: string Message (secret)
  4: i32 SecondsAgo
  5: i64 MessageTimestampUTC
}

struct PrivateChatAuthInfo {
  1: i32 UnreadConversationCount
}

// The id -1 is what travels: the field was once declared without one.
struct AnimatedEmoteData {
  -1: string EmoteName
}

// As in AnimatedEmoteData.
struct ClubJoinSuggestionData {
  -1: string ClubId
}

struct SendMessageToUserReq {
  1: string TargetUserId
  2: string Message (secret)
}

struct SendMessageToUserRes {
  1: SendMessageResult Result = SendMessageResult.SUCCESS
  2: i64 ConversationId
  3: ConversationMessage Message
}

struct SendMessageToConversationReq {
  1: i64 ConversationId
  2: string Message (secret)
}

struct SendMessageToConversationRes {
  1: SendMessageResult Result = SendMessageResult.SUCCESS
  2: ConversationMessage Message
}

struct GetConversationsReq {
  1: ConversationFilter Filter = ConversationFilter.NORMAL
}

struct GetConversationsRes {
  1: list<Conversation> Conversations
}

struct RemoveConversationReq {
  1: i64 ConversationId
}

struct RemoveConversationRes {}

struct ArchiveConversationReq {
  1: i64 ConversationId
}

struct ArchiveConversationRes {}

struct GetMessagesReq {
  1: i64 ConversationId
  2: i64 BeforeTimestamp // 0: the newest
  3: i32 Count
  4: bool CanInterpretJSON = false
}

struct GetMessagesRes {
  1: list<ConversationMessage> Messages
  2: i32 UnreadMessages = 0
}

struct GetUnreadConversationCountReq {}

struct GetUnreadConversationCountRes {
  1: i32 UnreadConversationCount
}

struct GetTotalUnreadMessageCountReq {}

struct GetTotalUnreadMessageCountRes {
  1: i32 TotalUnreadMessageCount
}

struct MarkConversationAsReadReq {
  1: i64 ConversationId
}

struct MarkConversationAsReadRes {}

struct GetConversationWithUserReq {
  1: string UserId
}

struct GetConversationWithUserRes {
  1: Conversation Conversation
}

struct TranslateMessageReq {
  1: string SourceLanguage
  2: string TargetLanguage
  3: string Text (secret)
}

struct TranslateMessageRes {
  1: string TextTranslated (secret)
}

struct MessageReceivedEvt {
  1: i64 ConversationId
  2: ConversationMessage Message
}

service PrivateChatService {
  oneway void OnMessageReceived(1: MessageReceivedEvt e) (event = "550")

  SendMessageToUserRes SendMessageToUser(1: SendMessageToUserReq r) (id = "500")
  SendMessageToConversationRes SendMessageToConversation(1: SendMessageToConversationReq r) (id = "501")
  GetConversationsRes GetConversations(1: GetConversationsReq r) (id = "502")
  RemoveConversationRes RemoveConversation(1: RemoveConversationReq r) (id = "503")
  ArchiveConversationRes ArchiveConversation(1: ArchiveConversationReq r) (id = "504")
  ArchiveConversationRes UnarchiveConversation(1: ArchiveConversationReq r) (id = "505")
  GetMessagesRes GetMessages(1: GetMessagesReq r) (id = "506")
  GetUnreadConversationCountRes GetUnreadConversationCount(1: GetUnreadConversationCountReq r) (id = "507")
  GetTotalUnreadMessageCountRes GetTotalUnreadMessageCount(1: GetTotalUnreadMessageCountReq r) (id = "508")
  MarkConversationAsReadRes MarkConversationAsRead(1: MarkConversationAsReadReq r) (id = "509")
  GetConversationWithUserRes GetConversationWithUser(1: GetConversationWithUserReq r) (id = "510")
  TranslateMessageRes TranslateMessage(1: TranslateMessageReq r) (id = "511")
}
