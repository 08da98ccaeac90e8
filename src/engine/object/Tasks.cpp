#include "engine/object/Tasks.h"

#include "engine/object/Clock.h"

namespace {

struct Waiting {
  TaskHandle task;
  Until* until = nullptr;  // a part of the task's routine, valid as long as the task
  Pause::Kind pause = Pause::Kind::NextFrame;
  int since = 0;   // the frame in which it began
  double due = 0;  // on its clock
};
using Line = std::vector<Waiting>;

/// Tasks that wait for a time, the earliest on top.
class Alarms {
 public:
  void Add(Waiting waiting) {
    if (_line.size() >= _full) RemoveEnded();
    _line.push_back(std::move(waiting));
    std::ranges::push_heap(_line, std::greater(), &Waiting::due);
  }
  void TakeDue(double now, Line& due) {
    while (!_line.empty() && _line.front().due <= now + Tasks::kRounding) {
      std::ranges::pop_heap(_line, std::greater(), &Waiting::due);
      due.push_back(std::move(_line.back()));
      _line.pop_back();
    }
  }

 private:
  /// A stopped task stays until its time has come, which may be never.
  void RemoveEnded() {
    std::erase_if(_line, [](const Waiting& waiting) { return waiting.task->Done; });
    std::ranges::make_heap(_line, std::greater(), &Waiting::due);
    _full = std::max<size_t>(64, 2 * _line.size());
  }

  Line _line;
  size_t _full = 64;
};

struct Lines {
  Line fixedStep, endOfFrame;
  Line begun;  // pauses of frames and seconds that began after the last turn
  Line asked;  // at every turn
  Alarms gameTime, realTime;
  Line due;  // empty between turns
};

Lines& All() {
  static auto* lines = new Lines;  // never destroyed: what tasks hold must not end after `main`
  return *lines;
}

/// In the order in which the tasks were started.
void Run(Line& line) {
  const auto number = [](const Waiting& waiting) { return waiting.task.Id(); };
  if (!std::ranges::is_sorted(line, {}, number)) std::ranges::sort(line, {}, number);
  for (Waiting& waiting : line) {
    if (waiting.task->Done) continue;
    if (!waiting.until || waiting.until->await_ready()) {
      waiting.task->GoOn();
    } else {
      All().asked.push_back(std::move(waiting));
    }
  }
  line.clear();
}

}  // namespace

void Tasks::Wait(TaskHandle task, Pause pause) {
  Waiting waiting{std::move(task), nullptr, pause.Until, Clock::FrameCount(), 0};
  if (std::isnan(pause.Seconds))
    pause.Seconds = 0;  // NaN has no place in an order: others would wait behind it for ever
  switch (pause.Until) {
    case Pause::Kind::EndOfFrame:
      return All().endOfFrame.push_back(std::move(waiting));
    case Pause::Kind::FixedStep:
      return All().fixedStep.push_back(std::move(waiting));
    case Pause::Kind::GameTime:
      waiting.due = Clock::Game() + pause.Seconds;
      break;
    case Pause::Kind::RealTime:
      waiting.due = Clock::Real() + pause.Seconds;
      break;
    case Pause::Kind::NextFrame:
      break;
  }
  All().begun.push_back(std::move(waiting));
}

void Tasks::Wait(TaskHandle task, Until& until) { All().asked.push_back({std::move(task), &until}); }
void Tasks::GoOnLater(TaskHandle task) { All().asked.push_back({std::move(task)}); }

void Tasks::AfterFixedStep() {
  Line due = std::exchange(All().fixedStep, {});
  Run(due);
}
void Tasks::EndOfFrame() {
  Line due = std::exchange(All().endOfFrame, {});
  Run(due);
}

void Tasks::AfterUpdate() {
  Lines& all = All();
  all.due.swap(all.asked);
  // A wait that began in this frame lasts until the next one at least.
  const auto young = std::ranges::find(all.begun, Clock::FrameCount(), &Waiting::since);
  for (auto at = all.begun.begin(); at != young; ++at) {
    if (at->pause == Pause::Kind::NextFrame) {
      all.due.push_back(std::move(*at));
    } else {
      (at->pause == Pause::Kind::GameTime ? all.gameTime : all.realTime).Add(std::move(*at));
    }
  }
  all.begun.erase(all.begun.begin(), young);
  all.gameTime.TakeDue(Clock::Game(), all.due);
  all.realTime.TakeDue(Clock::Real(), all.due);
  Run(all.due);
}
