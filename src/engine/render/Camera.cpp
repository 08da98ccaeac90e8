/*
 * Keeps the list of enabled cameras and converts places between the world, the viewport and
 * pixels. The conversions all go through View() and Projection(), so a matrix set by hand replaces
 * the computed one there too.
 */
#include "engine/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Screen.h"

// Raw pointers: a camera must pass through OnDisable before it is destroyed.
static auto& enabled = *new std::vector<Camera*>;

void Camera::OnEnable() { enabled.push_back(this); }
void Camera::OnDisable() { std::erase(enabled, this); }

std::vector<Ref<Camera>> Camera::All() {
  std::vector<Ref<Camera>> all(enabled.begin(), enabled.end());
  // Stable, so cameras of equal depth stay in the order in which they were enabled.
  std::ranges::stable_sort(all, {}, [](const auto& camera) { return camera->Depth; });
  return all;
}

Ref<Camera> Camera::Main() {
  const auto all = All();
  const auto main = std::ranges::find(all, "Main", [](const auto& camera) { return camera->Owner().Tag; });
  return main == all.end() ? nullptr : *main;
}

// ---------------------------------------------------------------- from the world to the picture

glm::vec2 Camera::PixelSize() const {
  return Target ? glm::vec2(Target->Width(), Target->Height()) : glm::vec2(Screen::Width(), Screen::Height());
}

glm::mat4 Camera::View() const {
  if (_view) return *_view;
  // The inverse of the owner's place: first back by its position, then against its rotation. Its
  // scale has no part in it.
  const glm::mat4 turn = glm::mat4_cast(glm::conjugate(Owner().Rotation()));
  return glm::translate(turn, -Owner().Position());
}

glm::mat4 Camera::Projection() const {
  if (_projection) return *_projection;
  const glm::vec2 pixels = PixelSize();
  const float aspect = pixels.x / pixels.y;
  // With Size 5 and a picture of 1600 by 800 pixels the view is 20 wide and 10 high.
  if (Orthographic) return glm::orthoLH_NO(-Size * aspect, Size * aspect, -Size, Size, Near, Far);
  return glm::perspectiveLH_NO(glm::radians(FieldOfView), aspect, Near, Far);
}

glm::vec3 Camera::WorldToViewport(glm::vec3 world) const {
  const glm::vec4 seen = View() * glm::vec4(world, 1);
  const glm::vec4 drawn = Projection() * seen;
  return {glm::vec2(drawn) / drawn.w * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(glm::vec3 viewport) const {
  // The point at this distance for which the projection gives these x and y: two equations for two unknowns.
  const glm::mat4 rows = glm::transpose(Projection());
  // Projected x divided by w must equal viewport.x * 2 - 1; multiplied out, this row times the
  // point is 0. It holds for perspective and orthographic views alike.
  const glm::vec4 x = rows[0] - (viewport.x * 2 - 1) * rows[3];
  const glm::vec4 y = rows[1] - (viewport.y * 2 - 1) * rows[3];
  const glm::vec2 rest(x.z * viewport.z + x.w, y.z * viewport.z + y.w);
  const glm::vec2 seen = -glm::inverse(glm::mat2(x.x, y.x, x.y, y.y)) * rest;
  return glm::inverse(View()) * glm::vec4(seen, viewport.z, 1);
}

glm::vec3 Camera::WorldToScreen(glm::vec3 world) const { return WorldToViewport(world) * glm::vec3(PixelSize(), 1); }
glm::vec3 Camera::ScreenToWorld(glm::vec3 screen) const { return ViewportToWorld(screen / glm::vec3(PixelSize(), 1)); }
