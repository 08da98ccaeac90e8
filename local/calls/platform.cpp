#include <random>

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/crypto/EncryptUtils.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/Till.h"
#include "server/calls/RPCCode.h"

// ---------------------------------------------------------------- real money

/// For developers: nobody has paid.
static Dictionary InAppPurchase_Editor(World& world, Player& player, const List& arguments) {
  SellPack(world, player, arguments.at(1).Text());
  return {};
}

/// A plane and some diamonds, once the player has bought anything for real money.
static Dictionary ReceiveFirstPurchaseIAPReward(World&, Player& player, const List&) {
  const auto misc = CfgDataCollection::Get<MiscCfgData>();
  if (player.Keys.GetInt("BuyIAP") != 1 || !GivePlane(player, misc->Get("FirstPayPlane", 0))) {
    throw Refusal{RPCCode::AlreadyProcessed};
  }
  Give(player, "diamond", misc->Get("FirstPayDiamod", 0));
  return {};
}

// ---------------------------------------------------------------- accounts of stores

static void Bind(Player& player, const std::string& storeId) {
  for (const char* store : kStoreAccounts) player.Keys.Set(store, storeId);
}

/// What others may hear of a player who is about to be taken over.
static Dictionary Card(const Player& player) {
  return {{"UserId", player.UserId}, {"UserAlias", player.Keys["UserAlias"]}, {"Exp", player.Keys["Exp"]}};
}

/// Reads the id of a store account. Others may have heard of it, so it counts only from the device that it is made
/// from.
static std::string ReadStoreId(const Player& player, const List& arguments) {
  const std::string storeId = arguments.at(0).Text();
  if (!storeId.empty() && storeId != EncryptUtils::Md5(player.Device)) throw Refusal{RPCCode::UserNotExist};
  return storeId;
}

static Dictionary CheckAccount(World& world, Player& player, const List& arguments) {
  const std::string storeId = ReadStoreId(player, arguments);
  if (storeId.empty()) return {};
  const Player* const owner = world.FindStoreAccount(storeId);
  if (!owner) return {{"RecommendToBinding", 1}};
  return owner == &player ? Dictionary() : Dictionary{{"SwitchBindingData", Card(*owner)}};
}
static Dictionary BindingAccount(World& world, Player& player, const List& arguments) {
  const std::string storeId = ReadStoreId(player, arguments);
  if (storeId.empty() || world.FindStoreAccount(storeId)) throw Refusal{RPCCode::AlreadyProcessed};
  Bind(player, storeId);
  return {};
}

// ---------------------------------------------------------------- from one device to another

constexpr int kCodeLifetime = 600;

static std::string NewCode() {
  constexpr std::string_view kSigns = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";  // none that looks like another one
  std::random_device random;
  std::string code;
  while (code.size() < 12) code += kSigns[random() % kSigns.size()];
  return code;
}

/// The player asks for a code on his old device. Only his last one counts.
static Dictionary CreateSecurityCode(World& world, Player& player, const List&) {
  const std::string code = NewCode();
  const double end = world.Seconds() + kCodeLifetime;
  Edit<Dictionary>(world.Common(), ".securityCodes", [&](Dictionary& codes) {
    const Dictionary before = codes;
    for (const auto& [old, entry] : before) {
      // Expired codes stay for a while, to tell them from wrong ones.
      if (entry["user"].Text() == player.UserId || entry["end"].To(0.0) + kCodeLifetime < world.Seconds()) {
        codes.Remove(old);
      }
    }
    codes.Set(code, Dictionary{{"user", player.UserId}, {"end", end}});
  });
  return {{"SecurityCode", code}, {"EffectiveTime", end}};
}

/// The player types the code on his new device, which may then have his account.
static Dictionary LinkToOtherDevice(World& world, Player& player, const List& arguments) {
  const std::string code = arguments.at(0).Text();
  std::string userId;
  Edit<Dictionary>(world.Common(), ".securityCodes", [&](Dictionary& codes) {
    const Value entry = codes[code];
    userId = entry["user"].Text();
    if (userId.empty() || userId == player.UserId) throw Refusal{RPCCode::SecurityCodeNotExist};
    if (entry["end"].To(0.0) < world.Seconds()) throw Refusal{RPCCode::SecurityCodeExpired};
    codes.Remove(code);
  });
  Edit<Dictionary>(world.Common(), ".links", [&](Dictionary& links) { links.Set(player.UserId, userId); });
  return {{"OtherProfile", Card(world.Find(userId))}};
}

static Dictionary ReplaceAccount(World& world, Player& player, const List& arguments) {
  const std::string userId = arguments.at(0).Text();
  Edit<Dictionary>(world.Common(), ".links", [&](Dictionary& links) {
    if (userId.empty() || links[player.UserId].Text() != userId) throw Refusal{RPCCode::PlatformInCorrectCode};
    links.Remove(player.UserId);
  });
  world.Find(userId).Keys.Set("Linked", 1);
  Bind(player, "");  // the store account is free for the player who comes here
  return {{"NewUserId", userId}};
}

static const Calls platformCalls{
    {"InAppPurchase_Editor", InWalk<InAppPurchase_Editor>},
    {"ReceiveFirstPurchaseIAPReward", ReceiveFirstPurchaseIAPReward},
    {"CheckAccount", CheckAccount},
    {"BindingAccount", BindingAccount},
    {"CreateSecurityCode", CreateSecurityCode},
    {"LinkToOtherDevice", LinkToOtherDevice},
    {"ReplaceAccount", ReplaceAccount},
};
