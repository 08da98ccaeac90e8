#pragma once
#include <array>
#include <glm/mat4x4.hpp>
#include <optional>
#include <vector>

#include "engine/object/Component.h"
#include "engine/render/DrawList.h"
#include "engine/render/RenderTexture.h"
#include "engine/type/Func.h"

class WorldView;

enum class ClearMode : uint8_t { Sky, Color, Depth, Nothing };

/// Draws what stands before it, along its z axis, once a frame. Cameras with lower depth come first.
class Camera : public Component {
 public:
  /// The enabled cameras of all scenes, by rising depth.
  static std::vector<Ref<Camera>> All();
  /// The first enabled camera whose object is tagged "Main".
  static Ref<Camera> Main();

  bool Orthographic = false;
  float FieldOfView = 60;  // from the lower edge to the upper one, in degrees
  float Size = 5;          // of an orthographic view: half its height
  float Near = 0.3f, Far = 1000;
  float Depth = 0;
  int Layers = -1;  // a bit for each layer that it draws
  ClearMode Clear = ClearMode::Sky;
  Color Background;
  Ref<RenderTexture> Target;                 // none is the screen
  std::array<float, 32> CullDistances = {};  // for each layer; 0 is the far plane
  /// Drawn last, in this order: the interface.
  std::vector<Weak<DrawList>> Lists;
  /// Raised before each picture, to draw what it shows as a picture of its own, like that of a mirror.
  Event<> BeforeDraw;
  /// Raised after each picture. `DrawLine` and `DrawQuad` work there.
  Event<> AfterDraw;

  /// Draws now; disabled cameras too.
  void Render();
  /// False when all of the sea lay behind something else in the last frame's picture.
  bool MayShowSea() const;
  /// For a mirrored view: there the fronts of triangles run the other way.
  bool Mirrored = false;

  // Pixels from the bottom left, or 0..1 across the picture; z is the distance ahead. Behind the camera x and y come
  // out mirrored.
  glm::vec3 WorldToScreen(glm::vec3 world) const;
  glm::vec3 WorldToViewport(glm::vec3 world) const;
  glm::vec3 ScreenToWorld(glm::vec3 screen) const;
  glm::vec3 ViewportToWorld(glm::vec3 viewport) const;
  /// The size of the camera's picture, in pixels.
  glm::vec2 PixelSize() const;

  /// Both hold until they are reset.
  void SetView(const glm::mat4& worldToCamera) { _view = worldToCamera; }
  void SetProjection(const glm::mat4& projection) { _projection = projection; }
  void ResetView() { _view.reset(); }
  void ResetProjection() { _projection.reset(); }
  glm::mat4 View() const;
  glm::mat4 Projection() const;

  void OnEnable() override;
  void OnDisable() override;

  // ---- for the drawing code
  /// Finds all that the camera is going to show. The result is the same as long as the picture would be.
  uint64_t Look();
  /// Draws what it has found.
  void Draw();

 private:
  /// Adds what the interface shows.
  void AddLists(Fingerprint& print);
  void DrawWorld(RenderTexture& target);

  std::optional<glm::mat4> _view, _projection;
  std::shared_ptr<WorldView> _world;  // what it has found
  uint64_t _shown = 0;                // fingerprint of all that shows of the world
  uint64_t _look = 0;                 // and with the interface
  int _stillFrames = 0;               // how long the world has been the same
  Ref<RenderTexture> _still;          // its picture, once it rests
};

// While `AfterDraw` is raised: in pixels of the picture, from the bottom left.
void DrawLine(glm::vec2 from, glm::vec2 to, Color color);
void DrawQuad(const Rect& area, Color color);
/// Between two places in the world, if both lie before the camera.
void DrawWorldLine(const Camera& camera, glm::vec3 from, glm::vec3 to, Color color);
