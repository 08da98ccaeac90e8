#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/input/Key.h"

enum class TouchPhase : uint8_t { Began, Moved, Stationary, Ended, Cancelled };

/// A finger on the screen, or the mouse with its button down. In pixels, from the bottom left.
struct Touch {
  /// The same as long as the finger stays down; the first one has 0.
  int Id = 0;
  TouchPhase Phase = TouchPhase::Began;
  glm::vec2 Position{0};
  /// Since the last frame.
  glm::vec2 Movement{0};
  /// The wheel plays it: it pinches, but presses nothing.
  bool OfWheel = false;
};

/// What a text field gets: a key, also each time that it repeats itself; or text from the keyboard or an input method.
struct KeyStroke {
  ::Key Key = Key::None;
  std::string Text;
  bool Shift = false;
  bool Control = false;
  bool Alt = false;
};

/// What the player does with fingers, mouse and keys. It is read once a frame and then stays the same.
class Input {
 public:
  /// Oldest first. A tap shorter than a frame still shows `Began`, then `Ended`. The wheel plays two fingers that
  /// pinch.
  static const std::vector<Touch>& Touches();

  /// Where the mouse points, also while its button is up; none when the player uses fingers.
  static std::optional<glm::vec2> Mouse();
  /// Scrolls what lies there by so many notches; false lets the wheel pinch. The interface answers.
  static inline bool (*ScrollAt)(glm::vec2 position, float notches) = nullptr;

  /// It went down in this frame.
  static bool KeyDown(Key key);
  /// From now on nobody else sees it go down: a key that leaves a text field must not close the page, too.
  static void Take(Key key);
  static bool KeyHeld(Key key);

  /// In the order in which they came.
  static const std::vector<KeyStroke>& Typed();
  /// What an input method has not settled yet: shown at the caret, replaced by the next one.
  static const std::string& Composition();
  /// Opens the device's keyboard. The input method's window stays beside the caret, which is given in pixels.
  static void StartTyping(glm::vec2 caret, glm::vec2 size);
  static void StopTyping();
  /// What was copied last, in any program.
  static std::string Clipboard();
  static void SetClipboard(const std::string& text);

  // ---- as the devices do it; tests and scripts may, too. Each counts from the next frame on.
  /// Fingers are told apart by any number; the mouse is 0.
  static void FeedTouch(int64_t finger, TouchPhase phase, glm::vec2 position);
  /// Notches upwards spread the fingers.
  static void FeedWheel(float notches, glm::vec2 position);
  /// Down again without an up between: it repeats itself.
  static void FeedKey(Key key, bool down);
  static void FeedText(std::string text);
  static void FeedComposition(std::string text);

  /// The frame's turn.
  static void Read();

 private:
  static void ReadDevices();
  static void ReadTouches();
  static void ReadKeys();
  static void Pinch();
};
