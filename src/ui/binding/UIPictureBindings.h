#pragma once
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/RawImage.h"
#include "ui/binding/TextBinding.h"
#include "ui/binding/ValueBindings.h"

// Pictures by their names. One that is empty or unknown leaves the old picture.

namespace UIBinding {

/// How large a picture becomes.
class PictureSize {
 public:
  /// The picture's own size, times `Scale`. Sprites that stretch (sliced, tiled and filled ones) keep the widget's.
  bool MakePixelPerfect = true;
  glm::vec2 Scale{1};
  /// Counts without `MakePixelPerfect`.
  bool UseCustomSize = false;
  glm::vec2 CustomSize{100};

 protected:
  void Apply(Image& image) const;
  /// `original` is what the texture measured before it was made smaller, or zero.
  void Apply(RawImage& image, glm::vec2 original) const;
};

class UIImageBinding : public OnWidget<StringBinding, Image>, public PictureSize {
 public:
  void UpdateScale(float scale);

 protected:
  void ApplyNewValue(const std::string& name) override;
  virtual Ref<Sprite> Load(const std::string& name) const;
};

/// Of the pictures that are there before any bundle.
class UIResourcesImageBinding : public UIImageBinding {
 protected:
  Ref<Sprite> Load(const std::string& name) const override;
};

/// Of pictures that come into being while the game runs.
class UIRuntimeImageBinding : public UIImageBinding {
 public:
  /// Whoever makes such pictures sets it. Until then they stay as they are.
  static inline Func<Ref<Sprite>(const std::string&)> RuntimeSpriteLoader;

 protected:
  Ref<Sprite> Load(const std::string& name) const override;
};

/// A texture, for what is too large to be a sprite.
class UIRawImageBinding : public OnWidget<StringBinding, RawImage>, public PictureSize {
 public:
  /// The texture was made smaller for its bundle, but is shown in its first size.
  bool TextureCompressed = false;

  void UpdateScale(float scale);

 protected:
  void ApplyNewValue(const std::string& name) override;
  virtual Ref<Texture> Load(const std::string& name) const;

 private:
  glm::vec2 _originalSize{0};
};

class UIResourcesRawImageBinding : public UIRawImageBinding {
 protected:
  Ref<Texture> Load(const std::string& name) const override;
};

/// What the bindings share that have fixed pictures.
class FixedPictures {
 public:
  std::string ActivePath, DeactivePath;
  glm::vec2 ActiveScale{1}, DeactiveScale{1};
  bool MakePixelPerfect = true;
};

class UIActiveImageBinding : public OnWidget<BooleanBinding, Image>, public FixedPictures {
 protected:
  void ApplyNewValue(bool value) override;
};

class UIActiveRawImageBinding : public OnWidget<BooleanBinding, RawImage>, public FixedPictures {
 protected:
  void ApplyNewValue(bool value) override;
};

/// Of pictures that come into being while the game runs. Both have the `ActiveScale`.
class UIRuntimeActiveImageBinding : public UIActiveImageBinding {
 protected:
  void ApplyNewValue(bool value) override;
};

/// A button that looks otherwise while it can't be used, if it has a picture.
class UIButtonSpriteInteractableBinding : public UIActiveImageBinding {
 protected:
  void Show(const Value& value) override { BooleanBinding::Show(value); }
  void ApplyNewValue(bool value) override;
};

/// What the bindings share that choose one of several pictures.
class IndexedPictures {
 public:
  std::vector<std::string> ImagePaths;
  bool MakePixelPerfect = true;
  glm::vec2 Scale{1};
};

class UIIndexActiveImageBinding : public OnWidget<IndexActiveBinding, Image>, public IndexedPictures {
 protected:
  void ApplyNewValue(int index) override;
};

class UIIndexActiveRawImageBinding : public OnWidget<IndexActiveBinding, RawImage>, public IndexedPictures {
 protected:
  void ApplyNewValue(int index) override;
};

/// Two pictures, one on the other, that a short code names. Without one those stay that are shown, or the first appear.
class CodePictureBinding : public TextBinding {
 public:
  bool MakePixelPerfect = true;
  float Scale = 1;

 protected:
  using TextBinding::Show;
  static void Resize(const Ref<Image>& below, const Ref<Image>& above, float scale);
  /// A picture below the own object, unless another one is set.
  void FindPart(Ref<Image>& part, const char* name) const;
  /// Both or none; false is none.
  bool Show(const Ref<Image>& below, const std::string& belowName, const Ref<Image>& above,
            const std::string& aboveName) const;
};

/// A player's picture in its frame: "10021005" is picture 1005 in frame 1002. Unknown ones show what all begin with.
class UIUserAvatarBinding : public CodePictureBinding {
 public:
  /// "Picture" and "Frame" below the object, unless they are set.
  Ref<Image> Avatar, AvatarBox;

  static void ParseAvatar(const std::string& code, std::string& avatar, std::string& frame);
  /// For the pictures that are there now.
  void UpdateScale(float scale) const { Resize(Avatar, AvatarBox, scale); }
  void Validate() override;

 protected:
  void ApplyNewValue(const std::string& code) override;

 private:
  static constexpr const char* kFirst = "1001";  // what everybody begins with; this frame is not drawn
};

/// A team's emblem: "0312" is sign 12 on ground 03. Unknown ones show the first.
class UITeamAvatarBinding : public CodePictureBinding {
 public:
  /// "Ground" and "Sign" below the object, unless they are set.
  Ref<Image> Team_B, Team_F;

  static void ParseAvatar(const std::string& code, std::string& ground, std::string& sign);
  /// For the pictures that are there now.
  void UpdateScale(float scale) const { Resize(Team_B, Team_F, scale); }
  void Validate() override;

 protected:
  void ApplyNewValue(const std::string& code) override;
};

}  // namespace UIBinding
