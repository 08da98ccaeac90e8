#include "profiles/goods/OwnAvatarProfile.h"
#include "profiles/goods/ResHelper.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "some portraits and frames are for everybody, some for VIPs, some are bought") {
  const auto avatars = ProfileMgr::Get<OwnAvatarProfile>();
  const auto owned = [&] {
    std::string ids;
    for (const char* id : {"1001", "1004", "1005", "9999"}) ids += avatars->IsOwn(id) ? "1" : "0";
    for (const char* id : {"1001", "2001", "3001", "9999"}) ids += avatars->IsBoxOwn(id) ? "1" : "0";
    return ids;
  };
  CHECK(owned() == "10001000");
  Tell("OwnAvatar", R"({"avatar": [1005, "1005"], "avatarBox": ["3001", "2001"]})");
  CHECK(owned() == "10101010");
  Tell("Vip", 1'800'000'000);
  CHECK(owned() == "11101110");
  Tell("Vip", 0);
  Tell("OwnAvatar", "[]");
  CHECK(owned() == "10001000");
}

TEST_CASE_FIXTURE(Account, "the player wears what he buys, and again what he owns") {
  const auto avatars = ProfileMgr::Get<OwnAvatarProfile>();
  avatars->SetActiveAvatar("1005");
  avatars->SetActiveAvatarBox("3001");
  CHECK(Sent.empty());

  ResHelper::SubResAmount("diamond", 50);
  avatars->PurchaseAvatar("1005");
  ResHelper::SubResAmount("gold", 100);
  avatars->PurchaseAvatarBox("3001");
  CHECK(UserProfile::Inst()->UserAvatar() == "30011005");
  avatars->SetActiveAvatar("1001");
  avatars->SetActiveAvatar("1005");
  avatars->SetActiveAvatarBox("1001");
  CHECK(Sent.size() == 5);
  CHECK(avatars->GetCurrentAvatar() == "1005");
  CHECK(avatars->GetCurrentAvatarBoxId() == "1001");
  CHECK(ResHelper::GetResAmount("diamond") == 950);
  CHECK(ResHelper::GetResAmount("gold") == 99'900);

  CHECK_THROWS(avatars->LoadAvatar("short"));
  CHECK(avatars->GetCurrentAvatar() == "1005");
}
