#include <benchmark/benchmark.h>

#include "core/crypto/DESEncryption.h"
#include "engine/asset/Json.h"
#include "server/RPCResultProcesser.h"
#include "tests/bench/Limits.h"

static void Nothing(benchmark::State& state) {
  for (auto _ : state) benchmark::ClobberMemory();
}
BENCHMARK(Nothing);

/// All that the main thread does for a reply of 50 KB, whose texts are for profiles.
static void Reply(benchmark::State& state) {
  Dictionary reply{{"code", 0}, {"id", 1001}, {"Gold", 5000}, {"CreditDiamond", 5}};
  for (const char* key : {"OwnerPlanes", "Equipment", "Repo", "Coat", "OwnerTechnology"}) {
    reply.Add(key, "{" + std::string(10'000, '1') + "}");
  }
  const std::string sent = DESEncryption::Encrypt(Json::Write(reply), "key");
  for (auto _ : state) {
    const Value read = Json::Parse(DESEncryption::Decrypt(sent, "key"));
    RPCResultProcesser::Process({"UpdateUserProfile", {}}, JsonRPCResult(read.Entries()));
  }
}
BENCHMARK(Reply);

static const Limit reply = Cost("Reply") <= Cost("Nothing") + 3'000'000;
