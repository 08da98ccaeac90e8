#include "config/CfgDataCollection.h"
#include "config/economy/ResExchangeCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/People.h"
#include "local/Periods.h"
#include "local/Seasons.h"
#include "local/Talk.h"
#include "local/Teams.h"
#include "local/Till.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileUtils.h"

/// What everybody may know of a player.
static Dictionary Card(const Player& player, std::initializer_list<const char*> keys) {
  Dictionary card;
  for (const char* key : keys) card.Add(key, player.Keys[key]);
  return card;
}

/// What a reply tells of the player's friends, team and gifts, and of the conversations that he hears.
static Dictionary Company(World& world, Player& player) {
  MeetCrowd(world, player);
  Teams::Treat(world, player);
  ReceiveFirstGifts(world, player);
  Dictionary company = FriendLists(world, player);
  for (const auto& [key, value] : Teams::Reply(world, player)) company.Add(key, value);
  const std::string gifts = TakeGifts(player);
  if (!gifts.empty()) company.Add("#giftMsg", gifts);
  company.Add("ChatRoomConvId", kWorldTalk);
  company.Add("SysConvId", SystemTalk(player.Number));
  return company;
}

static Dictionary UpdateUserProfile(World& world, Player& player, const List&) {
  RenewOffers(world, player);
  Dictionary reply = Company(world, player);
  for (const auto& [key, value] : player.Keys) reply.Set(key, value);
  reply.Set("SeasonTime", Seasons::Time(world));
  return reply;
}

static Dictionary Login(World& world, Player& player, const List& arguments) {
  if (!player.Number) world.Begin(player);
  // Older worlds have lost their teams at a restart.
  if (Teams::Find(world, player.Keys.GetInt("TeamId")).IsNone()) player.Keys.Set("TeamId", 0);
  player.Keys.Set(kLastLogin, world.Seconds());
  RenewMissions(world, player);
  ExpectFriends(world, player);
  Teams::ExpectAnswers(world, player);
  world.Afterwards([&world, number = player.Number] { world.Talks.Join(SystemTalk(number), number); });
  return UpdateUserProfile(world, player, arguments);
}

static Dictionary CheckHasProfile(World&, Player& player, const List&) {
  if (!player.Number) return {};
  return {{"profile", Card(player, {"id", "UserAlias", "UserAvatar", "Exp"})}};
}

/// What the player gets for a stage of the tutorial.
static void GiveGifts(Player& player, TutorialStage stage) {
  const auto& amounts = CfgDataCollection::Get<MiscCfgData>();
  if (stage == TutorialStage::BuyPlane) {
    Give(player, "gold", amounts->Get("GuideGold", 0));
    Give(player, "diamond", amounts->Get("GuideDiamond", 0));
  } else if (stage == TutorialStage::BuyEngine) {
    Give(player, "powerFragment", amounts->Get("GuidePowerFragment", 0));
  }
}

static Dictionary CompleteTutorialStageBatch(World&, Player& player, const List& arguments) {
  const Value finished = ReadJson(arguments.at(0), ValueKind::List);
  Edit<Dictionary>(player, "TutorialStage", [&](Dictionary& stages) {
    for (const Value& name : finished.Items()) {
      const auto stage = ParseEnum<TutorialStage>(name.Text());
      if (!stage || EnumName(*stage) != name.Text()) throw Refusal{RPCCode::ArgumentDismatchCode};
      if (stages.GetInt(name.Text()) != 1) GiveGifts(player, *stage);
      stages.Set(name.Text(), 1);
    }
  });
  return {};
}

static void PayForName(Player& player) {
  constexpr const char* kCard = ProfileUtils::ResId_GMK_1;
  if (Read(player, "Repo").Entries().GetInt(kCard) > 0) {
    CountDeed(player, DeedType::UseItem);
    return Give(player, kCard, -1);
  }
  const auto offer = CfgDataCollection::Get<StorePropCfgData>()->GetResExchangeItem(ProfileUtils::ResId_GMK_1_Id);
  Pay(player, ResCost("diamond", offer->fromAmount));
}

/// New players may choose their name freely, also the one that they have. Later it takes a card, or diamonds.
static Dictionary ChangeAlias(World& world, Player& player, const List& arguments) {
  constexpr size_t kLongest = 60;  // bytes
  const std::string name = ReadName(arguments.at(0));
  if (name.empty() || name.size() > kLongest) throw Refusal{RPCCode::ArgumentDismatchCode};
  const bool isNew = Read(player, "TutorialStage").Entries().GetInt("Rename") != 1;
  const bool isHis = !isNew && player.Keys["UserAlias"].Text() == name;
  if (isHis || IsOfAnother(world, player, name)) throw Refusal{RPCCode::NameAlreadyExist};
  if (!isNew) PayForName(player);
  player.Keys.Set("UserAlias", name);
  Teams::ShowAnew(world, player);
  return {};
}

static const Calls appCalls{
    {"Login", Login},
    {"UpdateUserProfile", UpdateUserProfile},
    {"CheckHasProfile", CheckHasProfile},
    {"CompleteTutorialStageBatch", CompleteTutorialStageBatch},
    {"ChangeAlias", ChangeAlias},
};
