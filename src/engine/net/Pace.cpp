#include "engine/net/Pace.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "engine/type/Error.h"

constexpr double kApart = 0.1;  // seconds between two programs that are in step

struct Member {
  std::atomic<pid_t> Program;  // 0: a free place
  std::atomic<double> Lead;

  bool IsBehind(double lead) const {
    const pid_t program = Program;
    return program != 0 && program != getpid() && Lead < lead - kApart && kill(program, 0) == 0;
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

void Pace::Reach(double lead) {
  for (Member& member : _shared->Members) {
    if (_own) break;
    pid_t place = member.Program;
    const bool isFree = place == 0 || kill(place, 0) != 0;
    if (isFree && member.Program.compare_exchange_strong(place, getpid())) _own = &member;
  }
  if (_own) _own->Lead = lead;
  double furthest = _shared->Furthest;
  while (furthest < lead && !_shared->Furthest.compare_exchange_weak(furthest, lead)) continue;
}

bool Pace::Has(int program) const {
  return std::ranges::any_of(_shared->Members, [=](const Member& member) { return member.Program == program; });
}

void Pace::Wait() const {
  using Time = std::chrono::steady_clock;
  if (!_own) return;  // there was no place left
  const auto isBehind = [lead = _own->Lead.load()](const Member& member) { return member.IsBehind(lead); };
  constexpr std::chrono::milliseconds kLongestFrame(100);
  const auto latest = Time::now() + kLongestFrame;
  while (std::ranges::any_of(_shared->Members, isBehind) && Time::now() < latest) {
    std::this_thread::sleep_for(std::chrono::microseconds(50));
  }
}
