#include <doctest/doctest.h>

#include "core/HashCodeMgr.h"
#include "core/Identifys.h"
#include "engine/asset/StoredSettings.h"
#include "tests/core/Fixtures.h"

namespace {

TEST_CASE_FIXTURE(OwnFolder, "a device keeps its identifier") {
  std::string offered = "CD9E459E-A708a948d5c2f5a6ca8838cf", told;
  int asked = 0;
  Identifys::GetDeviceId = [&] { return asked++, offered; };
  Identifys::SetDeviceId = [&](const std::string& id) { told = id; };
  CHECK(Identifys::DeviceId().empty());  // known to identify nobody
  CHECK(!StoredSettings::Has("DeviceId"));

  offered = "12-ab-34";
  CHECK(Identifys::DeviceId() == "12ab34");
  CHECK(Identifys::DeviceId() == "12ab34");
  CHECK(asked == 2);
  CHECK(told == "12ab34");
  CHECK(StoredSettings::Get("DeviceId", "") == "12ab34");
  Identifys::GetDeviceId = nullptr;
  Identifys::SetDeviceId = nullptr;

  const std::string install = Identifys::InstallId();
  CHECK(install.size() == 32);
  CHECK(install.find_first_not_of("0123456789abcdef") == install.npos);
  CHECK(StoredSettings::Get("InstallId", "") == install);
}

TEST_CASE_FIXTURE(OwnFolder, "the user is remembered until forgotten") {
  StoredSettings::Set("UserId", std::string("han"));
  CHECK(Identifys::UserId() == "han");
  Identifys::SetUserId("leia");
  CHECK(StoredSettings::Get("UserId", "") == "leia");
  Identifys::SetUserId(std::nullopt);
  CHECK(!StoredSettings::Has("UserId"));
  CHECK(Identifys::UserId().empty());
}

TEST_CASE_FIXTURE(OwnFolder, "every unit has a number of its own") {
  CHECK(HashCodeMgr::IsPlayer(0));
  Identifys::SetUserId("han");
  HashCodeMgr::Reset();
  CHECK(HashCodeMgr::GetHashCode("han") == 103061);  // (104 * 31 + 97) * 31 + 110
  CHECK(HashCodeMgr::IsPlayer(103061));

  const int first = HashCodeMgr::GetHashCode("Aa"), second = HashCodeMgr::GetHashCode("BB");  // the same hash
  CHECK(first == 2112);
  CHECK(second != first);
  CHECK(HashCodeMgr::GetHashCode("BB") == second);
  CHECK(HashCodeMgr::GetHashCode("😀") == 55357 * 31 + 56832);
  CHECK(HashCodeMgr::GetHashCode(std::string(1, '\0')) != 0);
  CHECK(HashCodeMgr::GetHashCode() != HashCodeMgr::GetHashCode());

  HashCodeMgr::Update(7, "han");
  CHECK(HashCodeMgr::IsPlayer(7));
  CHECK(HashCodeMgr::GetHashCode("han") == 7);
  Identifys::SetUserId(std::nullopt);
}

}  // namespace
