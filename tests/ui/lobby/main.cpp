#include "config/weapons/WeaponType.h"
#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/records/ReputationProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/core/Fixtures.h"
#include "tests/profiles/Account.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/PageMgr.h"

using TarnGUI::MainPage, TarnGUI::Main_Weapon;

/// A main page with the parts that slide and fold.
struct Lobby : Account {
  Lobby() {
    SceneObject::Create("UIParent", SceneObject::Create("Canvas"));
    SceneObject::Create("MainPage", FindObject("Canvas/UIParent"))->Add<UIBinding::RootModelView>();
    page = &FindObject("Canvas/UIParent/MainPage")->Add<MainPage>();
    PageMgr::GetPage("MainPage")->PageName = "MainPage";
    for (Ref<Box> MainPage::*part : {&MainPage::TopRect, &MainPage::LeftRect, &MainPage::fightArea}) {
      (page.Get()->*part) = &Box::Need(*SceneObject::Create("part", &page->Owner()));
    }
    page->FoldFightArea();
    page->funcBar = SceneObject::Create("bar", &page->Owner());
    for (int i = 0; i < 8; i++) Box::Need(*SceneObject::Create(std::to_string(i), page->funcBar));
  }
  static void Pass(float seconds) {
    for (float t = 0; t < seconds - 0.001f; t += 0.05f) Frame::Step(0.05);
  }
  /// The cell of each function that is there, "-" for the others.
  std::string Bar() const {
    std::string cells;
    for (const auto& button : page->funcBar->Children()) {
      const float x = Box::Need(*button).AnchoredPosition->x;
      cells += button->ActiveSelf() ? std::to_string(std::lround((x - 50) / 130)) : "-";
    }
    return cells;
  }

  Ref<MainPage> page;
};

TEST_CASE_FIXTURE(Lobby, "the bar has the functions of the player's level, side by side") {
  UserProfile::Inst()->Level = 1;
  page->RefreshUserProfile();
  CHECK(Bar() == "01--2-34");
  UserProfile::Inst()->Level = 2;
  page->RefreshUserProfile();
  CHECK(Bar() == "01234-56");

  // What opens at this very level is announced first, as soon as the player is here.
  Tarn::SGData::Put("@LevelUp", true, Tarn::DataScope::Game);
  page->Owner().SetActive(false);
  page->RefreshUserProfile();
  page->Owner().SetActive(true);
  page->RefreshUserProfile();
  CHECK(Bar() == "01--2-34");
  page->RefreshUserProfile();  // a reply of the services comes meanwhile
  CHECK(Bar() == "01--2-34");
  page->PlayFuncUnlockAnim(2);
  Pass(0.6f);
  page->ShowFuncMenu(2);
  CHECK(Bar() == "012-3-45");
  page->Shown = true;
  Frame::Step();
  page->Shown = false;
  page->RefreshUserProfile();
  CHECK(Bar() == "01234-56");

  std::string function;
  CHECK(MainPage::GetFuncUnlockIndex(2, function));
  CHECK(function == "refit");
  CHECK_FALSE(MainPage::GetFuncUnlockIndex(5, function));
  CHECK(function.empty());
}

TEST_CASE_FIXTURE(Lobby, "the ways into battle unfold, and turn round half-way") {
  std::string heard;
  const Action<bool> listener = [&](bool open) { heard += open ? "open " : "closed "; };
  Messenger::AddListener("FightButtonGroupSwitch", listener);
  page->TweenFightArea();
  Pass(0.1f);
  const float half = page->fightArea->SizeDelta->y;
  CHECK(half > 100);
  CHECK(half < 500);
  page->CloseAreaExpanded();
  Pass(0.25f);
  CHECK(page->fightArea->SizeDelta->y == 0);
  page->TweenFightArea();
  Pass(0.25f);
  page->RefreshUserProfile();  // a reply of the services comes meanwhile
  Pass(0.25f);
  CHECK(page->fightArea->SizeDelta->y == 500);
  CHECK(heard == "closed open ");
  page->OnChangePlane(101);
  Pass(0.25f);
  CHECK(page->fightArea->SizeDelta->y == 0);
  Messenger::RemoveListener("FightButtonGroupSwitch", listener);
}

TEST_CASE_FIXTURE(Lobby, "the bars slide out before the next page, and come back when there is none") {
  int left = 0;
  page->Leave("Nowhere", PageParam());
  Pass(0.3f);
  CHECK(page->LeftRect->Owner().ActiveSelf());

  page->ExitMe([&] { left++; });
  CHECK_FALSE(page->LeftRect->Owner().ActiveSelf());
  CHECK(left == 0);
  Pass(0.3f);
  CHECK(left == 1);
  CHECK_FALSE(page->TopRect->Owner().ActiveSelf());

  // Back before they have gone.
  page->EnterMe();
  page->ExitMe(nullptr);
  Pass(0.1f);
  page->EnterMe();
  Pass(0.3f);
  CHECK(page->TopRect->Owner().ActiveSelf());
  CHECK(page->TopRect->AnchoredPosition == glm::vec2(0));
  CHECK(left == 1);

  // A tap while the page still fades in leads on, too.
  page->ExitMe([&] { left++; });
  page->OnFinishBringIn();
  Pass(0.3f);
  CHECK(left == 2);
}

TEST_CASE_FIXTURE(Lobby, "a bad reputation keeps the player from others, until he has waited long enough") {
  for (const int waited : {7100, 7200}) {
    const std::string record = Format(R"({{"time": {0}, "value": 55}})", 1'700'000'000 - waited);
    ProfileMgr::Get<ReputationProfile>()->LoadProfile(record);
    page->OnTapRankMode();
    CHECK(page->LeftRect->Owner().ActiveSelf() == (waited < 7200));
  }
  CHECK(Sent.empty());  // pages may ask all the time
}

TEST_CASE_FIXTURE(Lobby, "the price of a plane and whether the player can pay it") {
  struct Case {
    const char* Owned;
    int Plane;
    PlaneState State;
    std::string Currency;
    int Price;
    bool Enough;
  };
  Tell("Gold", 4999);
  Tell("Diamond", 300);
  for (const Case& c : {
           Case{"[101]", 102, PlaneState::Unlocked, "gold", 5000, false},
           Case{"[101, 102]", 201, PlaneState::BuyEarly, "diamond", 300, true},
           Case{"[101, 102]", 105, PlaneState::Locked, "gold", 300, true},  // the price stays
       }) {
    CAPTURE(c.Plane);
    Tell("OwnerPlanes", c.Owned);
    page->OnChangePlane(c.Plane);
    CHECK(page->CurrentPlaneState == static_cast<int>(c.State));
    CHECK(page->currentCostId == c.Currency);
    CHECK(page->CurrentPlaneCostVal == c.Price);
    CHECK(page->MoneyEnough == c.Enough);
  }
}

TEST_CASE_FIXTURE(Lobby, "weapons that are used up give way to free ones, and are counted") {
  const auto object = SceneObject::Create("weapons");
  object->Add<UIBinding::RootModelView>();
  auto& weapons = object->Add<Main_Weapon>();
  const auto choices = ProfileMgr::LocalUserProfile();
  for (const auto& [left, shown, active] : {std::tuple(1'000'000, "999,999+", 13), {7, "7", 13}, {0, "∞", 11}}) {
    Tell("MissileGr", "{\"13\": " + std::to_string(left) + "}");
    choices->SwitchWeapon(13, false);
    weapons.RefreshWeaponInfo();
    CHECK(weapons.MissileNum == shown);
    CHECK(choices->GetActiveWeapon(WeaponType::Missile) == active);
  }
}

TEST_CASE_FIXTURE(Lobby, "a frame for VIPs comes off when their time is over, by one call a showing") {
  Tell("UserAvatar", "20011001");
  for (int showing = 1; showing <= 2; showing++) {  // the first call may have failed
    Failure = 500;
    page->OnBringIn();
    for (int second = 0; second < 3; second++) page->RefreshPerSec();
    CHECK(std::ranges::count(Sent, "PurchaseAvatarBox[\"1001\"]") == showing);
    page->OnDismiss();
  }
}

TEST_CASE_FIXTURE(Lobby, "what the page changes itself comes back as an event, and does no harm") {
  const auto panel = SceneObject::Create("weapons", &page->Owner());
  panel->Add<UIBinding::RootModelView>();
  page->weaponArea = &panel->Add<Main_Weapon>();
  page->OnBringIn();
  int switched = 0;
  const Action<> listener = [&] { switched++; };
  Messenger::AddListener("SwitchActiveWeapon", listener);
  ProfileMgr::LocalUserProfile()->SwitchWeapon(13, false);  // he has none of them
  CHECK(switched == 2);
  CHECK(page->weaponArea->MissileNum == "∞");

  // Here no decoy is free, so the last one stays chosen.
  ProfileMgr::LocalUserProfile()->SwitchWeapon(42, false);
  CHECK(ProfileMgr::LocalUserProfile()->GetActiveWeapon(WeaponType::Decoy) == 42);
  Messenger::RemoveListener("SwitchActiveWeapon", listener);
  page->OnDismiss();
}
