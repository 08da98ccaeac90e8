#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <sstream>

#include "engine/asset/Folders.h"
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

// ---------------------------------------------------------------- measuring

/// Why a run has failed; empty if it hasn't. The library has new names for this since version 1.8.
template <class Run>
static std::string Failure(const Run& run) {
  if constexpr (requires { run.skip_message; }) {
    return run.skip_message;
  } else {
    return run.error_message;
  }
}

/// The best of all repetitions, since other programs only ever make them slower.
class BestTime : public benchmark::BenchmarkReporter {
 public:
  bool ReportContext(const Context&) override { return true; }
  void ReportRuns(const std::vector<Run>& runs) override {
    for (const Run& run : runs) {
      if (const std::string failure = Failure(run); !failure.empty()) {
        fmt::print(stderr, "{} has failed: {}\n", run.benchmark_name(), failure);
        Failed = true;
      } else if (run.run_type == Run::RT_Iteration) {
        // What works on several cores asks for the real time.
        const bool isReal = run.run_name.time_type == "real_time";
        const double total = isReal ? run.real_accumulated_time : run.cpu_accumulated_time;
        Nanoseconds = std::min(Nanoseconds, total * 1e9 / static_cast<double>(run.iterations));
      }
    }
  }

  double Nanoseconds = HUGE_VAL;
  bool Failed = false;
};

static void SetOptions(std::vector<std::string> options) {
  std::vector<char*> words;
  for (std::string& option : options) words.push_back(option.data());
  words.push_back(nullptr);
  int count = static_cast<int>(options.size());
  benchmark::Initialize(&count, words.data());
}

static std::vector<std::string> AllBenchmarks() {
  SetOptions({"", "--benchmark_list_tests=true"});
  std::stringstream list;
  BestTime none;
  none.SetOutputStream(&list);
  benchmark::RunSpecifiedBenchmarks(&none, ".");
  SetOptions({"", "--benchmark_list_tests=false"});
  return {std::istream_iterator<std::string>(list), {}};
}

/// The best time of each benchmark so far, in nanoseconds; infinite for one that has failed.
static std::map<std::string, double> measured;
static std::vector<std::string> faults;
static std::string logFile;

/// In a process of its own, with an empty writable folder: most benchmarks leave something behind.
static void Measure(const std::string& name) {
  Folders::Writable = std::filesystem::temp_directory_path() / ("benchmark" + std::to_string(getpid()));
  std::filesystem::create_directories(Folders::Writable);
  int ends[2];
  if (pipe(ends) != 0) std::abort();
  const pid_t child = fork();
  if (child == 0) {
    const int log = open(logFile.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0666);
    dup2(log, STDOUT_FILENO);
    dup2(log, STDERR_FILENO);
    BestTime time;
    // Anew each time, since the library turns a loop as often as its first try suggests: that may have read fonts, or
    // waited for other programs.
    for (int i = 0; i < 4; i++) benchmark::RunSpecifiedBenchmarks(&time, "^" + name + "$");
    if (!time.Failed) dprintf(ends[1], "%f", time.Nanoseconds);
    _exit(0);
  }
  close(ends[1]);
  FILE* const result = fdopen(ends[0], "r");
  double time = HUGE_VAL;
  fscanf(result, "%lf", &time);
  fclose(result);
  waitpid(child, nullptr, 0);
  std::filesystem::remove_all(Folders::Writable);

  if (std::isinf(time)) faults.push_back(name + " has failed: see " + logFile);
  const auto [best, isNew] = measured.try_emplace(name, time);
  best->second = std::min(best->second, time);
}

// ---------------------------------------------------------------- limits

static double Time(const Cost& cost) {
  return (cost.Benchmark.empty() ? 0 : cost.Times * measured.at(cost.Benchmark)) + cost.Nanoseconds;
}

/// Whatever disturbs a benchmark makes it slower, never faster. So a limit is broken only when more tries don't help:
/// many where it is close, since one side alone may have met a quiet moment.
static bool Holds(const Limit& limit) {
  constexpr int kTries = 10, kTriesWhenClose = 60;
  constexpr double kClose = 1.25;
  for (int i = 0, tries = kTries; i < tries; i++) {
    for (const std::string& name : {limit.Measured.Benchmark, limit.Most.Benchmark}) {
      if (!name.empty() && (i > 0 || !measured.contains(name))) Measure(name);
    }
    const double time = Time(limit.Measured), most = Time(limit.Most);
    if (std::isinf(time + most)) return false;
    if (time <= most) return true;
    tries = time <= kClose * most ? kTriesWhenClose : kTries;
  }
  return false;
}

static std::string Text(double nanoseconds) {
  if (nanoseconds < 1e3) return fmt::format("{:.1f} ns", nanoseconds);
  if (nanoseconds < 1e6) return fmt::format("{:.1f} us", nanoseconds / 1e3);
  return fmt::format("{:.1f} ms", nanoseconds / 1e6);
}
static std::string Text(const Cost& cost) {
  if (cost.Benchmark.empty()) return Text(cost.Nanoseconds);
  return (cost.Times == 1 ? "" : fmt::format("{} x ", cost.Times)) + cost.Benchmark +
         (cost.Nanoseconds == 0 ? "" : " + " + Text(cost.Nanoseconds));
}

/// With words it takes only what has one of them in its name.
int main(int argc, char** argv) {
  KeepFreedMemory();                         // as the client does
  setenv("LP_NUM_THREADS", "0", false);      // drawing threads that wait for each other would count as work
  std::setvbuf(stdout, nullptr, _IOLBF, 0);  // shows each result at once
  logFile = std::string(argv[0]) + ".log";
  std::filesystem::remove(logFile);
  const auto isWanted = [words = std::vector<std::string>(argv + 1, argv + argc)](const std::string& name) {
    return words.empty() || std::ranges::any_of(words, [&](const auto& word) { return name.find(word) != name.npos; });
  };
  const std::vector<std::string> benchmarks = AllBenchmarks();
  SetOptions({"", "--benchmark_repetitions=3", "--benchmark_min_time=0.01"});

  for (const Limit* limit : Limits()) {
    const std::string rule = Text(limit->Measured) + " <= " + Text(limit->Most);
    if (!isWanted(rule)) continue;
    const bool holds = Holds(*limit);
    const std::string figures =
        fmt::format("{:<80}{:>9} of {}", rule, Text(Time(limit->Measured)), Text(Time(limit->Most)));
    fmt::print("{}{}\n", figures, holds ? "" : "  TOO SLOW");
    if (!holds) faults.push_back(figures);
  }
  for (const std::string& name : benchmarks) {
    if (measured.contains(name) || !isWanted(name)) continue;
    Measure(name);
    fmt::print("{:<80}{:>9}\n", name, Text(measured[name]));
  }

  if (faults.empty()) return 0;
  fmt::print("\nFailed:\n{}\n", fmt::join(faults, "\n"));
  return 1;
}
