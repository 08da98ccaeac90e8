#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/type/Memory.h"
#include "tests/bench/Limits.h"

static std::vector<const Limit*>& Limits() {
  static std::vector<const Limit*> limits;
  return limits;
}

Limit::Limit(Cost cost, Cost most) : Measured(std::move(cost)), Most(std::move(most)) { Limits().push_back(this); }
Limit operator<=(Cost cost, Cost most) { return {std::move(cost), std::move(most)}; }
Cost operator*(double times, Cost cost) {
  cost.Times *= times;
  return cost;
}
Cost operator+(Cost cost, double nanoseconds) {
  cost.Nanoseconds += nanoseconds;
  return cost;
}

/// Why a run has failed; empty if it hasn't. The library has new names for this since version 1.8.
template <class Run>
static std::string Failure(const Run& run) {
  if constexpr (requires { run.skip_message; }) {
    return run.skip_message;
  } else {
    return run.error_message;
  }
}

/// Notes how long each benchmark takes: the best of its repetitions, since other programs only ever make it slower.
class BestTimes : public benchmark::BenchmarkReporter {
 public:
  bool ReportContext(const Context&) override { return true; }
  void ReportRuns(const std::vector<Run>& runs) override {
    for (const Run& run : runs) {
      const std::string name = run.benchmark_name();
      if (const std::string failure = Failure(run); !failure.empty()) {
        fmt::print("{} failed: {}\n", name, failure);
        Failed = true;
      } else if (run.run_type == Run::RT_Iteration) {
        // What works on several cores asks for the real time.
        const bool isReal = run.run_name.time_type == "real_time";
        const double total = isReal ? run.real_accumulated_time : run.cpu_accumulated_time;
        const double time = total * 1e9 / static_cast<double>(run.iterations);
        const auto [known, isNew] = Nanoseconds.try_emplace(name, time);
        if (!isNew) known->second = std::min(known->second, time);
      }
    }
  }

  std::map<std::string, double> Nanoseconds;
  bool Failed = false;
};

static std::string Text(const Cost& cost) {
  return (cost.Times == 1 ? "" : fmt::format("{} x ", cost.Times)) + cost.Benchmark +
         (cost.Nanoseconds == 0 ? "" : fmt::format(" + {} ns", cost.Nanoseconds));
}

/// As the library lists them.
static std::vector<std::string> AllNames(const std::string& program) {
  std::vector<std::string> names;
  FILE* const list = popen((program + " --benchmark_list_tests --benchmark_filter=.").c_str(), "r");
  for (char name[200]; fscanf(list, "%199s", name) == 1;) names.emplace_back(name);
  pclose(list);
  return names;
}

/// In a process of its own: most benchmarks leave something behind, which would slow the others down.
static void RunApart(const std::string& name, BestTimes& times) {
  int ends[2];
  if (pipe(ends) != 0) std::abort();
  const pid_t child = fork();
  if (child == 0) {
    BestTimes own;
    benchmark::RunSpecifiedBenchmarks(&own, "^" + name + "$");
    for (const auto& [_, time] : own.Nanoseconds) dprintf(ends[1], "%.1f\n", time);
    _exit(own.Failed || own.Nanoseconds.empty());
  }
  close(ends[1]);
  FILE* const result = fdopen(ends[0], "r");
  double time = 0;
  if (fscanf(result, "%lf", &time) == 1) {
    const auto [known, isNew] = times.Nanoseconds.try_emplace(name, time);
    if (!isNew) known->second = std::min(known->second, time);
  }
  fclose(result);
  int status = 0;
  waitpid(child, &status, 0);
  if (status == 0) return;
  fmt::print("{} has failed\n", name);
  times.Failed = true;
}

int main(int argc, char** argv) {
  KeepFreedMemory();                     // as the client does
  setenv("LP_NUM_THREADS", "0", false);  // drawing threads that wait for each other would count as work
  // Many short turns in a mixed order: a machine that is busy for a while slows all benchmarks down alike.
  char defaults[][50] = {"--benchmark_repetitions=20", "--benchmark_min_time=0.02",
                         "--benchmark_enable_random_interleaving=true"};
  std::vector<char*> arguments = {argv[0], defaults[0], defaults[1], defaults[2]};
  arguments.insert(arguments.end(), argv + 1, argv + argc);
  int count = static_cast<int>(arguments.size());
  benchmark::Initialize(&count, arguments.data());
  if (benchmark::ReportUnrecognizedArguments(count, arguments.data())) return 2;

  BestTimes times;
  if (benchmark::GetBenchmarkFilter().empty()) {
    for (int round = 0; round < 2; round++) {
      for (const std::string& name : AllNames(argv[0])) RunApart(name, times);
    }
  } else {
    benchmark::RunSpecifiedBenchmarks(&times);
  }
  const auto& measured = times.Nanoseconds;
  if (measured.empty()) return times.Failed;  // they were only to be listed
  for (const auto& [name, time] : measured) fmt::print("{:<70} {:>12.1f} ns\n", name, time);

  bool broken = times.Failed;
  fmt::print("\n{:<70} {:>12} {:>12}\n", "Limits", "measured ns", "at most ns");
  for (const Limit* limit : Limits()) {
    const std::string rule = Text(limit->Measured) + " <= " + Text(limit->Most);
    const auto cost = measured.find(limit->Measured.Benchmark), other = measured.find(limit->Most.Benchmark);
    if (cost == measured.end() || other == measured.end()) {
      if (!benchmark::GetBenchmarkFilter().empty()) continue;  // it was not asked for
      fmt::print("{:<70} names a benchmark that did not run\n", rule);
      broken = true;
      continue;
    }
    const double most = limit->Most.Times * other->second + limit->Most.Nanoseconds;
    const bool holds = cost->second <= most;
    fmt::print("{:<70} {:>12.1f} {:>12.1f}  {}\n", rule, cost->second, most, holds ? "ok" : "too slow");
    broken |= !holds;
  }
  return broken;
}
