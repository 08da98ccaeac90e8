#include "server/player/GameFuncMgr.h"
#include "server/player/UserProfile.h"
#include "tests/profiles/Account.h"
#include "ui/marks/MarkManager.h"
#include "ui/marks/StoreMarks.h"

using UIMark::MarkManager, UIMark::StoreMarks;

TEST_CASE_FIXTURE(Account, "a tab of the shop is new until the player looks, and offers come again") {
  constexpr int kDay = 86400;
  SceneObject::Create("marks")->Add<MarkManager>();
  Tell("PushPlane", R"({"tm": 1700000000, "planes": {"301": 0}})");
  for (const char* tab : {"Package", "Plane", "Painting", "Give"}) {
    CAPTURE(std::string(tab));
    CHECK(StoreMarks::IsNew(tab));
    StoreMarks::See(tab);
    CHECK_FALSE(StoreMarks::IsNew(tab));
  }
  CHECK_FALSE(StoreMarks::IsNew("VIP"));
  CHECK_FALSE(StoreMarks::IsAnyNew());

  Wait(kDay);
  CHECK(StoreMarks::IsNew("Package"));  // the offer of the next day
  CHECK_FALSE(StoreMarks::IsNew("Plane"));

  // A reward that waits there is marked until the player has taken it.
  Tell("IAPRecord", R"({"Monthly": {"et": 1701000000, "t": 0}})");
  StoreMarks::See("Diamond");
  CHECK(StoreMarks::IsNew("Diamond"));
  Tell("IAPRecord", R"({"Monthly": {"et": 1701000000, "t": 1700086400}})");
  CHECK_FALSE(StoreMarks::IsNew("Diamond"));
}

TEST_CASE_FIXTURE(Account, "gifts that the player looked at before he could give any are no news later") {
  SceneObject::Create("marks")->Add<MarkManager>();
  UserProfile::Inst()->id = 7001;  // another one, who has seen nothing yet
  UserProfile::Inst()->Level = GameFuncMgr::GiveLimitLev() - 1;
  StoreMarks::See("Give");
  UserProfile::Inst()->Level = GameFuncMgr::GiveLimitLev();
  CHECK_FALSE(StoreMarks::IsNew("Give"));
}
