#include "tests/bench/engine/asset.h"

#include <benchmark/benchmark.h>

#include "engine/asset/Json.h"
#include "engine/asset/ObjectReader.h"
#include "engine/object/Destruction.h"
#include "tests/bench/Limits.h"

/// A template of 300 objects.
static std::string Page() {
  std::string rows;
  for (int i = 0; i < 299; i++) {
    rows += (i ? "," : "") + std::string(R"({"name": "Row", "position": [0, 112, 0], "parts": [)") +
            R"({"is": "BenchRow", "Title": "Flaps", "Light": "#51A2F7FF", "Count": 3, "Icon": "."}]})";
  }
  return R"({"name": "Page", "children": [)" + rows + "]}";
}

static void ReadTemplate(benchmark::State& state) {
  const std::string text = Page();
  const auto noAsset = [](const std::string&, const Type&) { return std::optional<Ref<Object>>(); };
  for (auto _ : state) {
    Ref<Object> known;
    const auto page = ObjectReader("Page", noAsset, Log::Error).ReadTemplate(text, known);
    state.PauseTiming();
    DestroyNow(page);
    Destruction::BreakRings();
    state.ResumeTiming();
  }
}
BENCHMARK(ReadTemplate);

static void ParseTemplate(benchmark::State& state) {
  const std::string text = Page();
  for (auto _ : state) benchmark::DoNotOptimize(Json::Parse(text));
}
BENCHMARK(ParseTemplate);

static const Limit readTemplate = Cost("ReadTemplate") <= 2 * Cost("ParseTemplate");
