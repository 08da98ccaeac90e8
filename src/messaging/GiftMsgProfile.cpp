#include "messaging/GiftMsgProfile.h"

#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "server/calls/Client.h"
#include "text/InputFilter.h"

std::string GiftMsg::ToString() const {
  return Format("[GiftMsg: senderId={0}, senderName={1}, resId={2}, amount={3}, timestamp={4}]", senderId, senderName,
                resId, amount, timestamp);
}

void GiftMsgProfile::LoadProfile(const Dictionary& reply) {
  const Value* text = reply.Find("#giftMsg");
  if (!text) return;
  const Value notices = Json::Parse(text->Text());
  if (notices.Kind() != ValueKind::List) return Log::Error("好友系统数据导入错误! The notices of gifts are no list.");
  for (const Value& notice : notices.Items()) {
    if (notice.Kind() != ValueKind::Dictionary) continue;
    const Dictionary& from = notice.Entries();
    const auto gift = New<GiftMsg>();
    gift->senderId = from.GetInt("pId");
    gift->senderName = InputFilter::FromOthers(from["pNm"].Text());
    gift->resId = from["rId"].Text();
    gift->amount = from.GetInt("amt");
    gift->timestamp = from.GetDouble("tm");
    msgQueue.push_back(gift);
  }
  if (!msgQueue.empty()) Messenger::Broadcast("MSG_HasNewMessager", MessengerMode::DontRequireListener);
}

void GiftMsgProfile::RequestUpdateGiftMsg() { Client::Tell("RequestUpdateGiftMsg"); }
