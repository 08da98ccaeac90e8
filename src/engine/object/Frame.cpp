#include "engine/object/Frame.h"

#include "engine/object/Clock.h"
#include "engine/object/Destruction.h"
#include "engine/object/Hooks.h"
#include "engine/object/Scene.h"
#include "engine/object/Tasks.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"

static std::array<std::vector<void (*)()>, static_cast<size_t>(Frame::Place::Draw) + 1> joined;
static std::optional<int> exitCode;
static bool isRunning = false;

void Frame::Join(Place place, void (*step)()) { joined[static_cast<size_t>(place)].push_back(step); }

static void Run(Frame::Place place) {
  for (const auto step : joined[static_cast<size_t>(place)]) {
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
  if (isRunning) throw Error("A frame can't run inside another one.");
  isRunning = true;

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
  Destruction::Run();
  Scenes::Change();
  Destruction::FreeMemory();

  isRunning = false;
}

// ---------------------------------------------------------------- the end

void Frame::Quit(int code) {
  if (!exitCode) exitCode = code;
}
bool Frame::Quitting() { return exitCode.has_value(); }

int Frame::Shutdown() {
  if (isRunning) throw Error("The program can't end inside a frame: ask for it with Quit.");
  Hooks::Tell("OnQuit", &Component::OnQuit);
  Scenes::UnloadAll();
  Destruction::Run();
  Destruction::BreakRings();
  return std::exchange(exitCode, {}).value_or(0);
}

void Frame::Pause(bool paused) { Hooks::Tell("OnPause", &Component::OnPause, paused); }
void Frame::LowMemory() { Hooks::Tell("OnLowMemory", &Component::OnLowMemory); }
