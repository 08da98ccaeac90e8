#pragma once

/// One frame after the other, always in the same order: see ARCHITECTURE.md, "One frame".
class Frame {
 public:
  /// Runs a whole frame that counts as `seconds` on every clock: for tests and headless runs.
  static void Step(double seconds = 1.0 / 60);
  /// The same, by the real clock.
  static void Next();

  /// Ends the program after this frame.
  static void Quit(int code = 0);
  static bool Quitting();
  /// Tells every component that the program ends, then destroys them all. Gives the exit code.
  static int Shutdown();

  /// Where other layers of the engine take part. Those of one place run in the order in which they joined.
  enum class Place { Input, Interface, Gestures, Contacts, Replies, Tweens, Animation, Layout, Draw };
  static void Join(Place place, void (*step)());

  /// Notices to every component.
  static void Pause(bool paused);
  static void LowMemory();

 private:
  static void Run();
};
