#include "engine/object/Frame.h"

#include "engine/object/Clock.h"
#include "engine/object/Hooks.h"
#include "engine/object/Scene.h"
#include "engine/object/Tasks.h"
#include "engine/type/Log.h"

static std::map<Frame::Place, std::vector<std::function<void()>>> joined;
static std::optional<int> exitCode;

void Frame::Join(Place place, std::function<void()> step) { joined[place].push_back(std::move(step)); }

static void Run(Frame::Place place) {
  for (const auto& step : joined[place]) {
    try {
      step();
    } catch (...) {
      Log::CurrentException("The frame");
    }
  }
}

void Frame::Step(double seconds) {
  Clock::BeginFrame(seconds);
  Run();
}
void Frame::Next() {
  Clock::BeginFrame();
  Run();
}

void Frame::Run() {
  ::Run(Place::Input);

  for (int due = Clock::DueFixedSteps(); due > 0; due--) {
    Clock::BeginFixedStep();
    Hooks::RunFixedUpdate();
    ::Run(Place::Contacts);
    Tasks::AfterFixedStep();
  }
  Clock::EndFixedSteps();

  Log::DeliverFromWorkers();
  ::Run(Place::Replies);

  Hooks::RunStart();
  Hooks::RunUpdate();

  Tasks::RunNamedCalls();
  ::Run(Place::Tweens);
  Tasks::AfterUpdate();

  ::Run(Place::Animation);
  Hooks::RunLateUpdate();

  Hooks::RunStart();
  ::Run(Place::Layout);
  ::Run(Place::Draw);

  Tasks::EndOfFrame();
  Hooks::DestroyWhatIsDue();
  Scenes::Change();
  Hooks::FreeDestroyed();
}

// ---------------------------------------------------------------- the end

void Frame::Quit(int code) {
  if (!exitCode) exitCode = code;
}
bool Frame::Quitting() { return exitCode.has_value(); }
int Frame::ExitCode() { return exitCode.value_or(0); }

void Frame::Shutdown() {
  Tell("OnQuit", &Component::OnQuit);
  for (const auto& scene : Scenes::All()) {
    const auto roots = scene->Roots();
    for (const auto& root : roots) DestroyNow(root);
  }
  Hooks::BreakRings();
  Hooks::FreeDestroyed();
}

void Frame::Pause(bool paused) { Tell("OnPause", &Component::OnPause, paused); }
void Frame::LowMemory() { Tell("OnLowMemory", &Component::OnLowMemory); }
