#pragma once
#include <functional>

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
  static int ExitCode();
  /// Tells every component that the program ends, then destroys them all.
  static void Shutdown();

  /// Later layers of the engine take part here: input, drawing, layout, sound. Each place is one of the frame's steps.
  enum class Place { Input, Contacts, Replies, Tweens, Animation, Layout, Draw };
  static void Join(Place place, std::function<void()> step);

  /// Notices to every component.
  static void Pause(bool paused);
  static void LowMemory();

 private:
  static void Run();
};
