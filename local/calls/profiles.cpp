#include "config/CfgDataCollection.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "config/economy/PremiumCfgData.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/economy/VipCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "engine/text/Text.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/Teams.h"
#include "server/calls/RPCCode.h"

// ---------------------------------------------------------------- planes and weapons

static void Own(Player& player, int planeId) {
  if (!GivePlane(player, planeId)) throw Refusal{RPCCode::AlreadyProcessed};
}

/// Some planes are only won, given or offered. With diamonds the player may buy one `early`, before it is unlocked,
/// once he has the one before it.
static bool IsForSale(const Player& player, const PlaneEtcInfo& plane, bool early) {
  if (plane.AvailableLimit != PlaneAvailableLimit::unlock) return false;
  if (early) {
    const int before = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->FindPreSameUnlockTypePlane(plane.Id);
    return plane.UnlockType != PlaneUnlockType::medal && (before == plane.Id || OwnsPlane(player, before));
  }
  return HasUnlocked(player, plane);
}

static Dictionary PurchaseNormalPlane(World&, Player& player, const List& arguments) {
  const int planeId = arguments.at(0).To(0);
  const bool early = arguments.at(1).To(0) == 2;
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  if (!plane || !IsForSale(player, *plane, early)) throw Refusal{RPCCode::PlaneIdNotExist};
  Own(player, planeId);
  Pay(player, early ? ResCost(CostType::diamond, plane->AdvPri) : plane->Price);
  return {};
}

/// The planes of another player, each in the coat that he has bought last.
static Dictionary GetPlayerAirportFleet(World& world, Player&, const List& arguments) {
  const Player* other = world.FindNumber(arguments.at(0).To(0));
  if (!other) throw Refusal{RPCCode::UserNotExist};
  const Value planes = Read(*other, "OwnerPlanes");
  const Value coats = Read(*other, "Coat");
  Dictionary fleet;
  for (const Value& planeId : planes.Items()) {
    const Value& bought = coats[planeId.Text()];
    fleet.Set(planeId.Text(), bought.Size() ? bought.Items().back().To(0) : 0);
  }
  return {{"#AirportFleet", fleet}};
}

/// The client chooses the planes; each is bought once.
static Dictionary RefreshPushPlane(World& world, Player& player, const List& arguments) {
  const Value offer = ReadJson(arguments.at(0), ValueKind::List);
  Edit<Dictionary>(player, "PushPlane", [&](Dictionary& all) {
    Dictionary planes;
    for (const Value& planeId : offer.Items()) planes.Set(planeId.Text(), 0);
    if (!offer.Items().empty()) all.Set("pl", offer.Items().back());
    all.Set("tm", world.Seconds());
    all.Set("planes", planes);
  });
  return {};
}
static Dictionary PurchasePushPlane(World&, Player& player, const List& arguments) {
  const int planeId = arguments.at(0).To(0);
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  if (!plane || plane->AvailableLimit != PlaneAvailableLimit::push) throw Refusal{RPCCode::PlaneIdNotExist};
  Own(player, planeId);
  const bool isOnOffer = Read(player, "PushPlane")["planes"].Entries().Has(std::to_string(planeId));
  Pay(player, {plane->Price.CostType, isOnOffer ? plane->PshPri : plane->Price.CostValue});
  return {};
}

static Dictionary PurchaseWeapon(World&, Player& player, const List& arguments) {
  const int weaponId = arguments.at(0).To(0);
  const int packs = ReadCount(arguments.at(1));
  const auto wares = CfgDataCollection::Get<WeaponPriceCfgData>()->GetWeaponWares(weaponId);
  if (!wares) throw Refusal{RPCCode::WeaponIdNotExist};
  Pay(player, ResCost(wares->Price.CostType, wares->Price.CostValue * packs));
  Edit<Dictionary>(player, "MissileGr", [&](Dictionary& weapons) {
    const std::string key = std::to_string(weaponId);
    weapons.Set(key, weapons.GetInt(key) + wares->Amount * packs);
  });
  CountDeed(player, DeedType::BuyWeapon, 0, packs);
  return {};
}

// ---------------------------------------------------------------- items

static void ProlongVip(const World& world, Player& player, double seconds) {
  player.Keys.Set("Vip", std::max(player.Keys.GetDouble("Vip"), world.Seconds()) + seconds);
}
/// A boost that is still active keeps its start: the server may yet hear of a battle that has begun since.
static void ProlongBoost(const World& world, Player& player, int premiumId, double seconds) {
  Edit<Dictionary>(player, "Premiums", [&](Dictionary& premiums) {
    const std::string key = std::to_string(premiumId), before = premiums[key].Text();
    const auto parts = Split(before, '@');
    double length = parts.size() == 2 ? ParseNumber<double>(parts[0]).value() : 0;
    double start = parts.size() == 2 ? ParseNumber<double>(parts[1]).value() : 0;
    if (start + length <= world.Seconds()) length = 0, start = world.Seconds();
    premiums.Set(key, Format("{0}@{1}", length + seconds, start));
  });
}

static Ref<RepositoryCfgRes> TakeItem(Player& player, const std::string& id, int count) {
  const auto item = CfgDataCollection::Get<RepositoryCfgData>()->GetRepoCfgRes(id);
  if (!item) throw Refusal{RPCCode::ResourceNotEnough};
  Give(player, id, -count);
  return item;
}

static Dictionary UseRepositoryRes(World& world, Player& player, const List& arguments) {
  const std::string id = arguments.at(0).Text();
  const int count = ReadCount(arguments.at(1));
  const auto item = TakeItem(player, id, count);
  const double seconds = static_cast<double>(item->effectDuration) * count;
  CountDeed(player, DeedType::UseItem, 0, count);
  if (id.starts_with("VIP")) {
    ProlongVip(world, player, seconds);
  } else if (const int boost = item->effectId - 1; CfgDataCollection::Get<PremiumCfgData>()->GetPremium(boost)) {
    ProlongBoost(world, player, boost, seconds);
  } else if (id.starts_with('S')) {
    UseSeasonCard(world, player, id, count);
  } else {
    throw Refusal{RPCCode::ArgumentDismatchCode};  // smoke is used up in battles, and name cards by renaming
  }
  return {};
}

static void Sell(Player& player, const std::string& id, int count) {
  Give(player, "gold", std::max(TakeItem(player, id, count)->sellPrice, 0) * count);
}
static Dictionary SellRepositoryRes(World&, Player& player, const List& arguments) {
  Sell(player, arguments.at(0).Text(), ReadCount(arguments.at(1)));
  return {};
}
static Dictionary SellRepositoryResBatch(World&, Player& player, const List& arguments) {
  const Value batch = ReadJson(arguments.at(0), ValueKind::Dictionary);
  for (const auto& [id, count] : batch.Entries()) Sell(player, id.Text, ReadCount(count));
  return {};
}

static Dictionary PurchaseVip(World& world, Player& player, const List& arguments) {
  const auto offer = CfgDataCollection::Get<VipCfgData>()->GetVipCfgInfo(arguments.at(0).To(0));
  if (!offer) throw Refusal{RPCCode::ResourceNotEnough};
  Pay(player, offer->price);
  ProlongVip(world, player, offer->sustain);
  return {};
}

// ---------------------------------------------------------------- portraits and frames

/// Puts on a portrait or a frame. The player pays for it, unless it is `free` for him or his already.
static void Wear(Player& player, const Ref<AvatarInfo>& avatar, bool free, const char* list, size_t place) {
  if (!avatar || avatar->id.size() != 4) throw Refusal{RPCCode::ResourceNotEnough};
  if (!free) {
    Edit<Dictionary>(player, "OwnAvatar", [&](Dictionary& all) {
      List owned = all[list].IsNone() ? List() : all[list].Items();
      const auto isIt = [&](const Value& id) { return id.Text() == avatar->id; };
      if (std::ranges::any_of(owned, isIt)) return;
      Pay(player, ResCost(avatar->priceType, avatar->priceVal));
      owned.push_back(avatar->id);
      all.Set(list, owned);
    });
  }
  player.Keys.Set("UserAvatar", player.Keys["UserAvatar"].Text().replace(place, 4, avatar->id));
}

static Dictionary PurchaseAvatar(World& world, Player& player, const List& arguments) {
  const auto avatar = CfgDataCollection::Get<OwnAvatarCfgData>()->GetAvatarInfo(arguments.at(0).Text());
  const bool vip = player.Keys.GetDouble("Vip") > world.Seconds();
  const int type = avatar ? avatar->type : 0;
  const bool free = type == AvatarInfo::Free || type == AvatarInfo::Flag || (type == AvatarInfo::ForVips && vip);
  Wear(player, avatar, free, "avatar", 4);
  Teams::ShowAnew(world, player);
  return {};
}
static Dictionary PurchaseAvatarBox(World& world, Player& player, const List& arguments) {
  const auto box = CfgDataCollection::Get<OwnAvatarCfgData>()->GetAvatarBoxInfo(arguments.at(0).Text());
  const bool vip = player.Keys.GetDouble("Vip") > world.Seconds();
  const int type = box ? box->type : 0;
  Wear(player, box, type == AvatarBoxInfo::Free || (type == AvatarBoxInfo::ForVips && vip), "avatarBox", 0);
  Teams::ShowAnew(world, player);
  return {};
}

static const Calls profilesCalls{
    {"PurchaseNormalPlane", PurchaseNormalPlane},
    {"GetPlayerAirportFleet", GetPlayerAirportFleet},
    {"RefreshPushPlane", RefreshPushPlane},
    {"PurchasePushPlane", PurchasePushPlane},
    {"PurchaseWeapon", PurchaseWeapon},
    {"UseRepositoryRes", UseRepositoryRes},
    {"SellRepositoryRes", SellRepositoryRes},
    {"SellRepositoryResBatch", SellRepositoryResBatch},
    {"PurchaseVip", PurchaseVip},
    {"PurchaseAvatar", PurchaseAvatar},
    {"PurchaseAvatarBox", PurchaseAvatarBox},
};
