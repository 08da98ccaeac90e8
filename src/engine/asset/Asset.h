#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/type/Type.h"

class Bundle;

/// What content is made of besides templates, which are scene objects: texts, settings, pictures, sounds.
class Asset : public Object {
 public:
  std::string Name;

 private:
  friend class Bundle;  // which may destroy its assets when it is unloaded
};

/// A text, or any other file as it is: its bytes stand here unchanged.
class TextAsset : public Asset {
 public:
  std::string Text;
};

/// The object when it is of this type, else the first of its components that is.
Ref<Object> AsType(const Ref<Object>& object, const Type& type);

/// A file of a bundle while it is being read.
struct AssetFile {
  Bundle& Source;
  const std::string& Path;  // "Logo/Title.template.json"
  const std::string& Name;  // "Logo/Title"
  std::string Bytes;
  /// What other files get that ask for this meanwhile. Set it early if files may refer to each other in a circle.
  Ref<Object>& Result;
};

/// Fields of settings that differ in this run, by the names of the settings: the addresses of today's servers.
///   {"ServerConfig": {"Urls": {"Global": "https://game.example.com/index"}}}
extern Dictionary SettingsOfToday;

/// How the files with an ending become assets. One ending may have several kinds: a picture is a texture and a sprite.
///   static Ref<Clip> ReadSound(AssetFile& file) { ... }
///   static const AssetKind sound(".ogg", ReadSound);
class AssetKind {
 public:
  template <class T>
  AssetKind(std::string_view ending, Ref<T> (*read)(AssetFile&)) : AssetKind(ending, &TypeOf<T>, read) {}
  AssetKind(const AssetKind&) = delete;

  const std::string_view Ending;
  /// The class that all its assets share.
  const Type& (*const Makes)();
  const std::function<Ref<Object>(AssetFile&)> Read;
  /// Whether its assets can be of this type, or have a component that is.
  bool MayGive(const Type& type) const;

  /// The longest ending that the path has, so that "a.template.json" is no text; empty when nothing reads such files.
  static std::string_view EndingOf(std::string_view path);
  static std::vector<const AssetKind*> All(std::string_view ending);

 private:
  AssetKind(std::string_view ending, const Type& (*makes)(), std::function<Ref<Object>(AssetFile&)> read);
};
