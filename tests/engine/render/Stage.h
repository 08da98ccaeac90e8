/*
 * Sets up a small screen for render tests and reads back what was drawn on it. A test builds a
 * Stage, adds cameras and quads under its root, steps a frame and compares the colour from At with
 * the one it expects.
 */
#pragma once
#include <ostream>

#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"

inline constexpr int kWidth = 160, kHeight = 90;

/// Equal to a colour that differs by rounding only.
struct Pixel {
  Pixel(Color color) : Color(color) {}
  Pixel(int red, int green, int blue) : Color(red, green, blue) {}
  friend bool operator==(const Pixel& a, const Pixel& b) {
    // Each channel may be off by two: 126 to 130 pass for 128. Alpha isn't compared.
    const auto near = [](int x, int y) { return std::abs(x - y) < 3; };
    return near(a.Color.r, b.Color.r) && near(a.Color.g, b.Color.g) && near(a.Color.b, b.Color.b);
  }
  friend std::ostream& operator<<(std::ostream& out, const Pixel& pixel) {
    return out << +pixel.Color.r << " " << +pixel.Color.g << " " << +pixel.Color.b;
  }
  ColorBytes Color;
};

/// A small scene with an orthographic camera: one unit is one pixel, and the world's origin lies in the middle.
struct Stage {
  Stage() {
    Screen::Resize(kWidth, kHeight);
    Screen::Open(false);
    // A new size takes effect only with a frame, and At counts on kWidth and kHeight.
    Frame::Step();
  }
  ~Stage() {
    DestroyNow(root);
    Frame::Step();
  }

  Camera& AddCamera(Color background, float depth = 0) {
    auto& camera = SceneObject::Create("camera", root)->Add<Camera>();
    camera.Owner().SetPosition({0, 0, -10});
    camera.Orthographic = true;
    // Size is half the height in units: 45 up and 45 down fill the 90 pixels.
    camera.Size = kHeight / 2.0f;
    camera.Clear = ClearMode::Color;
    camera.Background = background;
    camera.Depth = depth;
    return camera;
  }
  Renderer& AddQuad(glm::vec3 position, Color color, const char* shader = "UI/CustomGray") {
    auto& renderer = SceneObject::Create("quad", root)->Add<Renderer>();
    renderer.Owner().SetPosition(position);
    renderer.Mesh = Mesh::Quad(20, 20);
    renderer.Material = New<Material>(shader);
    renderer.Material->Set("_Color", color);
    return renderer;
  }

  /// The colour at a place of the world.
  static Pixel At(float x, float y) { return At(*Screen::ReadPixels(), x + kWidth / 2.0f, y + kHeight / 2.0f); }
  // Rows count from the bottom, so (80, 45) is pixel 45 x 160 + 80 = 7280 of the screen. The place
  // must lie inside the texture.
  static Pixel At(const Texture& texture, float x, float y) {
    return ::Color(texture.Pixels[static_cast<size_t>(y) * texture.Width() + static_cast<size_t>(x)]);
  }

  Ref<SceneObject> root = SceneObject::Create("stage");
};

inline const Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1}, kGrey{0.5f, 0.5f, 0.5f, 1},
    kBlack{0, 0, 0, 1};
