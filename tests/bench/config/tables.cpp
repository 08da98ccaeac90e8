/*
 * Measures the design tables: fetching one that is loaded, looking up a value in one, and loading
 * all of them. The first two are held against a cheaper case of their own kind, so their limits do
 * not depend on the machine; the last has a time by itself. Made-up or shipped files reach the
 * tables through InstalledTables, which has to live while they load.
 */
#include <benchmark/benchmark.h>

#include "config/CfgDataCollection.h"
#include "config/ICfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/type/Type.h"
#include "tests/bench/InstalledTables.h"
#include "tests/bench/Limits.h"
#include "tools/pack/Rota.h"

namespace fs = std::filesystem;

// The pointer itself is volatile, so each turn really reads it from memory.
static const char* volatile pointer = "table";
static void ReadStaticPointer(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(static_cast<const char*>(pointer));
}
BENCHMARK(ReadStaticPointer);

static void GetLoadedTable(benchmark::State& state) {
  // Fetched once beforehand, so that no turn of the loop pays for the loading.
  CfgDataCollection::Get<WeaponAttrCfgData>(false);
  for (auto _ : state) benchmark::DoNotOptimize(CfgDataCollection::Get<WeaponAttrCfgData>().HeldTarget());
}
BENCHMARK(GetLoadedTable);

static const Limit getter = Cost("GetLoadedTable") <= 3 * Cost("ReadStaticPointer");

/// With the technologies of so many planes.
static void FindTechnologyLimit(benchmark::State& state) {
  const int planes = static_cast<int>(state.range());
  Dictionary table;
  for (int plane = 1; plane <= planes; plane++) {
    Dictionary levels;
    for (int technology = 1; technology <= 10; technology++) levels.Add(std::to_string(technology), 5);
    table.Add(std::to_string(plane), levels);
  }
  const InstalledTables installed({{"technologyLimit.json", Json::Write(table)}, {"techIconName.json", "{}"}});
  TechLimitCfgData limits;
  limits.LoadConfig();
  // Asks for the last plane and its last technology, the worst case for a search from the front.
  for (auto _ : state) benchmark::DoNotOptimize(limits.GetPlaneTechnologyMaxLevel(planes, 10));
}
BENCHMARK(FindTechnologyLimit)->Arg(1)->Arg(200);

// With 200 times the planes a walk through the table would break this limit, while a lookup by key
// keeps well within it.
static const Limit manyPlanes = Cost("FindTechnologyLimit/200") <= 20 * Cost("FindTechnologyLimit/1");

/// Makes and loads every table once, from the files that the client ships.
static void LoadAllTables(benchmark::State& state) {
  std::vector<Archive::Content> files;
  for (const auto& file : fs::directory_iterator("content/encrypted/configfile")) {
    const fs::path name = file.path().filename();
    const std::string text = ReadFile(file.path());
    // A rota has a double ending: "name.rota.txt" is written out and installed as "name.json".
    // Other files keep their name and text.
    const bool isRota = name.stem().extension() == ".rota";
    files.push_back(
        {isRota ? name.stem().stem().string() + ".json" : name.string(), isRota ? WriteOutRota(text, name) : text});
  }
  const InstalledTables installed(files);

  Log::Enabled = false;
  for (auto _ : state) {
    for (const Type* type : AllTypes()) {
      // Types without a Make cannot be created and are passed over, so a new table is measured
      // without being listed here.
      if (type->Make && type->Is(TypeOf<ICfgData>())) type->Make().As<ICfgData>()->LoadConfig();
    }
  }
  Log::Enabled = true;
}
BENCHMARK(LoadAllTables)->Iterations(1);  // the next time the files would be in memory

static const Limit loading = Cost("LoadAllTables/iterations:1") <= Milliseconds(30);
