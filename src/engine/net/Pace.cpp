#include "engine/net/Pace.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "engine/type/Error.h"

constexpr double kApart = 0.1;  // seconds between two programs that are in step

/// All programs of the device read the same.
static double DeviceTime() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

struct Member {
  std::atomic<pid_t> Program;  // 0: a free place
  std::atomic<double> Time;    // the device's and the program's lead: it stands during a long frame

  bool IsOther() const {
    const pid_t program = Program;
    return program != 0 && program != getpid() && kill(program, 0) == 0;
  }
};

struct Pace::Shared {
  std::atomic<double> Furthest;
  std::array<Member, 16> Members;
};

Pace::Pace(const std::string& file) {
  const int opened = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (opened < 0 || ftruncate(opened, sizeof(Shared)) != 0)
    throw FileError("The file \"" + file + "\" can't be written.");
  void* const memory = mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED, opened, 0);
  close(opened);
  if (memory == MAP_FAILED) throw Error("The system can't share the file \"" + file + "\".");
  _shared = static_cast<Shared*>(memory);
}

Pace::~Pace() {
  if (_own) _own->Program = 0;
  munmap(_shared, sizeof(Shared));
}

double Pace::Lead() const { return _shared->Furthest; }
double Pace::LeadOfOthers() const {
  std::optional<double> furthest;
  for (const Member& member : _shared->Members) {
    if (member.IsOther()) furthest = std::max(furthest.value_or(member.Time), member.Time.load());
  }
  return furthest ? *furthest - DeviceTime() : Lead();
}

bool Pace::HasLeapt(double lead) const {
  // Programs in step lose time together, but one of them is the first to notice: the others follow at once.
  constexpr double kMost = 2, kMostApart = 1;  // seconds
  return Lead() > lead + kMost || LeadOfOthers() > lead + kMostApart;
}

void Pace::Reach(double lead) {
  for (Member& member : _shared->Members) {
    if (_own) break;
    pid_t place = member.Program;
    const bool isFree = place == 0 || kill(place, 0) != 0;
    if (isFree && member.Program.compare_exchange_strong(place, getpid())) _own = &member;
  }
  if (_own) _own->Time = DeviceTime() + lead;
  double furthest = _shared->Furthest;
  while (furthest < lead && !_shared->Furthest.compare_exchange_weak(furthest, lead)) continue;
}

int Pace::Count() const {
  return static_cast<int>(std::ranges::count_if(_shared->Members, [](const Member& member) {
    const pid_t program = member.Program;
    return program != 0 && kill(program, 0) == 0;
  }));
}

void Pace::Wait() const {
  using Time = std::chrono::steady_clock;
  const auto isBehind = [time = _own->Time.load()](const Member& member) {
    return member.Time < time - kApart && member.IsOther();
  };
  constexpr std::chrono::milliseconds kLongestFrame(100);
  const auto latest = Time::now() + kLongestFrame;
  while (std::ranges::any_of(_shared->Members, isBehind) && Time::now() < latest) {
    std::this_thread::sleep_for(std::chrono::microseconds(50));
  }
}
