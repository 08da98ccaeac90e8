#include "battle/presentation/environment/WaterReflection.h"

#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/environment/WaterControl.h"
#include "engine/render/Camera.h"

void WaterReflection::Validate() {
  if (!WaterControl) WaterControl = Get<::WaterControl>();
}

void WaterReflection::Start() {
  Validate();
  _mat = WaterControl ? WaterControl->Mat : nullptr;
  if (!_mat) return;
  constexpr int kSide = 256, kDepthBits = 16;
  const auto object = SceneObject::Create("ReflCamera", &Owner());
  _reflectionCamera = &object->Add<Camera>();
  _reflectionCamera->SetEnabled(false);
  _reflectionCamera->Target = New<RenderTexture>(kSide, kSide, kDepthBits, PixelFormat::RGB565);
  _reflectionCamera->Clear = ClearMode::Color;
  _reflectionCamera->Background = ClearColor;
  _reflectionCamera->Layers = ReflectLayers;
  _reflectionCamera->Mirrored = true;
}

void WaterReflection::OnDisable() {
  Watch(nullptr);
  if (_mat) _mat->Set("_ReflectionTex", nullptr);
  if (_reflectionCamera) Destroy(Ref<SceneObject>(&_reflectionCamera->Owner()));
  _reflectionCamera = nullptr;
}

void WaterReflection::LateUpdate() {
  if (_reflectionCamera) Watch(CameraManager::Viewer());
}
void WaterReflection::Watch(const Ref<Camera>& camera) {
  if (camera == currentCamera) return;
  if (currentCamera) currentCamera->BeforeDraw -= {this, &WaterReflection::Draw};
  currentCamera = camera;
  if (currentCamera) currentCamera->BeforeDraw += {this, &WaterReflection::Draw};
}

/// Mirrors the world at `plane`: its normal, and how far below 0 the plane lies along that.
static glm::mat4 Mirror(glm::vec4 plane) {
  const glm::vec3 normal(plane);
  const glm::mat4 turned = glm::mat4(glm::mat3(1) - 2.0f * glm::outerProduct(normal, normal));
  return glm::translate(glm::mat4(1), -2 * plane.w * normal) * turned;
}

/// The same projection, without what lies below `plane`, which is given as the camera sees it. None when nothing is
/// left.
static std::optional<glm::mat4> CutOff(const glm::mat4& projection, glm::vec4 plane) {
  const glm::vec4 farthest = glm::inverse(projection) * glm::vec4(glm::sign(plane.x), glm::sign(plane.y), 1, 1);
  const float above = glm::dot(plane, farthest);
  if (above <= 0) return std::nullopt;
  return glm::row(projection, 2, plane * (2 / above) - glm::row(projection, 3));
}

void WaterReflection::Draw() {
  if (!currentCamera->MayShowSea()) return;  // there is none to be seen, as before a cliff
  const glm::vec3 normal = Owner().Up(), place = Owner().Position();
  const glm::mat4 view = currentCamera->View() * Mirror({normal, -glm::dot(normal, place) - ClipPlaneOffset});
  const glm::vec3 seenNormal = glm::normalize(glm::mat3(view) * normal);
  const glm::vec3 seenPlace = view * glm::vec4(place + normal * ClipPlaneOffset, 1);
  const auto projection = CutOff(currentCamera->Projection(), glm::vec4(seenNormal, -glm::dot(seenPlace, seenNormal)));
  if (!projection) return;
  _reflectionCamera->Far = currentCamera->Far;
  _reflectionCamera->SetView(view);
  _reflectionCamera->SetProjection(*projection);
  _reflectionCamera->Render();
  _mat->Set("_ReflectionTex", _reflectionCamera->Target);
}
