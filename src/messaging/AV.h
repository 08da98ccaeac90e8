#pragma once
#include <string>

#include "engine/asset/Asset.h"
#include "engine/net/MessageClient.h"
#include "engine/object/SceneObject.h"

class ChatMessage;

/// The game's way to the messaging service: one player is logged in, and what he receives goes to `MessageHandler`.
/// Without the service the game goes on, but no messages come.
class AV : public Component {
 public:
  // ---- the login
  /// Logs a player in, unless somebody is.
  static void CreatClient(int id);
  static void Logout();
  static void Reconnect();
  static bool Connected();
  static int Status();  // a `MessageState`
  /// Where the service is, as "host:port".
  static std::string RealtimeServer();
  /// Whether the player is logged out during battles, where messages would only disturb.
  static bool LogoutWhenBattle();
  /// The client id of the player who is logged in; empty when nobody is.
  static std::string ClientId();
  static std::string GetClientId(int playerId);
  static bool IsMyself(const std::string& clientId);
  /// What a reply of the game server says of the service.
  static void UpdateAVSetting(const Dictionary& reply);

  // ---- conversations
  using Conversation = MessageClient::Conversation;
  /// What is known of a conversation, without asking the service.
  static Conversation& GetConversation(const std::string& convId);
  static bool InCachedConvs(const std::string& convId);
  static void JoinConversation(const std::string& convId);
  static void LeftConversation(const std::string& convId);
  static void KickConversation(const std::string& convId, const std::string& clientId);
  /// Answers with an error, or with the new conversation's id.
  static void CreateConversation(const std::string& convName, Action<std::string, std::string> callback);

  // ---- messages
  /// Gives the message back at once. Its `Sent` becomes false if the sending fails, and then `failed` is called.
  static Ref<ChatMessage> SendChatMessage(const Ref<ChatMessage>& message, const std::string& convId,
                                          Action<> failed = {});
  /// Sends a message of any other kind. A failure is logged.
  static void SendMessageAsync(const Ref<TypedMessage>& message, const std::string& convId);
  /// Joins the conversation if need be. A failure gives no messages.
  static void GetHistoryMessage(const std::string& convId, const MessageClient::Part& part,
                                Action<MessageClient::Messages> done);
  static void ReadMsg(const std::string& convId);
  /// Whether all that comes counts as read at once; not after a new login.
  static void SetAutoRead(bool autoRead);
  /// Milliseconds since 1970, by the servers' clock: the device's may be wrong, and answers would stand above
  /// questions.
  static int64_t GetTimestamp();
  /// Whether `message` was sent later than `other`. One from the future counts as older: the service's clock was ahead
  /// then.
  static bool IsNewer(const TypedMessage& message, const TypedMessage& other);

  static inline Event<Ref<TypedMessage>> OnMessageReceived;
  static inline Event<> OnReconnected;
  /// Writes what happens to the connection into the log.
  static inline bool ShowLog = false;

  /// The template of the object that gets the messages; it is made beside this one.
  Ref<SceneObject> Dispatcher;

  void Awake() override;
  void OnDestroy() override;

 private:
  static void OnSessionClosed(int code, const std::string& reason);
};

/// Where the messages' service is, and how to deal with it.
class AVParams : public Asset {
 public:
  std::string RealtimeServer;  // "host:port"; empty when there is none
  std::string Certificate;     // the only one that it may have, in PEM; empty: any that the system trusts
  float ConnectTimeout = 10;   // seconds that a login waits for it
  std::string ClientIdPrefix = "WV0Y3";
  bool LogoutWhenBattle = true;
};
