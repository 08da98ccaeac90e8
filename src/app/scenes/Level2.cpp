#include "app/scenes/Level2.h"

#include "app/scenes/Level0.h"
#include "app/scenes/TempData.h"
#include "app/update/ContentTrial.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "core/Guarded.h"
#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "engine/asset/Bundle.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/type/Memory.h"
#include "engine/ui/controls/Selection.h"
#include "hangar/Han.h"
#include "hangar/tutorials/HangarGuider.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "messaging/AV.h"
#include "platform/GameAnalysis.h"
#include "platform/IAPManager.h"
#include "platform/IAPProductCfgData.h"
#include "profiles/Sortie.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/planes/PushPlaneProfile.h"
#include "profiles/planes/WeaponProfile.h"
#include "profiles/records/AchievementProfile.h"
#include "profiles/records/LevelRaceProfileHelper.h"
#include "profiles/records/WeekInfoProfile.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/calls/Reports.h"
#include "server/player/GameWatchdog.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/modes/single/AntiWarshipPreparePage.h"
#include "ui/modes/single/SingleModePage.h"
#include "ui/pages/LoadingPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using Tarn::DataScope, Tarn::SGData;

void Level2::Awake() {
  PageMgr::SetUIParent(UIParent);
  PageMgr::SetBlockParent(BlockParent);
  PageMgr::UICam = uiCam;

  const auto store = IAPManager::Inst();
  std::vector<std::string> productIds;
  for (const auto& product : CfgDataCollection::Get<IAPProductCfgData>()->AllIAP()) {
    productIds.push_back(product->productId);
  }
  store->RequestProductData(productIds);
  if (store->IAP) store->IAP->OnPurchaseSuccess += &Level2::OnPurchaseSuccess;
  ProfileMgr::Get<WeaponProfile>()->VerifyActiveWeapon();
  Messenger::AddListener("InvitedToBattle", this, &Level2::TellInvitation);
}
void Level2::OnDestroy() {
  if (const auto store = IAPManager::Inst()->IAP) store->OnPurchaseSuccess -= &Level2::OnPurchaseSuccess;
}

void Level2::Start() { Run(OpenHangar()); }

/// Each step by itself: whatever fails, the player gets to his hangar.
Routine Level2::OpenHangar() {
  Guarded("The update of the player", [&] { CheckProfileUpdate(); });
  for (const std::string& page : CachePage ? cachePages : std::vector<std::string>()) {
    Guarded(page, [&] { PageMgr::PreLoadPage(page); });
  }
  co_await NextFrame;
  EnterHangar();
  PageMgr::Page page;
  Guarded("The page to begin with", [&] { page = OpenLastPage(); });
  if (!page) Guarded("The main page", [&] { page = PageMgr::ShowBasePage("MainPage"); });

  // The loading page of the scene that led here is still to be seen.
  if (const auto loading = FindFirst<TarnGUI::LoadingPage>()) co_await loading->WaitForFilled(1, 0.5f);
  for (const char* before : {"Level1", "Level3"}) {
    if (Scenes::Find(before).Loaded) co_await Scenes::UnloadAsync(before);
  }
  Selection::Clear();
  Guarded("Stars that he has not seen yet", [] { ProfileMgr::Get<AchievementProfile>()->RefreshAchievement(); });
  if (!page) co_return Level0::GiveUp();
  GameFramework::ContentTrial::Pass();
  co_await ReleaseUnusedAssets();
  AV::CreatClient(UserProfile::Inst()->id);
  for (const float pause : {2.f, 8.f}) {
    co_await Seconds(pause);
    ReturnFreedMemory();  // of loading and the first pictures; then of what has greeted the player
  }
}

void Level2::CheckProfileUpdate() {
  const bool told = GameWatchdog::SeekEvent_RequestUpdateUserProfile();
  const bool owed = SGData::PopBool("Mark_WaitServerResponse", false, DataScope::Game);
  if (owed && !told) Client::RequestQuietly("UpdateUserProfile");
}

void Level2::EnterHangar() {
  Guarded("What the server has not heard yet", [] { Reports::Send(); });
  Guarded("The hangar's guide", [] { HangarGuider::Init(); });
  Guarded("The tutorial", [] { TutorialMgr::EnterHangar(); });
  Guarded("The offered planes", [] { ProfileMgr::Get<PushPlaneProfile>()->RefreshPushPlane(); });
  Guarded("The new week", [] { ProfileMgr::Get<WeekInfoProfile>()->CheckoutThisWeek(); });
  Guarded("What has expired", [] { ProfileMgr::Get<RepositoryProfile>()->TryAutoSellOutdateExpiredDB(); });
}

void Level2::TellInvitation(const std::string& alias, int mode) {
  const std::string name = LocalizeUtils::GetGameModeName(static_cast<GameMode>(mode));
  TipsMar::Create(alias + " " + LanguageManager::GetValue("InvitesYou", name) + "\n" +
                  LanguageManager::GetValue("AnswerInvitation"));
}

// ---------------------------------------------------------------- the page to begin with

PageMgr::Page Level2::OpenLastPage() {
  const std::string last = TempData::Inst()->Pop("LastEnterMode").Text();
  const int nextMission =
      TempData::Inst()->Pop("NextMission").To(0);  // a mission for whose next level he has yet to choose planes
  const auto mode = ParseEnum<GameMode>(last);
  if (!mode || TutorialMgr::IsWork()) return nullptr;
  Log::Info("LastEnterMode :" + last);
  if (nextMission != 0) return TarnGUI::AntiWarshipPreparePage::Open(nextMission);
  return OpenModePage(*mode);
}

PageMgr::Page Level2::OpenModePage(GameMode mode) {
  const bool canBattle = Sortie{GameMode::REALTIME_VER_QuickMatch}.Lock() == ModeLock::None;
  if (canBattle && GameModeHelper::IsActMode(mode)) {
    return PageMgr::ShowBasePage("REALTIME_ACTPage");
  }
  if (canBattle && (mode == GameMode::REALTIME_VER_QuickMatch || GameModeHelper::IsPVPMode(mode))) {
    return PageMgr::ShowBasePage("REALTIME_VERPage");
  }
  return ShowSingleMode(mode);
}

PageMgr::Page Level2::ShowSingleMode(GameMode mode) {
  const auto text = [](const char* key) { return LanguageManager::GetValue(key); };
  const auto page = PageMgr::ShowBasePage("SingleModePage").As<TarnGUI::SingleModePage>();
  if (!page) return nullptr;
  if (GameModeHelper::IsCareerMode(mode)) {
    page->ChangeTitle(text("CAREER"), ModePage::CareerMode);
  } else if (const GameMode race = LevelRaceProfileHelper::GetOpenLevelRaceMode();
             GameModeHelper::IsRaceMode(mode) && race != GameMode::NULL_) {  // the race may have closed meanwhile
    const std::string name = text(race == GameMode::LEVEL_RACE ? "LEVEL_RACE_Name" : "LEVEL_RACE_X2_Name");
    page->ChangeTitle(LanguageManager::GetValue("SingleActiveTitle", name), ModePage::ActiveMode);
  } else if (mode == GameMode::LABS_NAVAL_BATTLE) {
    page->ChangeTitle(LanguageManager::GetValue("MissionModeTitle", text("Thalassocracy")), ModePage::MissionMode);
  }
  return page;
}

// ---------------------------------------------------------------- purchases

/// Shows what a pack has brought: its first reward, with the bonus of a first purchase.
static void TellAmount(const IAP::IAPProduct_FirstReward& pack, bool first, const char* money, TipsType type) {
  const int amount = pack.ResList.at(0).Amount + (first ? pack.firstRwdAmt : 0);
  TipsMar::Create(LanguageManager::GetValue("YouGotThe", amount, LanguageManager::GetValue(money)), type);
}

void Level2::OnPurchaseSuccess(std::string orderId, std::string productId, bool test) {
  if (!test) {
    GA::GameAnalysis::ChargeRequest(orderId, productId);
    GA::GameAnalysis::ChargeSuccess(orderId);
  }
  const auto product = CfgDataCollection::Get<IAPProductCfgData>()->Take(productId);
  const auto record = ProfileMgr::Get<IAPRecordProfile>();
  if (const auto diamonds = product.As<IAP::IAPProduct_Diamond>()) {
    const bool first = record->PreOperaDiamondIsFirstPurchase(diamonds->primaryKey, 0);
    return TellAmount(*diamonds, first, "Store_Diamond", TipsType::IAP);
  }
  if (const auto tokens = product.As<IAP::IAPProduct_Token>()) {
    return TellAmount(*tokens, record->tokenFirstPurchase, "coinF", TipsType::CommonBuy);
  }
  if (product.As<IAP::IAPProduct_MonthlyCard>()) TipsMar::Create("MonthlyCardPurchaseSucceed", TipsType::CommonBuy);
  TipsMar::Create("PackagePurchasedSuccessful", TipsType::CommonBuy);
  if (!product) return;
  for (const IAP::IAPRes& res : product->ResList) {
    if (const auto planeId = ChestRewardResponseItem::PlaneOf(res.Id)) {
      return Han::NotifyNewPlaneParticleReady(*planeId, false);
    }
  }
}
