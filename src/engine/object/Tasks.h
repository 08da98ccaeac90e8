#pragma once
#include "engine/object/Routine.h"

/// Runs tasks and later calls in the frame's steps (see ARCHITECTURE.md), each kind in the order in which it was made.
namespace Tasks {
/// Step 3: those that wait for a fixed step.
void AfterFixedStep();
/// Step 6: later calls.
void RunLaterCalls();
/// Step 6: tasks whose wait is over.
void AfterUpdate();
/// Step 10.
void EndOfFrame();

// ---- what a task waits for
void Wait(TaskHandle task, Pause pause);
void Wait(TaskHandle task, Until& until);
/// At the tasks' next turn.
void GoOnLater(TaskHandle task);

/// Frame times add up to a little less than they should: a wait must not last a frame longer because of rounding.
constexpr double kRounding = 1e-6;  // seconds
}  // namespace Tasks
