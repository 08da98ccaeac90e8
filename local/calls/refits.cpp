#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "config/refits/EquipmentCfgData.h"
#include "config/refits/TechCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "server/calls/RPCCode.h"
#include "server/player/JsonProfile.h"

/// Refuses refits of a plane that the player hasn't got.
static void NeedPlane(const Player& player, int planeId) {
  if (!OwnsPlane(player, planeId)) throw Refusal{RPCCode::PlaneIdNotExist};
}

/// Refuses refits that can't be bought: they have no price.
static void PayFor(Player& player, const std::optional<ResCost>& price) {
  if (!price) throw Refusal{RPCCode::ArgumentDismatchCode};
  Pay(player, *price);
}

/// One of a plane's refits, by its id.
template <class F>
static void EditRefit(Player& player, const char* key, int planeId, int id, F change) {
  EditPart(player, key, std::to_string(planeId),
           [&](Dictionary& refits) { refits.Set(std::to_string(id), change(refits[std::to_string(id)])); });
}

static Dictionary UpgradeEquipment(World&, Player& player, const List& arguments) {
  const int planeId = arguments.at(0).To(0), equipId = arguments.at(1).To(0);
  NeedPlane(player, planeId);
  const auto& limits = CfgDataCollection::Get<EquipmentCfgData>();
  EditRefit(player, "Equipment", planeId, equipId, [&](const Value& own) -> Value {
    int star = own.Entries().GetInt("star"), level = own.Entries().GetInt("lev") + 1;
    if (star < 1 || level > limits->GetMaxLevel(equipId, star)) star++, level = 0;
    if (star > limits->GetMaxStar(equipId)) throw Refusal{RPCCode::AlreadyProcessed};
    PayFor(player, limits->GetEquipmentPrice(planeId, equipId, star, level));
    CountDeed(player, level > 0   ? DeedType::UpgradeEquipment
                      : star == 1 ? DeedType::CraftEquipment
                                  : DeedType::AdvanceEquipment);
    return Dictionary{{"star", star}, {"lev", level}};
  });
  return {};
}

static Dictionary UpgradeTechnology(World&, Player& player, const List& arguments) {
  const int planeId = arguments.at(0).To(0), techId = arguments.at(1).To(0);
  NeedPlane(player, planeId);
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  if (!plane) throw Refusal{RPCCode::PlaneIdNotExist};
  const auto& tree = CfgDataCollection::Get<TechCfgData>();
  const auto levels = Read(player, "OwnerTechnology")[std::to_string(planeId)];
  if (!tree->IsOpen(planeId, tree->GetTechPosition(planeId, techId), ReadNumbered<int>(levels))) {
    throw Refusal{RPCCode::ArgumentDismatchCode};
  }
  EditRefit(player, "OwnerTechnology", planeId, techId, [&](const Value& own) -> Value {
    const int level = own.To(0) + 1;
    if (level > CfgDataCollection::Get<TechLimitCfgData>()->GetPlaneTechnologyMaxLevel(planeId, techId)) {
      throw Refusal{RPCCode::AlreadyProcessed};
    }
    PayFor(player, plane->TPS == TechnologPriceSys::T2 ? tree->GetPrice_Dark(planeId, techId, level)
                                                       : tree->GetPrice(planeId, techId, level));
    return level;
  });
  CountDeed(player, DeedType::UpgradeTechnology);
  return {};
}

static Dictionary PurchaseCoatCommon(World&, Player& player, const List& arguments) {
  const int planeId = arguments.at(0).To(0), coatId = arguments.at(1).To(0);
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  if (!coat || !coat->IsSuitPlane(planeId) || coat->coatType != CoatType::ForSale)
    throw Refusal{RPCCode::ArgumentDismatchCode};
  if (!GiveCoat(player, coatId)) throw Refusal{RPCCode::AlreadyProcessed};
  Pay(player, ResCost(coat->priceType, coat->priceValue));
  return {};
}

static const Calls refitsCalls{
    {"UpgradeEquipment", UpgradeEquipment},
    {"UpgradeTechnology", UpgradeTechnology},
    {"PurchaseCoatCommon", PurchaseCoatCommon},
};
