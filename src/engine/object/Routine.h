#pragma once
#include <coroutine>
#include <functional>
#include <memory>

#include "engine/type/Value.h"

class Component;

/// A per-frame task: a coroutine that a component runs, and that ends with it. It runs at once up to its first wait.
///   Routine Level0::Boot() {
///     co_await LoadAllBundles();  // another routine; its error arrives here
///     co_await Seconds(0.5f);
///   }
/// Take parameters by value; no capturing lambda may be a routine.
class Routine;
/// A running routine, to be stopped or awaited. Copies are the same task.
class TaskHandle;

// See the package "tasks": this header is being written.
