#include <benchmark/benchmark.h>

#include "config/CfgDataCollection.h"
#include "core/crypto/DESEncryption.h"
#include "engine/asset/Json.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/RPCResultProcesser.h"
#include "server/player/ProfileMgr.h"
#include "tests/bench/InstalledTables.h"
#include "tests/bench/Limits.h"

/// All that the main thread does for a reply of 50 KB, whose texts are for profiles.
static void Reply(benchmark::State& state) {
  Dictionary reply{{"code", 0}, {"id", 1001}, {"Gold", 5000}, {"CreditDiamond", 5}};
  for (const char* key : {"OwnerPlanes", "Equipment", "Repo", "Coat", "OwnerTechnology"}) {
    reply.Add(key, "{" + std::string(10'000, ' ') + "}");
  }
  const std::string sent = DESEncryption::Encrypt(Json::Write(reply), "key");
  for (auto _ : state) {
    const Value read = Json::Parse(DESEncryption::Decrypt(sent, "key"));
    RPCResultProcesser::Process({"UpdateUserProfile", {}}, JsonRPCResult(read.Entries()));
  }
}
BENCHMARK(Reply);

static const Limit reply = Cost("Reply") <= Milliseconds(3);

/// The record of a player who owns 100 planes and 500 kinds of items, all new to the client.
static void ImportPlayer(benchmark::State& state) {
  Dictionary planes, items, amounts;
  List owned;
  for (int i = 0; i < 100; i++) {
    const std::string id = std::to_string(101 + i);
    planes.Add(id, Dictionary{{"cat", "B"}, {"ord", i}, {"ulkt", "free"}, {"priTyp", "gold"}, {"pri", 1000}});
    owned.push_back(id);
  }
  for (int i = 0; i < 500; i++) {
    const std::string id = "Item_" + std::to_string(i);
    items.Add(id, Dictionary{{"ord", 500 - i}, {"sel", 10}});
    amounts.Add(id, 3);
  }
  const InstalledTables installed(
      {{"planeEtcInfo.json", Json::Write(planes)}, {"repository.json", Json::Write(items)}});
  CfgDataCollection::Get<PlaneEtcInfoCfgData>(true);
  CfgDataCollection::Get<RepositoryCfgData>(true);

  Dictionary reply{{"code", 0}, {"id", 1001}, {"OwnerPlanes", Json::Write(owned)}, {"Repo", Json::Write(amounts)}};
  Log::Enabled = false;
  for (auto _ : state) {
    ProfileMgr::Reset();
    RPCResultProcesser::ImportUserData(JsonRPCResult(reply));
  }
  Log::Enabled = true;
  if (!ProfileMgr::Get<PlaneProfile>()->ContainsPlane(200) ||
      ProfileMgr::Get<RepositoryProfile>()->GetAmount("Item_499") != 3) {
    state.SkipWithError("The record was not read.");
  }
}
BENCHMARK(ImportPlayer);

static const Limit import = Cost("ImportPlayer") <= Milliseconds(2);
