#include "engine/render/Screen.h"

#include <fstream>

#define SDL_MAIN_HANDLED
#include <SDL2/SDL.h>

#include "engine/asset/StoredSettings.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Renderer.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/drawing/WindowManager.h"
#include "engine/render/drawing/WorldSize.h"
#include "engine/type/Error.h"
#include "engine/type/Reach.h"

static SDL_Window* window = nullptr;
static bool isVisible = false;
static glm::ivec2 size(1280, 720), wanted = size;
static bool isOrdered = false;  // by `Resize`, so the size is not the player's own
static Ref<RenderTexture> picture;
static bool hasCard = false;

Event<> Screen::Resized;
int Screen::FrameRate = 60;
bool Screen::DrawsOnDemand = false;
static bool isBehind = false;
static bool isUncovered = false;   // the window was covered, and has to be filled again
static bool isLeft = false;        // the window, for another program
static double takenAt = HUGE_VAL;  // when another program has taken the keyboard, by the device's clock
static bool isResized = false;     // in the last frame
ScreenOrientation Screen::Orientation = ScreenOrientation::Unknown;

int Screen::Width() { return size.x; }
int Screen::Height() { return size.y; }

float Screen::DotsPerInch() {
  float dots = 0;
  if (isVisible) SDL_GetDisplayDPI(std::max(0, SDL_GetWindowDisplayIndex(window)), &dots, nullptr, nullptr);
  return dots > 0 ? dots : 96;  // not every display tells it
}

// ---------------------------------------------------------------- the window

static ScreenOrientation FromSdl(int orientation) {
  switch (orientation) {
    case SDL_ORIENTATION_LANDSCAPE:
      return ScreenOrientation::LandscapeLeft;
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED:
      return ScreenOrientation::LandscapeRight;
    case SDL_ORIENTATION_PORTRAIT:
      return ScreenOrientation::Portrait;
    case SDL_ORIENTATION_PORTRAIT_FLIPPED:
      return ScreenOrientation::PortraitUpsideDown;
    default:
      return ScreenOrientation::Unknown;
  }
}

/// Hears what happens to the window, whoever reads the events.
static int Watch(void*, SDL_Event* event) {
  if (event->type == SDL_QUIT) Frame::Quit();
  if (event->type == SDL_APP_LOWMEMORY) Frame::LowMemory();
  if (event->type == SDL_DISPLAYEVENT && event->display.event == SDL_DISPLAYEVENT_ORIENTATION) {
    Screen::Orientation = FromSdl(event->display.data1);
  }
  if (const auto takes = TakesKeyboard(*event)) takenAt = *takes ? DeviceClock::Now() : HUGE_VAL;
  if (event->type != SDL_WINDOWEVENT || !isVisible) return 0;
  isUncovered |= event->window.event == SDL_WINDOWEVENT_EXPOSED;
  if (event->window.event == SDL_WINDOWEVENT_FOCUS_LOST) isLeft = true;
  if (event->window.event == SDL_WINDOWEVENT_FOCUS_GAINED) isLeft = false;
  if (event->window.event == SDL_WINDOWEVENT_SIZE_CHANGED) SDL_GL_GetDrawableSize(window, &wanted.x, &wanted.y);
  isResized |= event->window.event >= SDL_WINDOWEVENT_SIZE_CHANGED && event->window.event <= SDL_WINDOWEVENT_RESTORED;
  return 0;
}

/// Gives the window the size that it had last; at first about three quarters of the display, and more of a small one.
static void FitToDisplay() {
  SDL_Rect free;
  if (isOrdered || SDL_GetDisplayUsableBounds(0, &free) != 0) return;
  constexpr float kWidth = 1280, kShape = 16 / 9.f;
  const float widest = std::min(static_cast<float>(free.w), static_cast<float>(free.h) * kShape);
  const float width = widest * std::clamp(kWidth / widest, 0.75f, 0.9f);
  size = {static_cast<int>(width), static_cast<int>(width / kShape)};
  const glm::ivec2 own(StoredSettings::Get("WindowWidth", 0), StoredSettings::Get("WindowHeight", 0));
  if (own.x > 0 && own.x <= free.w && own.y > 0 && own.y <= free.h) size = own;
}
static void RememberSize() {
  const Uint32 state = SDL_GetWindowFlags(window);
  if (isOrdered || state & SDL_WINDOW_FULLSCREEN) return;
  StoredSettings::Set("WindowMaximized", state & SDL_WINDOW_MAXIMIZED ? 1 : 0);
  if (state & SDL_WINDOW_MAXIMIZED) return;
  glm::ivec2 own;
  SDL_GetWindowSize(window, &own.x, &own.y);
  StoredSettings::Set("WindowWidth", own.x);
  StoredSettings::Set("WindowHeight", own.y);
}

static bool IsOffScreen() {
  const char* const driver = SDL_GetCurrentVideoDriver();
  return !driver || driver == std::string_view("offscreen");
}

static void OpenWindow(bool visible) {
  if (!visible) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  } else if (!std::getenv("XDG_RUNTIME_DIR") && !std::getenv("WAYLAND_DISPLAY")) {
    // Wayland can't be there, and would complain about the first of these where only a display is missing.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,KMSDRM");
  }
  const bool hasDriver = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
  if (visible && IsOffScreen()) {
    throw Error("There is no display to open the game's window on. With --headless it plays without one.");
  }
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // only whole pictures come into the window
  Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  if (visible) {
    FitToDisplay();
    if (!isOrdered && StoredSettings::Get("WindowMaximized", 0)) flags |= SDL_WINDOW_MAXIMIZED;
  }
  if (hasDriver) {
    window = SDL_CreateWindow("Air combat", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y, flags);
  }
  if (!window || !SDL_GL_CreateContext(window)) {
    throw Error("Nothing can be drawn, since OpenGL ES 3 is missing: " + std::string(SDL_GetError()));
  }
  isVisible = visible;
}

static void OpenCard(bool wantsWindow) {
  SDL_SetMainReady();
  OpenWindow(wantsWindow);
  hasCard = true;
  std::atexit([] { hasCard = false; });  // what is destroyed later has nothing left to free
}

bool HasCard() { return hasCard; }
void RequireCard() {
  if (!hasCard) OpenCard(false);
}

bool DrawsInSoftware() {
  static const bool isSoftware = [] {
    RequireCard();
    const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return name.starts_with("llvmpipe") || name.starts_with("softpipe") || name.find("SwiftShader") != name.npos;
  }();
  return isSoftware;
}

bool HasAnisotropy() {
  static const bool has = !DrawsInSoftware() && SDL_GL_ExtensionSupported("GL_EXT_texture_filter_anisotropic");
  return has;
}

GLenum PixelOrder() {
  static const bool hasBgra = [] {
    RequireCard();
    return SDL_GL_ExtensionSupported("GL_EXT_texture_format_BGRA8888");
  }();
  return hasBgra ? GL_BGRA_EXT : GL_RGBA;
}

void Screen::Open(bool wantsWindow) {
  static bool isOpen = false;
  if (std::exchange(isOpen, true)) return;
  if (!hasCard) OpenCard(wantsWindow);
  if (isVisible) {
    SetSync(1);
    SDL_SetWindowMinimumSize(window, 320, 180);
    SDL_GL_GetDrawableSize(window, &wanted.x, &wanted.y);
    size = wanted;
    Orientation = FromSdl(SDL_GetDisplayOrientation(std::max(0, SDL_GetWindowDisplayIndex(window))));
  }
  SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
  SDL_AddEventWatch(Watch, nullptr);
  Frame::Join(Frame::Place::Input, ReadWindow);
  Frame::Join(Frame::Place::Draw, Draw);
}

void Screen::SetSync(int refreshes) {
  if (!isVisible) return;
  constexpr int kSlow = 45;  // refreshes a second
  SDL_DisplayMode mode;
  const bool isKnown = SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(window)), &mode) == 0;
  const bool isSlow = isKnown && mode.refresh_rate > 0 && mode.refresh_rate < kSlow;
  SDL_GL_SetSwapInterval(isSlow ? 1 : refreshes);
}

/// Whether the player is in another program or behind a locked display, or has only just woken his machine.
static bool IsAway() {
  constexpr double kLongestHang = 15;  // seconds
  // The desktop's own keys, like those for the volume, also take the keyboard while the player holds them.
  constexpr double kLongestKey = 3;
  static double last = 0;
  const double now = DeviceClock::Now();
  const bool hasSlept = now - std::exchange(last, now) > kLongestHang;
  return isLeft || hasSlept || now - takenAt > kLongestKey;
}

void Screen::ReadWindow() {
  if (std::exchange(isResized, false)) RememberSize();  // only now the window tells whether it fills the display
  SDL_PumpEvents();
  SDL_FlushEvents(SDL_QUIT, SDL_SYSWMEVENT);  // `Watch` has seen them
  static bool wasAway = false;
  const bool isAway = IsAway();
  if (std::exchange(wasAway, isAway) != isAway) Frame::Pause(isAway);
}

void Screen::Resize(int width, int height) {
  constexpr int kMost = 8192;
  if (width < 1 || height < 1) throw ArgumentError("The screen needs at least one pixel.");
  if (width > kMost || height > kMost) throw ArgumentError("No screen is as large as that.");
  if (FullScreen()) return;  // it stays as large as the display
  isOrdered = true;
  wanted = {width, height};
  if (isVisible) {
    int points, pixels;  // fine displays have several pixels in a point
    SDL_GetWindowSize(window, &points, nullptr);
    SDL_GL_GetDrawableSize(window, &pixels, nullptr);
    SDL_SetWindowSize(window, width * points / pixels, height * points / pixels);
  }
  if (!hasCard) ChangeSize();
}

void Screen::SetFullScreen(bool isFull) {
  if (!isVisible || !HasWindowManager(window)) return;
  SDL_SetWindowFullscreen(window, isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}
bool Screen::FullScreen() { return isVisible && SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN; }

void Screen::StayOn(bool stays) { stays ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

void Screen::ChangeSize() {
  if (size == wanted) return;
  size = wanted;
  Resized();
}

// ---------------------------------------------------------------- the picture

Ref<RenderTexture> Screen::Picture() {
  if (!picture || picture->Width() != size.x || picture->Height() != size.y) {
    picture = New<RenderTexture>(size.x, size.y);
  }
  return picture;
}

/// Whether nobody sees what would be drawn.
static bool IsHidden() { return isVisible && SDL_GetWindowFlags(window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED); }

void Screen::Draw() {
  isBehind = DrawsOnDemand || IsHidden();
  if (!isBehind) DrawCameras();
  ChangeSize();
}

void Screen::CatchUp() {
  if (std::exchange(isBehind, false)) DrawCameras();
}

/// All but those that another one covers, like the hangar's while a loading page stands before it. Covered ones draw a
/// picture now and then, the first one at once: so all that they show is on the card before the cover goes.
static std::vector<Ref<Camera>> CamerasToDraw() {
  auto all = Camera::All();
  auto shown = all.begin();
  for (auto camera = all.begin(); camera != all.end(); ++camera) {
    if (!(*camera)->Target && (*camera)->Clear <= ClearMode::Color) shown = camera;
  }
  constexpr int kEvery = 15;
  static int covered = 0;  // pictures
  if (shown == all.begin()) {
    covered = 0;
  } else if (covered++ % kEvery != 0) {
    all.erase(std::remove_if(all.begin(), shown, [](const auto& camera) { return !camera->Target; }), shown);
  }
  return all;
}

void Screen::DrawCameras() {
  Renderer::BeginPicture();
  const auto cameras = CamerasToDraw();
  const auto showsWorld = [](const auto& camera) { return !camera->Orthographic; };
  if (std::ranges::any_of(cameras, showsWorld)) Light::DrawShadows();
  Fingerprint looks;
  for (const auto& camera : cameras) looks.Add(camera->Look());
  // Where nothing has changed, the window goes on showing the last picture.
  static uint64_t shownLooks = 0, shownVersion = 0;
  const bool isSame = std::exchange(shownLooks, looks.Sum) == looks.Sum;
  if (isSame && Picture()->Version == shownVersion && !std::exchange(isUncovered, false)) return;

  const auto first = std::ranges::find_if(cameras, [](const auto& camera) { return !camera->Target; });
  if (first == cameras.end() || (*first)->Clear >= ClearMode::Depth) {
    Picture()->Bind(false);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  for (const auto& camera : cameras) camera->Draw();
  shownVersion = Picture()->Version;

  if (isVisible) {
    glm::ivec2 shown;
    SDL_GL_GetDrawableSize(window, &shown.x, &shown.y);
    picture->Bind(false);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, shown.x, shown.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    SDL_GL_SwapWindow(window);
    if (DrawsInSoftware()) WorldSize::Adapt(Clock::Spent(), 1.0 / std::clamp(FrameRate, 1, 60));
  }
}

Ref<Texture> Screen::ReadPixels() {
  CatchUp();
  // Not `Picture()`: after a change of size that is the next one, and empty.
  return (picture ? picture : Picture())->ReadPixels();
}

void Screen::Save(const std::string& file) {
  std::ofstream out(Changeable(file), std::ios::binary);
  out << ReadPixels()->EncodePng() << std::flush;
  if (!out) throw FileError("The picture \"" + file + "\" can't be written.");
}
