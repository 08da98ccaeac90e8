#include "engine/object/Frame.h"

#include "engine/asset/SecretStore.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Threads.h"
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

/// Scripts can call these operations, too, and scripts run inside a frame.
static void RequireNoFrame() {
  if (isRunning) throw Error("A frame is running: another one, or the end of the program, has to wait for its end.");
}

void Frame::Step(double seconds) {
  RequireNoFrame();
  Clock::BeginFrame(seconds);
  Run();
}
void Frame::Next() {
  RequireNoFrame();
  Clock::BeginFrame();
  Run();
}

void Frame::Run() {
  isRunning = true;

  ::Run(Place::Input);
  ::Run(Place::Interface);
  ::Run(Place::Gestures);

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

  Tasks::RunLaterCalls();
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

static void SaveSettings() {
  StoredSettings::Save();
  SecretStore::Save();
}

int Frame::Shutdown() {
  RequireNoFrame();
  Hooks::Tell("OnQuit", &Component::OnQuit);
  Task::StopUnowned();
  Scenes::UnloadAll();
  Destruction::Run();
  Destruction::BreakRings();
  SaveSettings();
  JoinWorkers();
  return std::exchange(exitCode, {}).value_or(0);
}

void Frame::Pause(bool paused) {
  Hooks::Tell("OnPause", &Component::OnPause, paused);
  if (paused) SaveSettings();  // a phone may never wake the program again
}
void Frame::LowMemory() { Hooks::Tell("OnLowMemory", &Component::OnLowMemory); }
