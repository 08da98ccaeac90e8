#pragma once
#include "engine/type/Object.h"

/// The end of objects, in three steps: they are asked to go, they are destroyed, their memory is freed.
class Destruction {
 public:
  /// Step 10 of the frame: what `Destroy` was asked for.
  static void Run();
  /// Frees what has been destroyed. Before this step a hook of a destroyed object may still be running.
  static void FreeMemory();
  /// Destroyed objects may hold each other in a ring. Empties the references of all that are still held.
  static void BreakRings();

  /// Takes in an object that has just been destroyed, to free it later.
  static void Bury(Ref<Object> object);
};
