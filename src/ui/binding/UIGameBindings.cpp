/*
 * Drives single displays of the game: the picture of a plane or item, avatar effects, a selection
 * mark, the logo and the command list. Most of the work starts when a value arrives in
 * `ApplyNewValue`. Effects and selection marks are made when first needed and then switched on and
 * off. The logo and the cannon's button take no value and act in component callbacks instead.
 */
#include "ui/binding/UIGameBindings.h"

#include "config/CfgDataCollection.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "core/content/GameConfig.h"
#include "core/content/Loader.h"
#include "engine/asset/Resources.h"
#include "engine/object/Scene.h"
#include "text/LanguageManager.h"
#include "ui/binding/UIControlBindings.h"
#include "ui/binding/UIPlaceBindings.h"
#include "ui/hud/HUDPage.h"

namespace UIBinding {

Ref<Texture> PlaneDisplayTextureBinding::Load(const std::string& name) const {
  return Loader::PlaneDisplayTextureLoader(name);
}

/// An object can only have one picture, so the old one is removed together with its binding.
template <class Old, class OldBinding, class New, class NewBinding>
static void Exchange(SceneObject& object, const std::string& path, float size) {
  // Both go at once, because the new picture is added a few lines on. The binding goes before the
  // picture that it works on.
  DestroyNow(object.Get<OldBinding>());
  DestroyNow(object.Get<Old>());
  // When the kind of picture stays the same, both parts are found here and only get the new
  // settings.
  if (!object.Get<New>()) object.Add<New>();
  if (!object.Get<NewBinding>()) object.Add<NewBinding>();
  object.Get<New>()->RaycastTarget = false;
  const auto picture = object.Get<NewBinding>();
  const auto scale = object.Get<UILocalScaleBinding>();
  picture->Path = path;
  picture->MakePixelPerfect = !scale;
  picture->UpdateScale(size);
  if (!scale) return;
  // An earlier scale of the object would otherwise multiply with the size that the binding sets.
  if (scale->ModifyRectSize) object.SetLocalScale(glm::vec3(1));
  scale->OnContextChange();  // it scales the new picture
}

void ActivePlaneTextureBinding::ApplyNewValue(bool isPlane) {
  if (Get<UIOnClickBinding>() || Get<UIOnClickParamsBinding>()) return;
  if (isPlane) {
    Exchange<Image, UIImageBinding, RawImage, PlaneDisplayTextureBinding>(Owner(), iconPath, planeScale);
  } else {
    Exchange<RawImage, PlaneDisplayTextureBinding, Image, UIImageBinding>(Owner(), iconPath, imgScale);
  }
}

void AvatarBoxEffectBinding::ApplyNewValue(const std::string& frame) {
  constexpr std::string_view prefix = "Avatar_Box_";
  // The prefix is optional and at most four characters are kept: "Avatar_Box_1002" and "1002" both
  // give "1002".
  const std::string id = frame.substr(frame.starts_with(prefix) ? prefix.size() : 0, 4);
  const auto info = CfgDataCollection::Get<OwnAvatarCfgData>()->GetAvatarBoxInfo(id);
  if (!info || info->particle.empty()) {
    // The effect is only hidden, so it can be shown again without loading.
    if (loadedGo) loadedGo->SetActive(false);
    return;
  }

  // Each effect is made once.
  bool isThere = false;
  for (const auto& effect : Owner().Children()) {
    const bool isThis = effect->Name == info->particle;
    effect->SetActive(isThis);
    if (isThis) loadedGo = effect;
    isThere |= isThis;
  }
  if (isThere) return;
  loadedGo = Instantiate(Loader::UIPrefabLoader(info->particle), &Owner());
  if (!loadedGo) return;
  // The search above finds an effect by this name; without it, the same frame could get a second
  // copy later.
  loadedGo->Name = info->particle;
  loadedGo->SetLocalPosition(glm::vec3(0));
  loadedGo->SetLocalScale(glm::vec3(scale));
  // The quaternion's w comes first, so this is no rotation.
  loadedGo->SetLocalRotation({1, 0, 0, 0});
}

void UIItemSelectedImageBinding::ApplyNewValue(bool isSelected) {
  // A false value that comes first makes nothing, as there is nothing to hide yet.
  if (isSelected && !selectedImg && !imgTemplateName.empty()) {
    selectedImg = Instantiate(Loader::UIPrefabLoader(imgTemplateName), &Owner());
    if (!selectedImg) return;
    selectedImg->SetLocalPosition(glm::vec3(0));
    selectedImg->SetLocalRotation({1, 0, 0, 0});
    selectedImg->SetLocalScale(glm::vec3(1));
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
  // The channel is tested before the language, so on these channels Chinese players get the same
  // logo as the others.
  const char* name = isOther                                  ? "loading_logo_EN_Meridian"
                     : LanguageManager::IsChineseSimplified() ? "loading_logo_ZH"
                                                              : "loading_logo_EN";
  Logo->Texture = Resources::Load<Texture>("Logo/" + std::string(name));
  // The native size comes from the texture, so this must follow its assignment.
  Logo->SetNativeSize();
}

void CommandListVisibleBinding::ApplyNewValue(bool isVisible) {
  // A slide that still runs would fight the new one. The size is read after it stops, so a list
  // caught at a width of 350 moves on from there.
  KillTweens(Target);
  const glm::vec2 size = Target->Size();
  const float width = isVisible ? 700 : 0.01f;
  if (std::abs(size.x - width) > 1) SizeTo(Target, {width, size.y}, 0.2f).RealTime();
}

void CannonButtomDisableBinding::Validate() {
  if (!HUDPage) HUDPage = Owner().GetInParents<TarnGUI::HUDPage>();
}
void CannonButtomDisableBinding::OnDisable() {
  if (HUDPage) HUDPage->CannonBtnRelease();
}

}  // namespace UIBinding
