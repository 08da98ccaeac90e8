#include "ui/pages/PageHepler.h"

#include "core/Guarded.h"
#include "core/Invoker.h"
#include "core/events/Messenger.h"
#include "engine/object/Scene.h"
#include "hangar/CameraCloseUp.h"
#include "hangar/airfield/AirportFleet.h"
#include "net/realtime/RealtimeHelper.h"
#include "server/calls/Client.h"
#include "server/player/GameFuncMgr.h"
#include "text/LanguageManager.h"
#include "ui/hud/results/GameOver_Base.h"
#include "ui/modes/BattleTips.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/HypermarketPage.h"

namespace TarnGUI {

// ---------------------------------------------------------------- ways by number

static void ShowUnlessInGroup(const char* page) {
  if (RealtimeHelper::IsInGroup()) return TipsMar::Create("AlreadyInGroupRoom");
  PageMgr::ShowBasePage(page);
}

static void ShowGroup(const GroupResult& result) {
  if (result.Success) {
    PageMgr::ShowBasePage("GroupRoomPage");
  } else if (result.Code == GroupResult::NotConnected) {
    RealtimeHelper::IsInGroup() ? TipsMar::Create("AlreadyInGroupRoom") : PageHepler::ShowDisconnectPage();
  }
}

static void ShowShop(int tab) {
  if (PageMgr::IsPageActice("HypermarketPage")) {
    const auto shop = FindPage<HypermarketPage>();
    if (shop) return shop->RedircetToSubPage(tab);
  }
  PageMgr::ShowBasePage("HypermarketPage", PageParam::Hash("Index", tab));
}

bool PageHepler::MayRefit() {
  if (GameFuncMgr::IsEquipmentUnlocked()) return true;
  TipsMar::Create(LanguageManager::GetValue("ResearchLockedTip", GameFuncMgr::CrtstalLimitLev()));
  return false;
}
static void ShowRefits(int tab) {
  if (PageHepler::MayRefit()) PageMgr::ShowBasePage("RefitPage", PageParam::Hash("Index", tab));
}

void PageHepler::RedircetToPage(int pageId) {
  PageMgr::HideAllPopPage();

  struct Link {
    int Id;
    const char* Page;
    const char* Key = nullptr;
    int Value = 0;
  };
  static constexpr Link links[] = {
      {Hangar, "MainPage"},
      {DailySign, "MainPage"},
      {RareChest, "LuckyChestPage", "index", 0},
      {EpicChest, "LuckyChestPage", "index", 1},
      {Weapons, "WeaponPage"},
      {Repository, "RepositoryPage"},
      {WorldChat, "ChatPage"},
      {FriendsChat, "ChatPage", "BtnId", 2},
      {TeamChat, "ChatPage", "BtnId", 1},
      {DailyTasks, "TaskPage", "Index", 1},
      {Friends, "FriendPage"},
  };
  const auto* link = std::ranges::find(links, pageId, &Link::Id);
  if (link != std::end(links)) {
    PageMgr::ShowBasePage(link->Page, link->Key ? PageParam::Hash(link->Key, link->Value) : PageParam());
  }

  if (pageId >= ShopDiamonds && pageId <= ShopGifts) return ShowShop(pageId - ShopDiamonds);
  if (pageId >= RefitEquipment && pageId <= RefitCoats) return ShowRefits(pageId - RefitEquipment + 1);
  switch (pageId) {
    case DailySign:
      PageMgr::ShowPopPage("DailySignPage");
      break;
    case SingleModes:
      return ShowUnlessInGroup("SingleModePage");
    case RankedModes:
      if (BattleTips::MayMeetOthers()) ShowUnlessInGroup("REALTIME_VERPage");
      break;
    case ActivityModes:
      if (BattleTips::MayMeetOthers()) ShowUnlessInGroup("REALTIME_ACTPage");
      break;
    case TeamModes:
      RealtimeHelper::GroupAutoMatch().Then(ShowGroup);
      break;
    case Airfield:
      return AirportFleet::EnterAirportFleet_MyFleet();
    case FreeFlight:
      RealtimeHelper::FreeFightMatch().Then(ShowGroup);
      break;
    default:
      break;
  }
}

// ---------------------------------------------------------------- there and back

void PageHepler::RedircetToBasePage(const std::string& toBasePage, const std::string& fromBasePage,
                                    const std::string& toBaseTabPage, const std::string& fromBaseTabPage,
                                    const std::string& fromPopPage, Dictionary pageParam) {
  PageMgr::HideAllPopPage();
  for (const auto& [key, page] :
       {std::pair("fromBasePage", &fromBasePage), std::pair("fromBaseTabPage", &fromBaseTabPage),
        std::pair("fromPopPage", &fromPopPage)}) {
    if (!page->empty()) pageParam.Set(key, *page);
  }
  // A page that gets an index chooses its tab by itself.
  if (toBaseTabPage.empty() || pageParam.Has("Index")) {
    PageMgr::ShowBasePage(toBasePage, pageParam);
  } else {
    PageMgr::ShowBaseTabPage(toBasePage, toBaseTabPage, pageParam);
  }
}

void PageHepler::ReturnToPage(const std::string& fromBasePage, const std::string& fromBaseTabPage,
                              const std::string& fromPopPage) {
  if (fromBasePage.empty()) return RedircetToPage(Hangar);
  PageMgr::ShowBasePage(fromBasePage);

  struct Tab {
    std::string_view Name;
    int PageId;
    int Gift = 0;
  };
  static constexpr Tab tabs[] = {{"Shop_GiftPage", ShopPacks},
                                 {"Hypermarket_PlanePage", ShopPlanes},
                                 {"Hypermarket_CoatPage", ShopCoats},
                                 {"Give_PlanePage", ShopGifts, 1},
                                 {"Give_CoatPage", ShopGifts, 2}};
  const auto* tab = std::ranges::find(tabs, fromBaseTabPage, &Tab::Name);
  if (fromBasePage == "HypermarketPage" && tab != std::end(tabs)) {
    RedircetToPage(tab->PageId);
    const auto shop = PageMgr::GetPage(fromBasePage, nullptr, false).As<HypermarketPage>();
    if (tab->Gift && shop && shop->Shown) shop->StandardModel->OnTapGiveBtn({tab->Gift});
  }

  const auto pop = PageMgr::GetPage(fromPopPage, nullptr, false);
  if (pop && !pop->Shown) pop->Show(pop->PageName, pop->PageType, {});
}

Ref<GameOver_Base> PageHepler::ShowGameOverPage(const std::string& pageName) {
  return PageMgr::ShowPopPage(pageName).As<GameOver_Base>();
}

bool PageHepler::IsMainPageCovered() {
  if (!PageMgr::IsPageActice("MainPage")) return true;
  const auto pages = PageMgr::UIParent()->Children();
  return std::ranges::any_of(pages, [](const Ref<SceneObject>& object) {
    const auto page = object->Get<AbstractPage>();
    return page && page->Shown && page->PageName != "MainPage";
  });
}

// ---------------------------------------------------------------- the network

void PageHepler::SetInputEnabled(bool enabled, bool hasCircle) {
  static int covers = 0, circles = 0;
  const int change = enabled ? -1 : 1;
  // A script may enable input more often than it was disabled.
  covers = std::max(covers + change, 0);
  if (hasCircle) circles = std::max(circles + change, 0);
  if (const auto scene = Scenes::Active(); !scene || scene->Name != "Level2") return;
  Guarded("BlockPage", [] {
    covers > 0 ? PageMgr::ShowBlockPage("BlockPage", PageParam::Hash("CircleActive", circles > 0))
               : PageMgr::Hide("BlockPage");
  });
}

void PageHepler::ShowDisconnectPage() {
  ConfirmPage::Show("ConnectFailed", "ConnectFailedMsg", "OK", nullptr);
  Messenger::Broadcast("ShowDisconnectPage");
}
void PageHepler::ShowDisconnectPage(const JsonRPCParam& rpcParam, Action<JsonRPCParam, JsonRPCResult> callback) {
  ShowDisconnectPage([=] { Client::Request(rpcParam, callback); },
                     [method = rpcParam.Method] { Messenger::Broadcast("RequestGivenUp", method); });
}
void PageHepler::ShowDisconnectPage(const Action<>& retry, const Action<>& giveUp) {
  ConfirmPage::Show("ConnectFailed", "ConnectFailedMsg", "Cancel", giveUp, "Retry", retry, false, false);
  Messenger::Broadcast("ShowDisconnectPage");
}

// ---------------------------------------------------------------- the camera behind some pages

constexpr int ActiveCamera3DDelayGroup = 2019091218;

void PageHepler::ActiveCamera3D(bool active) {
  CancelActiveCamera3DDelay();
  if (!CameraCloseUp::Exist()) return;
  if (active) {
    CameraCloseUp::Inst()->Owner().SetActive(true);
  } else {
    Tarn::Invoker::Inst()->InvokeDelay(&PageHepler::DeactiveCamera3D, 0.1f, ActiveCamera3DDelayGroup);
  }
}
bool PageHepler::IsCamera3DActive() { return CameraCloseUp::Exist() && CameraCloseUp::Inst()->Owner().Active(); }
void PageHepler::CancelActiveCamera3DDelay() {
  if (Tarn::Invoker::Exist()) Tarn::Invoker::Inst()->CancelInvokeEventByGroupId(ActiveCamera3DDelayGroup);
}
void PageHepler::DeactiveCamera3D() {
  if (CameraCloseUp::Exist()) CameraCloseUp::Inst()->Owner().SetActive(false);
}

// ---------------------------------------------------------------- lists and places

void PageHepler::RemoveMoreoutItem(int cnt, UIBinding::CollectionBase& collection) {
  while (collection.Count() > std::max(cnt, 0)) collection.Remove(collection.Count() - 1);
}

bool PageHepler::ContainRectFully(const Ref<Box>& rect, const Ref<Box>& targetRect) {
  constexpr float kRounding = 0.0001f;
  const auto outer = rect->WorldCorners(), inner = targetRect->WorldCorners();
  const glm::vec2 low = inner[0] - outer[0], high = outer[2] - inner[2];
  return std::min({low.x, low.y, high.x, high.y}) > -kRounding;
}

}  // namespace TarnGUI
