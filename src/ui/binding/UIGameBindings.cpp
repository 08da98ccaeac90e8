#include "ui/binding/UIGameBindings.h"

#include "app/content/GameConfig.h"
#include "app/content/Loader.h"
#include "engine/asset/Resources.h"
#include "engine/object/Scene.h"
#include "text/LanguageManager.h"

namespace UIBinding {

Ref<Texture> PlaneDisplayTextureBinding::Load(const std::string& name) const {
  return Loader::PlaneDisplayTextureLoader(name);
}

/// One object has one picture: the other one goes with its binding.
template <class Old, class OldBinding, class New, class NewBinding>
static void Exchange(SceneObject& object, const std::string& path, float scale) {
  if (object.Get<NewBinding>()) return;
  DestroyNow(object.Get<OldBinding>());
  DestroyNow(object.Get<Old>());
  if (!object.Get<New>()) object.Add<New>();
  object.Get<New>()->RaycastTarget = false;
  auto& binding = object.Add<NewBinding>();
  binding.Path = path;
  binding.UpdateScale(scale);
}

void ActivePlaneTextureBinding::ApplyNewValue(bool isPlane) {
  if (isPlane) {
    Exchange<Image, UIImageBinding, RawImage, PlaneDisplayTextureBinding>(Owner(), iconPath, planeScale);
  } else {
    Exchange<RawImage, PlaneDisplayTextureBinding, Image, UIImageBinding>(Owner(), iconPath, imgScale);
  }
}

void UIItemSelectedImageBinding::ApplyNewValue(bool isSelected) {
  if (isSelected && !selectedImg && !imgTemplateName.empty()) {
    selectedImg = Instantiate(Loader::UIPrefabLoader(imgTemplateName), &Owner());
    if (!selectedImg) return;
    selectedImg->SetLocalPosition(glm::vec3(0));
    selectedImg->SetSiblingIndex(0);  // behind the others
    if (rectSize != glm::vec2(0)) Box::Need(*selectedImg).SizeDelta = rectSize;
  }
  if (selectedImg) selectedImg->SetActive(isSelected);
}

void GameLogoBinding::Validate() {
  if (!Logo) Logo = Get<RawImage>();
}

void GameLogoBinding::Start() {
  Validate();
  if (!Logo) return;
  Logo->SetEnabled(Scenes::Active()->Name != "Level3");
  if (!Logo->Enabled()) return;
  const bool isOther =
      GameFramework::GameConfigExtensions::IsAdmobChannel() || GameFramework::GameConfigExtensions::IsAmazonChannel();
  const char* name = isOther                                  ? "loading_logo_EN_Meridian"
                     : LanguageManager::IsChineseSimplified() ? "loading_logo_ZH"
                                                              : "loading_logo_EN";
  Logo->Texture = Resources::Load<Texture>("Logo/" + std::string(name));
  Logo->SetNativeSize();
}

void CommandListVisibleBinding::ApplyNewValue(bool isVisible) {
  KillTweens(Target);
  const glm::vec2 size = Target->Size();
  const float width = isVisible ? 700 : 0.01f;
  if (std::abs(size.x - width) > 1) SizeTo(Target, {width, size.y}, 0.2f).RealTime();
}

}  // namespace UIBinding
