/*
 * Decides which portraits and frames the player may wear, and sends the requests to buy them or
 * put them on. Load reads what was bought, while LoadAvatar reads what is worn now; the two are
 * separate calls. Ownership is worked out at each question from the table's type, the VIP state
 * and the bought ids, so a VIP item is lost as soon as IsVip turns false.
 */
#include "profiles/goods/OwnAvatarProfile.h"

#include "config/CfgDataCollection.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "engine/asset/Json.h"
#include "engine/type/Error.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/goods/VipProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using GA::GameAnalysis;

// ---------------------------------------------------------------- what the server tells

static std::vector<std::string> ReadIds(const Value& ids) {
  std::vector<std::string> read;
  // What is no list counts as nothing bought.
  if (ids.Kind() != ValueKind::List) return read;
  for (const Value& id : ids.Items()) {
    // Repeated ids are kept once, in the order of their first place.
    if (!std::ranges::count(read, id.Text())) read.push_back(id.Text());
  }
  return read;
}
void OwnAvatarProfile::Load(const std::string& jsonContent) {
  const Value bought = Json::Parse(jsonContent);
  _avatars = ReadIds(bought["avatar"]);
  _boxes = ReadIds(bought["avatarBox"]);
}

void OwnAvatarProfile::LoadAvatar(const std::string& avatar) {
  _userAvatar = avatar;
  if (avatar.size() < 8) throw FormatError("\"" + avatar + "\" does not name a frame and a portrait.");
  // "00120034" gives the frame "0012" and the portrait "0034"; anything after the eighth character
  // goes into neither.
  _currentAvatarBoxId = avatar.substr(0, 4);
  _currentAvatar = avatar.substr(4, 4);
}

// ---------------------------------------------------------------- what he may wear

bool OwnAvatarProfile::IsOwn(const std::string& id) const {
  const auto avatar = CfgDataCollection::Get<OwnAvatarCfgData>()->GetAvatarInfo(id);
  // An id that the table doesn't know is not owned, even if the server lists it as bought.
  if (!avatar) return false;
  if (avatar->type == AvatarInfo::Free || avatar->type == AvatarInfo::Flag) return true;
  return avatar->type == AvatarInfo::ForVips ? ProfileMgr::Get<VipProfile>()->IsVip()
                                             : std::ranges::count(_avatars, id) > 0;
}
bool OwnAvatarProfile::IsBoxOwn(const std::string& id) const {
  const auto box = CfgDataCollection::Get<OwnAvatarCfgData>()->GetAvatarBoxInfo(id);
  if (!box) return false;
  if (box->type == AvatarBoxInfo::Free) return true;
  return box->type == AvatarBoxInfo::ForVips ? ProfileMgr::Get<VipProfile>()->IsVip()
                                             : std::ranges::count(_boxes, id) > 0;
}

// ---------------------------------------------------------------- calls: the server lets him wear what he buys

void OwnAvatarProfile::PurchaseAvatar(const std::string& id) {
  AsyncJsonRPC::OnRequestSuccess(ResHelper::RequestPurchase("PurchaseAvatar", {id}), [=](const JsonRPCResult&) {
    TipsMar::Create("PurchaseSuccess", TipsType::Common);
    const auto avatar = CfgDataCollection::Get<OwnAvatarCfgData>()->GetAvatarInfo(id);
    GameAnalysis::GA_PurchaseAvatar(ResCost(avatar->priceType, avatar->priceVal), id);
  });
}
void OwnAvatarProfile::PurchaseAvatarBox(const std::string& id) {
  AsyncJsonRPC::OnRequestSuccess(ResHelper::RequestPurchase("PurchaseAvatarBox", {id}), [=](const JsonRPCResult&) {
    // The tip appears only while the edit page is open; the steps after it run either way.
    if (PageMgr::IsPageActice("PopPage_AvatarEdit")) TipsMar::Create("PurchaseSuccess", TipsType::Common);
    const auto box = CfgDataCollection::Get<OwnAvatarCfgData>()->GetAvatarBoxInfo(id);
    const ResCost price(box->priceType, box->priceVal);
    // A frame without a price is not reported as a purchase.
    if (!price.IsFree()) GameAnalysis::GA_PurchaseAvatarBox(price, id, box->type);
  });
}

void OwnAvatarProfile::SetActiveAvatar(const std::string& id) {
  // This is the same request that buys, so without the check it could go out for a portrait that
  // he doesn't own.
  if (IsOwn(id)) Client::Request("PurchaseAvatar", {id});
}
void OwnAvatarProfile::SetActiveAvatarBox(const std::string& id) {
  if (IsBoxOwn(id)) Client::Request("PurchaseAvatarBox", {id});
}
