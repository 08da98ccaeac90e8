#pragma once
#include <string>

#include "engine/render/RenderTexture.h"
#include "engine/type/Func.h"

/// How the device is held: `LandscapeLeft` has its upper edge on the left.
enum class ScreenOrientation : uint8_t { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };

/// What the player sees: a window, or a picture without one.
class Screen {
 public:
  /// Opens the window, or draws off screen where none is wanted. Only the first call does anything. Throws Error when
  /// there is no display.
  static void Open(bool wantsWindow);

  /// In pixels; the same all through a frame.
  static int Width();
  static int Height();
  static float DotsPerInch();
  /// Unknown when the system doesn't tell it.
  static ScreenOrientation Orientation;
  /// Counts from the end of this frame's drawing on; before the screen opens, at once. Players resize the window, too.
  static void Resize(int width, int height);
  /// The window fills the display, or goes back to its size; where there is no window manager it stays as it is.
  static void SetFullScreen(bool isFull);
  static bool FullScreen();
  /// The size has changed.
  static Event<> Resized;
  /// The display stays on without keys and mouse. Else it dims and locks as the system is set.
  static void StayOn(bool stays);

  /// Draws only when the picture, or that of a camera, is read.
  static bool DrawsOnDemand;
  /// Draws what was put off. Call it before reading pictures.
  static void CatchUp();

  /// At most so many frames a second; 60 or less.
  static int FrameRate;
  /// Shows a frame at every, or every second, refresh of the display. Of a slow display, none is left out.
  static void SetSync(int refreshes);

  /// The picture as it is now: after the frame's drawing step, that of this frame.
  static Ref<Texture> ReadPixels();
  /// Writes it as PNG.
  static void Save(const std::string& file);

  /// For the drawing code: where cameras without a target draw.
  static Ref<RenderTexture> Picture();

 private:
  static void ReadWindow();
  static void Draw();
  static void DrawCameras();
  static void ChangeSize();
};
