#pragma once
#include <map>

#include "core/MonoSingleton.h"
#include "engine/render/Sprite.h"

class Image;

/// Sprites by name, each looked up once: rows and markers ask for the same few again and again.
class SpriteCache : public MonoSingletonAC<SpriteCache> {
 public:
  /// None when there is no such sprite.
  static Ref<Sprite> Get(const std::string& spriteName);
  Ref<Sprite> GetSprite(const std::string& spriteName);
  /// To be called when the content is about to change.
  void Clear();

 protected:
  void Release() override;

 private:
  std::map<std::string, Ref<Sprite>> _caches;  // none for names without a sprite
};

/// Puts a sprite into an image when the object wakes.
class SpriteLoader : public Component {
 public:
  std::string Name;
  /// Where the sprite is shown: the image of the own object, unless it is set.
  Ref<::Image> Image;

  void Validate() override;
  void Awake() override;
};
