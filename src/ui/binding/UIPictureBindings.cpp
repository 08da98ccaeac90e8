/*
 * Turns bound names, flags, indices and short codes into sprites or textures on image widgets.
 * Each binding looks its picture up first and writes it to the widget only if the lookup gave one,
 * so a failed name leaves both the old picture and its size. Sizing comes after a successful
 * change, since the native size is taken from the picture that is then on the widget. Bindings for
 * a single name differ only in their virtual Load; those for players and teams split a code into
 * two names and change both pictures together.
 */
#include "ui/binding/UIPictureBindings.h"

#include "core/content/Loader.h"
#include "core/content/SpriteCache.h"
#include "engine/asset/Resources.h"
#include "engine/render/Sprite.h"
#include "engine/ui/controls/Button.h"

namespace UIBinding {

// The result tells the caller whether the picture changed, so that it resizes only then.
static bool ShowTexture(RawImage& image, const std::string& name) {
  const auto texture = name.empty() ? nullptr : Loader::TextureLoader(name);
  if (texture) image.Texture = texture;
  return bool(texture);
}

static bool ShowSprite(Image& image, const Ref<Sprite>& sprite) {
  if (sprite) image.Sprite = sprite;
  return bool(sprite);
}
static bool ShowSprite(Image& image, const std::string& name) {
  return ShowSprite(image, name.empty() ? nullptr : SpriteCache::Get(name));
}

// Gives null for an empty name or while no loader is set; ShowSprite takes null as no change.
static Ref<Sprite> LoadRuntimeSprite(const std::string& name) {
  const auto& load = UIRuntimeImageBinding::RuntimeSpriteLoader;
  return load && !name.empty() ? load(name) : nullptr;
}

// ---------------------------------------------------------------- size

static void SetNativeSize(Image& image, glm::vec2 scale) {
  if (image.Type != ImageType::Simple || !image.Shown()) return;
  image.SetNativeSize();
  // The call before this resets the size, so the scale doesn't pile up when this runs again: a
  // reset to 200 x 100 with scale 0.5 gives 100 x 50 every time.
  image.Box().SizeDelta = image.Box().SizeDelta.Get() * scale;
}

static void SetNativeSize(RawImage& image, glm::vec2 scale) {
  if (!image.MainTexture()) return;
  image.SetNativeSize();
  image.Box().SizeDelta = image.Box().SizeDelta.Get() * scale;
}

void PictureSize::Apply(Image& image) const {
  // MakePixelPerfect wins over UseCustomSize. With neither, the widget keeps its size and Scale
  // has no effect.
  if (MakePixelPerfect) {
    SetNativeSize(image, Scale);
  } else if (UseCustomSize) {
    image.Box().SizeDelta = CustomSize * Scale;
  }
}

void PictureSize::Apply(RawImage& image, glm::vec2 original) const {
  // Zero means that no original size is known, so the loaded texture is measured instead.
  // Otherwise its own size is ignored: an original of 1024 x 512 at scale 0.5 is shown as 512 x
  // 256, however small the loaded texture is.
  if (MakePixelPerfect && original == glm::vec2(0)) {
    SetNativeSize(image, Scale);
  } else if (MakePixelPerfect) {
    image.Box().SizeDelta = original * Scale;
  } else if (UseCustomSize) {
    image.Box().SizeDelta = CustomSize * Scale;
  }
}

// ---------------------------------------------------------------- one picture

void UIImageBinding::ApplyNewValue(const std::string& name) {
  // An empty name is stopped here and never reaches an override of Load.
  if (ShowSprite(*Target, name.empty() ? nullptr : Load(name))) Apply(*Target);
}
Ref<Sprite> UIImageBinding::Load(const std::string& name) const { return SpriteCache::Get(name); }
Ref<Sprite> UIResourcesImageBinding::Load(const std::string& name) const { return Resources::Load<Sprite>(name); }
Ref<Sprite> UIRuntimeImageBinding::Load(const std::string& name) const { return LoadRuntimeSprite(name); }

// The scale is kept for later pictures too, so it may be set before there is a Target.
void UIImageBinding::UpdateScale(float scale) {
  Scale = glm::vec2(scale);
  if (Target) Apply(*Target);
}

void UIRawImageBinding::ApplyNewValue(const std::string& name) {
  const auto texture = name.empty() ? nullptr : Load(name);
  if (!texture) return;
  Target->Texture = texture;
  // Kept as a member because UpdateScale sizes the picture again without knowing its name. It
  // stays zero without TextureCompressed, which makes Apply measure the texture itself.
  if (TextureCompressed) _originalSize = Loader::TextureSizeLoader(name);
  Apply(*Target, _originalSize);
}

Ref<Texture> UIRawImageBinding::Load(const std::string& name) const { return Loader::TextureLoader(name); }
Ref<Texture> UIResourcesRawImageBinding::Load(const std::string& name) const { return Resources::Load<Texture>(name); }

void UIRawImageBinding::UpdateScale(float scale) {
  Scale = glm::vec2(scale);
  if (Target) Apply(*Target, _originalSize);
}

// ---------------------------------------------------------------- one of several

void UIActiveImageBinding::ApplyNewValue(bool value) {
  if (!ShowSprite(*Target, value ? ActivePath : DeactivePath)) return;
  if (MakePixelPerfect) SetNativeSize(*Target, value ? ActiveScale : DeactiveScale);
}

void UIRuntimeActiveImageBinding::ApplyNewValue(bool value) {
  const bool isShown = ShowSprite(*Target, LoadRuntimeSprite(value ? ActivePath : DeactivePath));
  if (isShown && MakePixelPerfect) SetNativeSize(*Target, ActiveScale);
}

void UIActiveRawImageBinding::ApplyNewValue(bool value) {
  if (!ShowTexture(*Target, value ? ActivePath : DeactivePath)) return;
  if (MakePixelPerfect) SetNativeSize(*Target, value ? ActiveScale : DeactiveScale);
}

void UIButtonSpriteInteractableBinding::ApplyNewValue(bool value) {
  // The button is set first and doesn't depend on an image. Target is checked because the base
  // method dereferences it.
  if (const auto button = Get<Button>()) button->Interactable = value;
  if (Target) UIActiveImageBinding::ApplyNewValue(value);
}

void UIIndexActiveImageBinding::ApplyNewValue(int index) {
  // A null from Choose leaves the picture and its size as they are.
  const auto* name = Choose(ImagePaths, index);
  if (name && ShowSprite(*Target, *name) && MakePixelPerfect) SetNativeSize(*Target, Scale);
}

void UIIndexActiveRawImageBinding::ApplyNewValue(int index) {
  const auto* name = Choose(ImagePaths, index);
  if (name && ShowTexture(*Target, *name) && MakePixelPerfect) SetNativeSize(*Target, Scale);
}

// ---------------------------------------------------------------- players and teams

void CodePictureBinding::Resize(const Ref<Image>& below, const Ref<Image>& above, float scale) {
  for (const auto& image : {below, above}) {
    if (image) SetNativeSize(*image, glm::vec2(scale));
  }
}

void CodePictureBinding::FindPart(Ref<Image>& part, const char* name) const {
  // A part that is already set wins over the child. If neither exists the part stays null, and
  // ApplyNewValue then shows nothing.
  const auto child = Owner().Find(name);
  if (!part && child) part = child->Get<Image>();
}

bool CodePictureBinding::Show(const Ref<Image>& below, const std::string& belowName, const Ref<Image>& above,
                              const std::string& aboveName) const {
  // Both sprites are looked up before either is written, so a missing one can't leave a new
  // picture combined with an old one.
  const auto belowSprite = SpriteCache::Get(belowName), aboveSprite = SpriteCache::Get(aboveName);
  if (!belowSprite || !aboveSprite) return false;
  below->Sprite = belowSprite;
  above->Sprite = aboveSprite;
  if (MakePixelPerfect) Resize(below, above, Scale);
  return true;
}

void UIUserAvatarBinding::ParseAvatar(const std::string& code, std::string& avatar, std::string& frame) {
  // A code of 4 characters names only the picture: "1005" gives picture 1005 in frame 1001. Any
  // length other than 4 or 8 gives 1001 for both.
  frame = code.size() == 8 ? code.substr(0, 4) : kFirst;
  avatar = code.size() == 8 ? code.substr(4) : code.size() == 4 ? code : kFirst;
}

void UIUserAvatarBinding::ApplyNewValue(const std::string& code) {
  // An empty code does nothing once a sprite is there. On a blank widget it goes on, and
  // ParseAvatar turns it into the first picture and frame.
  if (!Avatar || !AvatarBox || (code.empty() && Avatar->Sprite.Get())) return;
  std::string avatar, frame;
  ParseAvatar(code, avatar, frame);
  // Captures both names by reference, so the second call below looks up the replaced ones.
  const auto show = [&] { return Show(Avatar, "Avatar_" + avatar, AvatarBox, "Avatar_Box_" + frame); };
  if (!show()) {
    avatar = frame = kFirst;
    if (!show()) return;
  }
  // The first frame has its sprite set like the others but is switched off here; the next other
  // frame switches it on again.
  AvatarBox->SetEnabled(frame != kFirst);
}
void UIUserAvatarBinding::Validate() {
  FindPart(Avatar, "Picture");
  FindPart(AvatarBox, "Frame");
  CodePictureBinding::Validate();
}

void UITeamAvatarBinding::ParseAvatar(const std::string& code, std::string& ground, std::string& sign) {
  ground = sign = "01";
  if (code.size() == 4) {
    ground = code.substr(0, 2);
    sign = code.substr(2);
  } else if (code.size() == 2) {
    // Two characters are one digit for each part, padded with a zero: "37" gives ground "03" and
    // sign "07". Other lengths besides 4 keep "01" for both.
    ground = {'0', code[0]};
    sign = {'0', code[1]};
  }
}

void UITeamAvatarBinding::ApplyNewValue(const std::string& code) {
  if (!Team_B || !Team_F || (code.empty() && Team_B->Sprite.Get())) return;
  std::string ground, sign;
  ParseAvatar(code, ground, sign);
  // If one of the two names is unknown, both fall back to the first, even when the other was
  // found.
  if (!Show(Team_B, "Team_B_" + ground, Team_F, "Team_F_" + sign)) Show(Team_B, "Team_B_01", Team_F, "Team_F_01");
}
void UITeamAvatarBinding::Validate() {
  FindPart(Team_B, "Ground");
  FindPart(Team_F, "Sign");
  CodePictureBinding::Validate();
}

}  // namespace UIBinding
