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

static void Feed(const SDL_Event& event) {
  switch (event.type) {
    case SDL_FINGERDOWN:
      return FeedFinger(event.tfinger, TouchPhase::Began);
    case SDL_FINGERMOTION:
      return FeedFinger(event.tfinger, TouchPhase::Moved);
    case SDL_FINGERUP:
      return FeedFinger(event.tfinger, TouchPhase::Ended);

    // A touch screen also plays a mouse: its fingers have been told above.
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
      const SDL_MouseButtonEvent& button = event.button;
      if (button.which == SDL_TOUCH_MOUSEID || button.button != SDL_BUTTON_LEFT) return;
      const TouchPhase phase = button.state == SDL_PRESSED ? TouchPhase::Began : TouchPhase::Ended;
      return Input::FeedTouch(0, phase, MousePixels(button.windowID, button.x, button.y));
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
      if (const Key key = KeyOf(event.key.keysym.sym); key != Key::None) {
        Input::FeedKey(key, event.key.state == SDL_PRESSED);
      }
      return;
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

/// Or a long composition would come in pieces of 31 bytes.
static const bool isWhole = SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
static bool isTyping = false;

void Input::ReadDevices() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  // A new window takes text, so an input method would keep the game's keys for itself.
  if (!isTyping && SDL_IsTextInputActive()) SDL_StopTextInput();
  SDL_PumpEvents();
  // What happens to the window is not for us.
  SDL_Event event;
  while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_KEYDOWN, SDL_MULTIGESTURE) == 1) Feed(event);
}

void Input::StartTyping(glm::vec2 caret, glm::vec2 size) {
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
  isTyping = true;
}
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
