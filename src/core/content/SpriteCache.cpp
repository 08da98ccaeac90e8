#include "core/content/SpriteCache.h"

#include "core/content/Loader.h"
#include "engine/ui/graphics/Image.h"

void SpriteCache::Release() { Clear(); }
void SpriteCache::Clear() { _caches.clear(); }

Ref<Sprite> SpriteCache::Get(const std::string& spriteName) {
  const auto cache = Inst();
  return cache ? cache->GetSprite(spriteName) : nullptr;
}

Ref<Sprite> SpriteCache::GetSprite(const std::string& spriteName) {
  if (spriteName.empty()) return nullptr;
  const auto known = _caches.find(spriteName);
  if (known != _caches.end()) return known->second;
  const auto sprite = Loader::SpriteLoader(spriteName);
  if (GameFramework::ABManager::Loaded) _caches[spriteName] = sprite;  // before that the sprite may still come
  return sprite;
}

void SpriteLoader::Validate() {
  if (!Image) Image = Get<::Image>();
}
void SpriteLoader::Awake() {
  if (Image) Image->Sprite = SpriteCache::Get(Name);
}
