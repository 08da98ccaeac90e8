#include <benchmark/benchmark.h>

#include "core/Identifys.h"
#include "platform/GameAnalysis.h"
#include "tests/bench/Limits.h"

/// What the game has to do for an event that it reports.
static void ReportEvent(benchmark::State& state) {
  Identifys::SetUserId("somebody");
  GA::GameAnalysis::Login();
  for (auto _ : state) GA::GameAnalysis::RecordGoldHelmet("Title", "Mission");
}
BENCHMARK(ReportEvent);

static const Limit event = Cost("ReportEvent") <= Milliseconds(0.05);
