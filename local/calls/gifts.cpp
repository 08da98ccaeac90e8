/*
 * Lets players spend friendship coins, on planes and coats for friends and team mates or on
 * diamonds for themselves. A gift first goes through Receiver, which throws for a wrong receiver
 * or a giver of too low a level, then through tests whose failure is an ordinary reply with a
 * reason. Only after these do coins and goods move, and the receiver gets a notice, which
 * RequestUpdateGiftMsg hands to him when he asks for news.
 */
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "local/Crowd.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/People.h"
#include "server/calls/RPCCode.h"

static int Amount(const char* key) { return CfgDataCollection::Get<MiscCfgData>()->Get(key, 0); }

/// A friend or a team mate: nobody else gets gifts.
static Player& Receiver(World& world, const Player& player, const Value& number) {
  Crowd::Make(world);
  Player* const other = world.FindNumber(number.To(0));
  if (!other || other == &player) throw Refusal{RPCCode::UserNotExist};
  const int team = player.Keys.GetInt("TeamId");
  // Team 0 means no team, so two players without one aren't mates.
  const bool isMate = team != 0 && other->Keys.GetInt("TeamId") == team;
  // A stranger gets the same code as a number that doesn't exist.
  if (!isMate && !Knows(player, kFriends, other->Number)) throw Refusal{RPCCode::UserNotExist};
  // The limit is for the one who gives; the receiver's level doesn't matter.
  if (LevelOf(player) < Amount("GiveLimitLev")) throw Refusal{RPCCode::ArgumentDismatchCode};
  return *other;
}

/// Friendship coins can't be made up for with diamonds.
static bool CanPay(const Player& player, int coins) { return player.Keys.GetInt("CoinF") >= coins; }

static Dictionary GivePlaneToOther(World& world, Player& player, const List& arguments) {
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(arguments.at(0).To(0));
  Player& other = Receiver(world, player, arguments.at(1));
  // Tested after Receiver, so if both are wrong, the player hears of the receiver.
  if (!plane || plane->AvailableLimit != PlaneAvailableLimit::push) throw Refusal{RPCCode::PlaneIdNotExist};
  const auto refuse = [](const char* why) { return Dictionary{{"#GivePlaneError", why}}; };
  // Has to come before Pay, which isn't asked here whether coins alone are enough.
  if (!CanPay(player, plane->GifPri)) return refuse("NeedMoreCoinF");
  if (OwnsPlane(other, plane->Id)) return refuse("AlreadyHasPlane");
  if (!HasUnlocked(other, *plane)) return refuse("PlaneLocked");
  // `player` pays, while the plane goes to `other`. All that can refuse the gift has been tested
  // above.
  Pay(player, ResCost(CostType::coinF, plane->GifPri));
  GivePlane(other, plane->Id);
  // The notice names the goods by prefix and id: plane 7 is "FJ_7".
  NoticeGift(world, player, other, "FJ_" + std::to_string(plane->Id));
  CountDeed(player, DeedType::GivePlane);
  return {};
}

static Dictionary GiveCoatTo(World& world, Player& player, const List& arguments, bool anyway) {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(arguments.at(0).To(0));
  Player& other = Receiver(world, player, arguments.at(1));
  if (!coat || coat->coatType != CoatType::ForSale) throw Refusal{RPCCode::ArgumentDismatchCode};
  const auto refuse = [](const char* why) { return Dictionary{{"#GiveCoatError", why}}; };
  if (!CanPay(player, coat->giftPrice)) return refuse("NeedMoreCoinF");
  if (OwnsCoat(other, coat->id)) return refuse("AlreadyHasCoat");
  // `anyway` lifts only this test, so that a coat can be given before its plane. Price, ownership
  // and kind of coat are checked in both cases.
  if (!anyway && !OwnsPlane(other, coat->plane)) return refuse("NoSuitPlane");
  GiveCoat(other, coat->id);
  Pay(player, ResCost(CostType::coinF, coat->giftPrice));
  NoticeGift(world, player, other, "TZ_" + std::to_string(coat->id));
  CountDeed(player, DeedType::GiveCoat);
  return {};
}

static Dictionary SaleCoinF(World&, Player& player, const List& arguments) {
  const int coins = arguments.at(0).To(0);
  // A negative count would turn the trade round, and 0 would trade nothing.
  if (coins < 1) throw Refusal{RPCCode::ArgumentDismatchCode};
  Pay(player, ResCost(CostType::coinF, coins));
  // At a rate of 2, 5 coins become 10 diamonds. Pay stands first, so if it throws, no diamonds are
  // given.
  Give(player, "diamond", coins * Amount("CoinF2DiamondRate"));
  return {};
}

/// Others have changed what the player owns, so the reply has that besides the news of gifts.
static Dictionary RequestUpdateGiftMsg(World&, Player& player, const List&) {
  const std::string gifts = TakeGifts(player);
  // Without news the reply leaves out planes and coats as well.
  if (gifts.empty()) return {};
  return {{"OwnerPlanes", player.Keys["OwnerPlanes"]}, {"Coat", player.Keys["Coat"]}, {"#giftMsg", gifts}};
}

// Both calls for coats share GiveCoatTo and differ only in `anyway`.
static const Calls giftsCalls{
    {"GivePlaneToOther", GivePlaneToOther},
    {"GiveCoatToOther",
     [](World& world, Player& player, const List& arguments) { return GiveCoatTo(world, player, arguments, false); }},
    {"GiveCoatToOtherAnyway",
     [](World& world, Player& player, const List& arguments) { return GiveCoatTo(world, player, arguments, true); }},
    {"SaleCoinF", SaleCoinF},
    {"RequestUpdateGiftMsg", RequestUpdateGiftMsg},
};
