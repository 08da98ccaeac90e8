/*
 * Times the start of the client, from bundles on disk to all of them loaded, and sets it against
 * plain deciphering. The bundles are written once per process; each timed turn then initializes
 * the ABManager anew and steps frames until its task is done.
 */
#include <benchmark/benchmark.h>

#include "core/content/ABManager.h"
#include "engine/asset/Archive.h"
#include "engine/asset/Des.h"
#include "engine/asset/StoredFile.h"
#include "engine/object/Frame.h"
#include "engine/type/Log.h"
#include "tests/bench/Limits.h"
#include "tests/bench/Once.h"

using GameFramework::ABManager;

static void DecipherMegabytes(benchmark::State& state) {
  const std::string enciphered = Des::Encipher(std::string(8 << 20, 'x'), "key");
  for (auto _ : state) benchmark::DoNotOptimize(Des::Decipher(enciphered, "key"));
  state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * enciphered.size()));
}
BENCHMARK(DecipherMegabytes)->UseRealTime();

/// As many bundles as a start loads, with 12 MB of enciphered tables and scripts.
static void LoadStarterBundles(benchmark::State& state) {
  Once([] {
    AssetBundleManifest manifest;
    for (int i = 0; i < 24; i++) {
      // Every sixth bundle is enciphered: 0, 6, 12 and 18, four of 3 MB each.
      const std::string name = (i % 6 == 0 ? "encrypted/" : "plain/") + std::to_string(i);
      const std::string bytes = Archive::Make({{"File.txt", std::string(3 << 20, 'x')}}, name);
      ReplaceFile(Folders::Writable + "/Android/" + name, i % 6 == 0 ? Des::Encipher(bytes, "key") : bytes);
      manifest.Builds.push_back({name, {}, "", ""});
    }
    ReplaceFile(Folders::Writable + "/Android/Android", manifest.ToJson());
  });
  ABManager::InitializeEncryption("key");
  Log::Enabled = false;

  for (auto _ : state) {
    ABManager::Initialize("Android");
    const auto task = Task::Run(ABManager::LoadAllAssetbundles());
    while (!task->Done) Frame::Step();
    // Unloading is not timed, but each turn needs it to begin with nothing loaded.
    state.PauseTiming();
    ABManager::Unload();
    state.ResumeTiming();
  }
  Log::Enabled = true;
}
BENCHMARK(LoadStarterBundles)->UseRealTime();

// Deciphering 8 MB twice covers the 12 MB here, and 100e6 ns leaves 0.1 s for the rest.
static const Limit starterBundles =
    Cost("LoadStarterBundles/real_time") <= 2 * Cost("DecipherMegabytes/real_time") + 100e6;
