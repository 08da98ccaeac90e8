#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/input/Key.h"
#include "engine/input/PadButton.h"

enum class TouchPhase : uint8_t { Began, Moved, Stationary, Ended, Cancelled };
inline bool Ends(TouchPhase phase) { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }

/// A finger on the screen, or the mouse with its button down. In pixels, from the bottom left.
struct Touch {
  /// The same as long as the finger stays down; the first one has 0.
  int Id = 0;
  TouchPhase Phase = TouchPhase::Began;
  glm::vec2 Position{0};
  /// Where it came down.
  glm::vec2 Start{0};
  /// Since the last frame.
  glm::vec2 Movement{0};
  /// The mouse's wheel plays this finger: it pinches, but presses nothing.
  bool OfWheel = false;
  /// A key or a controller plays this finger: it presses, but selects nothing. See `PlayedFinger`.
  bool OfKeys = false;
};

/// What a text field gets: a key, also each time that it repeats itself; or text from the keyboard or an input method.
struct KeyStroke {
  ::Key Key = Key::None;
  std::string Text;
  bool Shift = false;
  bool Control = false;
  bool Alt = false;
};

/// What the player does with fingers, mouse, keys and controllers. It is read once a frame and then stays the same.
class Input {
 public:
  /// Oldest first. A tap shorter than a frame still shows `Began`, then `Ended`. The wheel plays two fingers that
  /// pinch.
  static const std::vector<Touch>& Touches();

  /// Where the mouse points, also while its button is up. None when the player has used fingers or keys since it last
  /// moved: the pointer is hidden then.
  static std::optional<glm::vec2> Mouse();
  /// Set by the interface: scrolls what lies there by so many notches. When it returns false, the wheel pinches.
  static inline bool (*ScrollAt)(glm::vec2 position, float notches) = nullptr;

  /// Whether the key went down in this frame.
  static bool KeyDown(Key key);
  /// From now on nobody else sees it go down: a key that leaves a text field must not close the page, too.
  static void Take(Key key);
  static bool KeyHeld(Key key);
  /// What is printed at a letter's place: "Y" at that of Z on a German keyboard.
  static std::string LetterAt(Key place);

  /// The same for the buttons of all controllers together.
  static bool ButtonDown(PadButton button);
  static void Take(PadButton button);
  static bool ButtonHeld(PadButton button);
  /// Whether the player has pressed a controller's button later than any key.
  static bool PlaysWithController();
  /// To the right and up, each -1 to 1.
  static glm::vec2 RightStick();

  /// How far keys and the left stick steer: to the right and up, each -1 to 1. Keys ease in, so that taps can aim.
  static glm::vec2 Steering();
  /// What pulls at the device, in g and along its own axes. Without a sensor the device counts as leaning back by 45
  /// degrees, and `Steering` tilts it.
  static glm::vec3 Acceleration();
  /// The same without `Steering`, for code that takes the present pose as the neutral one.
  static glm::vec3 RestingAcceleration();

  /// The key strokes of this frame, in the order in which they came.
  static const std::vector<KeyStroke>& Typed();
  /// Text that an input method has not settled yet: it is shown at the caret, and replaced by the next one.
  static const std::string& Composition();
  /// Opens the device's keyboard. The input method's window stays beside the caret, which is given in pixels.
  static void StartTyping(glm::vec2 caret, glm::vec2 size);
  static void StopTyping();
  /// Whether a text is being typed: keys do nothing else then.
  static bool Typing();
  /// Whether the keyboard or a controller was lost in this frame: what was held is up, though the player didn't let go.
  static bool Lost();
  /// What was copied last, in any program.
  static std::string Clipboard();
  static void SetClipboard(const std::string& text);

  // ---- input from the devices; tests and scripts may give some, too. It counts from the next frame on.
  /// Fingers are told apart by any number; the mouse is 0.
  static void FeedTouch(int64_t finger, TouchPhase phase, glm::vec2 position);
  /// Notches upwards spread the fingers.
  static void FeedWheel(float notches, glm::vec2 position);
  /// A key by its place. Down again without an up between: it repeats itself. `label` is what is written on it, where
  /// that is another one.
  static void FeedKey(Key key, bool down, Key label = Key::None);
  static void FeedText(std::string text);
  static void FeedComposition(std::string text);
  static void FeedButton(PadButton button, bool down);
  /// To the right and up, each -1 to 1.
  static void FeedLeftStick(glm::vec2 position);
  static void FeedRightStick(glm::vec2 position);
  /// None when there is no sensor.
  static void FeedAcceleration(std::optional<glm::vec3> reading);
  /// The window has lost the keyboard. Controllers still tell what is let go.
  static void FeedLoss();
  /// A controller was pulled, or has fallen asleep, and has let go of what it held.
  static void FeedUnplugged();

  /// Called once a frame.
  static void Read();

 private:
  static void ReadDevices();
  static void ReadTouches();
  static void ReadKeys();
  static void ReadSteering();
  static void Pinch();
};
