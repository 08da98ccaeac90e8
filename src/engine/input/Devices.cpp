// Touches and keys as the system tells them.
#include <SDL2/SDL.h>

#include "engine/input/Input.h"

static const std::map<SDL_Keycode, Key> kKeys = {
    {SDLK_ESCAPE, Key::Back},
    {SDLK_AC_BACK, Key::Back},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_TAB, Key::Tab},
    {SDLK_SPACE, Key::Space},
    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},
    {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},
    {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
    {SDLK_PAGEUP, Key::PageUp},
    {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_LSHIFT, Key::Shift},
    {SDLK_RSHIFT, Key::Shift},
    {SDLK_LCTRL, Key::Control},
    {SDLK_RCTRL, Key::Control},
    {SDLK_LALT, Key::Alt},
    {SDLK_RALT, Key::Alt},
};

/// What is written on a key.
static Key KeyOf(SDL_Keycode code) {
  const auto within = [&](SDL_Keycode first, SDL_Keycode last, Key key) {
    return code >= first && code <= last ? static_cast<Key>(static_cast<int>(key) + code - first) : Key::None;
  };
  for (const Key key :
       {within(SDLK_a, SDLK_z, Key::A), within(SDLK_0, SDLK_9, Key::Digit0), within(SDLK_F1, SDLK_F12, Key::F1)}) {
    if (key != Key::None) return key;
  }
  const auto known = kKeys.find(code);
  return known == kKeys.end() ? Key::None : known->second;
}

/// Letters count by their key's place, not by its label: so those that steer lie together on every keyboard.
static Key PlaceOf(const SDL_Keysym& key) {
  const bool isLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
  return isLetter ? static_cast<Key>(static_cast<int>(Key::A) + key.scancode - SDL_SCANCODE_A) : KeyOf(key.sym);
}

std::string Input::LetterAt(Key place) {
  const int letter = static_cast<int>(place) - static_cast<int>(Key::A);
  constexpr SDL_Keycode kLatin = 0x250;  // keyboards of other scripts have these letters, too
  const SDL_Keycode code = SDL_GetKeyFromScancode(static_cast<SDL_Scancode>(SDL_SCANCODE_A + letter));
  return SDL_GetKeyName(code > SDLK_SPACE && code < kLatin ? code : SDLK_a + letter);
}

static const std::map<int, PadButton> kButtons = {
    {SDL_CONTROLLER_BUTTON_A, PadButton::A},
    {SDL_CONTROLLER_BUTTON_B, PadButton::B},
    {SDL_CONTROLLER_BUTTON_X, PadButton::X},
    {SDL_CONTROLLER_BUTTON_Y, PadButton::Y},
    {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, PadButton::LeftShoulder},
    {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, PadButton::RightShoulder},
    {SDL_CONTROLLER_BUTTON_BACK, PadButton::Back},
    {SDL_CONTROLLER_BUTTON_START, PadButton::Start},
    {SDL_CONTROLLER_BUTTON_DPAD_UP, PadButton::Up},
    {SDL_CONTROLLER_BUTTON_DPAD_DOWN, PadButton::Down},
    {SDL_CONTROLLER_BUTTON_DPAD_LEFT, PadButton::Left},
    {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, PadButton::Right},
};

static void FeedAxis(const SDL_ControllerAxisEvent& event) {
  static glm::vec2 left, right;
  const float value = std::max(-1.f, static_cast<float>(event.value) / 32767);
  const auto feedTrigger = [&](PadButton button) {
    Input::FeedButton(button, value > (Input::ButtonHeld(button) ? 0.3f : 0.5f));  // so that it doesn't flicker
  };
  switch (event.axis) {
    case SDL_CONTROLLER_AXIS_LEFTX:
      return Input::FeedLeftStick(left = {value, left.y});
    case SDL_CONTROLLER_AXIS_LEFTY:
      return Input::FeedLeftStick(left = {left.x, -value});
    case SDL_CONTROLLER_AXIS_RIGHTX:
      return Input::FeedRightStick(right = {value, right.y});
    case SDL_CONTROLLER_AXIS_RIGHTY:
      return Input::FeedRightStick(right = {right.x, -value});
    case SDL_CONTROLLER_AXIS_TRIGGERLEFT:
      return feedTrigger(PadButton::LeftTrigger);
    case SDL_CONTROLLER_AXIS_TRIGGERRIGHT:
      return feedTrigger(PadButton::RightTrigger);
  }
}

/// The system counts points from the top left of the window, and a fine screen has several pixels a point.
static glm::vec2 Pixels(Uint32 window, glm::vec2 share) {
  int width = 0, height = 0;
  if (SDL_Window* of = SDL_GetWindowFromID(window)) SDL_GL_GetDrawableSize(of, &width, &height);
  return {share.x * static_cast<float>(width), (1 - share.y) * static_cast<float>(height)};
}
static glm::vec2 MousePixels(Uint32 window, int x, int y) {
  int width = 1, height = 1;
  if (SDL_Window* of = SDL_GetWindowFromID(window)) SDL_GetWindowSize(of, &width, &height);
  return Pixels(
      window, {static_cast<float>(x) / static_cast<float>(width), static_cast<float>(y) / static_cast<float>(height)});
}

static void FeedFinger(const SDL_TouchFingerEvent& event, TouchPhase phase) {
  if (event.touchId == SDL_MOUSE_TOUCHID) return;
  Input::FeedTouch(event.fingerId + 1, phase, Pixels(event.windowID, {event.x, event.y}));
}

/// Whether a press of the mouse's button may go unnoticed. If the button goes up over another window, nobody tells the
/// game: the system takes it for still down, and the next press for nothing new.
static bool hidesPress = false;

static void Feed(const SDL_Event& event) {
  switch (event.type) {
    case SDL_FINGERDOWN:
      return FeedFinger(event.tfinger, TouchPhase::Began);
    case SDL_FINGERMOTION:
      return FeedFinger(event.tfinger, TouchPhase::Moved);
    case SDL_FINGERUP:
      return FeedFinger(event.tfinger, TouchPhase::Ended);

    // A touch screen also sends mouse events. They are left out, as its fingers are read above.
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
      const SDL_MouseButtonEvent& button = event.button;
      if (button.which == SDL_TOUCH_MOUSEID || button.button != SDL_BUTTON_LEFT) return;
      const glm::vec2 place = MousePixels(button.windowID, button.x, button.y);
      const bool isDown = button.state == SDL_PRESSED;
      if (isDown || std::exchange(hidesPress, false)) Input::FeedTouch(0, TouchPhase::Began, place);
      if (!isDown) Input::FeedTouch(0, TouchPhase::Ended, place);
      return;
    }
    case SDL_MOUSEMOTION:
      if (event.motion.which == SDL_TOUCH_MOUSEID) return;
      return Input::FeedTouch(0, TouchPhase::Moved, MousePixels(event.motion.windowID, event.motion.x, event.motion.y));
    case SDL_MOUSEWHEEL: {
      int x, y;
      SDL_GetMouseState(&x, &y);
      return Input::FeedWheel(event.wheel.preciseY, MousePixels(event.wheel.windowID, x, y));
    }

    case SDL_KEYDOWN:
    case SDL_KEYUP:
      if (const Key key = PlaceOf(event.key.keysym); key != Key::None) {
        if (event.key.repeat && !Input::KeyHeld(key)) return;  // up since the window lost the keyboard
        Input::FeedKey(key, event.key.state == SDL_PRESSED, KeyOf(event.key.keysym.sym));
      }
      return;

    case SDL_CONTROLLERDEVICEADDED:
      SDL_GameControllerOpen(event.cdevice.which);
      return;
    case SDL_CONTROLLERDEVICEREMOVED:
      SDL_GameControllerClose(SDL_GameControllerFromInstanceID(event.cdevice.which));
      return Input::FeedUnplugged();
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      if (const auto button = kButtons.find(event.cbutton.button); button != kButtons.end()) {
        Input::FeedButton(button->second, event.cbutton.state == SDL_PRESSED);
      }
      return;
    case SDL_CONTROLLERAXISMOTION:
      return FeedAxis(event.caxis);

    case SDL_TEXTINPUT:
      Input::FeedComposition("");
      return Input::FeedText(event.text.text);
    case SDL_TEXTEDITING:
      return Input::FeedComposition(event.edit.text);
    case SDL_TEXTEDITING_EXT:
      Input::FeedComposition(event.editExt.text);
      return SDL_free(event.editExt.text);
  }
}

/// Otherwise a long composition would come in pieces of 31 bytes.
static const bool isWhole = SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
/// A click into a window that hasn't got the keyboard also presses the button below the mouse.
static const bool clicksThrough = SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
static bool isTyping = false;

/// The sensor's reading in g, along the axes of the display as it is turned now. The system tells the force that holds
/// the device up; the game wants the one that pulls it down.
static std::optional<glm::vec3> ReadSensor() {
  static SDL_Sensor* const sensor = [] {
    for (int i = 0; i < SDL_NumSensors(); i++) {
      if (SDL_SensorGetDeviceType(i) == SDL_SENSOR_ACCEL) return SDL_SensorOpen(i);
    }
    return static_cast<SDL_Sensor*>(nullptr);
  }();
  std::array<float, 3> up{};
  if (!sensor || SDL_SensorGetData(sensor, up.data(), 3) != 0) return {};
  const glm::vec3 pull = glm::vec3(up[0], up[1], up[2]) / -SDL_STANDARD_GRAVITY;
  switch (SDL_GetDisplayOrientation(0)) {
    case SDL_ORIENTATION_LANDSCAPE:
      return glm::vec3(-pull.y, pull.x, pull.z);
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED:
      return glm::vec3(pull.y, -pull.x, pull.z);
    case SDL_ORIENTATION_PORTRAIT_FLIPPED:
      return glm::vec3(-pull.x, -pull.y, pull.z);
    default:
      return pull;
  }
}

/// Finds a press that went unnoticed, see `hidesPress`, while it lasts. Of a press shorter than a frame only the end is
/// told, which then counts for both.
static void ReadHiddenPress(bool hasKeys) {
  int x, y;
  const bool isKnown = SDL_GetMouseState(&x, &y) & SDL_BUTTON_LMASK;
  const bool isDown = isKnown && SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
  hidesPress = isKnown && (hidesPress || (!hasKeys && !isDown));
  if (!hidesPress || !isDown || !SDL_GetMouseFocus()) return;
  hidesPress = false;
  Input::FeedTouch(0, TouchPhase::Began, MousePixels(SDL_GetWindowID(SDL_GetMouseFocus()), x, y));
}

void Input::ReadDevices() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  // Controllers may come at any time.
  static const bool hasControllers = SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER | SDL_INIT_SENSOR) == 0;
  if (const auto reading = hasControllers ? ReadSensor() : std::nullopt) FeedAcceleration(reading);
  // A new window takes text, so an input method would keep the game's keys for itself.
  if (!isTyping && SDL_IsTextInputActive()) SDL_StopTextInput();
  SDL_PumpEvents();
  SDL_ShowCursor(Mouse() ? SDL_ENABLE : SDL_DISABLE);
  static bool hadKeys = false;
  const bool hasKeys = SDL_GetKeyboardFocus();
  if (std::exchange(hadKeys, hasKeys) && !hasKeys) {
    FeedLoss();
    if (Mouse()) FeedTouch(0, TouchPhase::Cancelled, *Mouse());  // its button may go up elsewhere
  }
  // Events of the window itself are left to others.
  SDL_Event event;
  while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_KEYDOWN, SDL_MULTIGESTURE) == 1) Feed(event);
  ReadHiddenPress(hasKeys);
}

void Input::StartTyping(glm::vec2 caret, glm::vec2 size) {
  isTyping = true;
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  SDL_Window* window = SDL_GetKeyboardFocus();
  if (!window) return;
  int width, height, pixelWidth, pixelHeight;
  SDL_GetWindowSize(window, &width, &height);
  SDL_GL_GetDrawableSize(window, &pixelWidth, &pixelHeight);
  const float points = static_cast<float>(width) / static_cast<float>(pixelWidth);
  const SDL_Rect place{static_cast<int>(caret.x * points),
                       static_cast<int>((static_cast<float>(pixelHeight) - caret.y - size.y) * points),
                       static_cast<int>(size.x * points), static_cast<int>(size.y * points)};
  SDL_SetTextInputRect(&place);
  SDL_StartTextInput();
}
bool Input::Typing() { return isTyping; }
void Input::StopTyping() {
  isTyping = false;
  FeedComposition("");
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

static std::string copied;  // as long as there is no window
std::string Input::Clipboard() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return copied;
  char* text = SDL_GetClipboardText();
  std::string result = text ? text : "";
  SDL_free(text);
  return result;
}
void Input::SetClipboard(const std::string& text) {
  if (SDL_WasInit(SDL_INIT_VIDEO)) {
    SDL_SetClipboardText(text.c_str());
  } else {
    copied = text;
  }
}
