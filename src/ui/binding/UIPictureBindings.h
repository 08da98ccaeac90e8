#pragma once
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/RawImage.h"
#include "ui/binding/TextBinding.h"
#include "ui/binding/ValueBindings.h"

// Bindings that show pictures by their names. An empty or unknown name leaves the old picture.

namespace UIBinding {

/// How large a picture becomes.
class PictureSize {
 public:
  /// The picture's own size, times `Scale`. Sprites that stretch (sliced, tiled and filled ones) keep the widget's.
  bool MakePixelPerfect = true;
  glm::vec2 Scale{1};
  /// Only used without `MakePixelPerfect`.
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

/// For pictures from `Resources`, which are there before any bundle.
class UIResourcesImageBinding : public UIImageBinding {
 protected:
  Ref<Sprite> Load(const std::string& name) const override;
};

/// For pictures that the game makes while it runs.
class UIRuntimeImageBinding : public UIImageBinding {
 public:
  /// Set by the code that makes such pictures. Without it the old picture stays.
  static inline Func<Ref<Sprite>(const std::string&)> RuntimeSpriteLoader;

 protected:
  Ref<Sprite> Load(const std::string& name) const override;
};

/// A texture, for what is too large to be a sprite.
class UIRawImageBinding : public OnWidget<StringBinding, RawImage>, public PictureSize {
 public:
  /// The texture was made smaller for its bundle, but is shown in its original size.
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

/// What the bindings with fixed pictures share.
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

/// For pictures that the game makes while it runs. Both use `ActiveScale`.
class UIRuntimeActiveImageBinding : public UIActiveImageBinding {
 protected:
  void ApplyNewValue(bool value) override;
};

/// Makes a button usable or not, and gives it another picture while it isn't, if it has one.
class UIButtonSpriteInteractableBinding : public UIActiveImageBinding {
 protected:
  void Show(const Value& value) override { BooleanBinding::Show(value); }
  void ApplyNewValue(bool value) override;
};

/// What the bindings for one of several pictures share.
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

/// Two pictures, one on the other, by a short code. An empty one leaves them, or shows the first if there are none.
class CodePictureBinding : public TextBinding {
 public:
  bool MakePixelPerfect = true;
  float Scale = 1;

 protected:
  using TextBinding::Show;
  static void Resize(const Ref<Image>& below, const Ref<Image>& above, float scale);
  /// Finds a picture below the binding's object, unless one is already set.
  void FindPart(Ref<Image>& part, const char* name) const;
  /// Shows both pictures, or gives false if one of them is missing.
  bool Show(const Ref<Image>& below, const std::string& belowName, const Ref<Image>& above,
            const std::string& aboveName) const;
};

/// A player's picture in its frame: "10021005" is picture 1005 in frame 1002. Unknown codes show those of new players.
class UIUserAvatarBinding : public CodePictureBinding {
 public:
  /// "Picture" and "Frame" below the object, unless they are set.
  Ref<Image> Avatar, AvatarBox;

  static void ParseAvatar(const std::string& code, std::string& avatar, std::string& frame);
  /// Scales the pictures that are shown now.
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
  /// Scales the pictures that are shown now.
  void UpdateScale(float scale) const { Resize(Team_B, Team_F, scale); }
  void Validate() override;

 protected:
  void ApplyNewValue(const std::string& code) override;
};

}  // namespace UIBinding
