#include "messaging/handlers/CmdMessageHandler.h"

#include "core/crypto/StringCompress.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/GiftMsgProfile.h"
#include "messaging/TeamProfile.h"
#include "platform/GameAnalysis.h"
#include "server/player/GameWatchdog.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"

// ---------------------------------------------------------------- what comes

void CmdMessageHandler::ProcessSubCmdMessage(const Ref<SubCmdTextMessage>& message) {
  auto& [total, parts] = _subCmdMsgs.try_emplace(message->CmdId, Parts{message->Total, {}}).first->second;
  if (total < 1) return void(_subCmdMsgs.erase(message->CmdId));
  if (message->Sequence >= 0 && message->Sequence < total) parts[message->Sequence] = message;
  if (static_cast<int>(parts.size()) < total) return;

  const auto whole = New<CmdTextMessage>();
  const auto& first = parts.at(0);
  whole->Cmd = first->Cmd;
  whole->Compressed = first->Compressed;
  whole->MsgSN = first->MsgSN;
  whole->ServerTimestamp = first->ServerTimestamp;
  for (const auto& [place, part] : parts) whole->TextContent += part->TextContent;
  _subCmdMsgs.erase(message->CmdId);
  ProcessCmdMessage(whole);
}

/// A command that only says that there is news waits once, however often it comes, so it can't hold up the others. But
/// each update of a team counts: it may tell only what has changed.
void CmdMessageHandler::ProcessCmdMessage(const Ref<CmdTextMessage>& message) {
  static constexpr std::string_view kNews[] = {"UpdateFriendSys", "UpdateGiftMsg", "ActiveUpdateProfile"};
  const bool waits = std::ranges::any_of(msgQueue, [&](const auto& other) { return other->Cmd == message->Cmd; });
  if (!waits || std::ranges::count(kNews, message->Cmd) == 0) msgQueue.push_back(message);
}
void CmdMessageHandler::Clear() {
  msgQueue.clear();
  _subCmdMsgs.clear();
}

void CmdMessageHandler::OnUpdate() {
  if (msgQueue.empty()) return;
  const auto next = msgQueue.front();
  msgQueue.pop_front();
  try {
    HandleMsg(next);
  } catch (...) {
    Log::CurrentException("The server's command " + next->Cmd);
  }
}

// ---------------------------------------------------------------- what commands do

static std::string Decode(const CmdTextMessage& message) {
  constexpr size_t kLongest = 1 << 20;
  const std::string text =
      message.Compressed ? StringCompress::DecompressString(message.TextContent) : message.TextContent;
  if (text.size() > kLongest) throw FormatError("It is too long.");
  return text;
}

static void UpdateTeam(const CmdTextMessage& message) {
  const auto team = ProfileMgr::Get<TeamProfile>();
  if (message.MsgSN <= team->SN) return;
  const Value data = Json::Parse(Decode(message));
  team->LoadTeam(data.Kind() == ValueKind::Dictionary ? data : Value(), message.MsgSN);
  Messenger::Broadcast("TeamProfileUpdate");
}

/// The player's real money has arrived.
static void FinishPurchase(const std::string& text) {
  GameWatchdog::PutEvent_RequestUpdateUserProfile();
  const Value receipt = Json::Parse(text);
  const std::string id = receipt["ReceiptId"].Text(), product = receipt["ProductId"].Text();
  if (id.empty() || product.empty()) return;
  GA::GameAnalysis::ChargeRequest(id, product);
  GA::GameAnalysis::ChargeSuccess(id);
}

void CmdMessageHandler::HandleMsg(const Ref<CmdTextMessage>& message) {
  if (!message) return;
  const std::string &command = message->Cmd, &text = message->TextContent;
  const auto user = UserProfile::Inst();
  if (command == "UpdateFriendSys") {
    ProfileMgr::Get<FriendSysProfile>()->RequestUpdateFriendSys(Decode(*message));
  } else if (command == "UpdateGiftMsg") {
    ProfileMgr::Get<GiftMsgProfile>()->RequestUpdateGiftMsg();
  } else if (command == "ActiveUpdateProfile") {
    GameWatchdog::PutEvent_RequestUpdateUserProfile();
  } else if (command == "PurchaseIAPSuccess") {
    FinishPurchase(text);
  } else if (command == "EXE_LUA") {
    user->SetLuaDebug(text);
  } else if (command == "UPDATE_TEAM") {
    UpdateTeam(*message);
  } else if (command == "ForbiddenChat") {
    user->ForbiddenChatTime = std::max(user->ForbiddenChatTime, ParseNumber<int64_t>(text).value_or(0));
  }
}
