#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/asset/Bundle.h"
#include "engine/object/Scene.h"

/// The assets that are built in: they work before any bundle is there.
class Resources {
 public:
  /// None when there is no such asset, or it is of another type.
  template <class T>
  static Ref<T> Load(std::string_view path) {
    return Load(path, TypeOf<T>()).template As<T>();
  }
  static Ref<Object> Load(std::string_view path, const Type& type);
  template <class T>
  static std::vector<Ref<T>> LoadAll(std::string_view folder) {
    const auto bundle = Built();
    return bundle ? bundle->template LoadAll<T>(folder) : std::vector<Ref<T>>();
  }

  /// What builds the scene of this name, as `Scenes::Source` wants it. Large scenes have a bundle of their own: that of
  /// "HD" is "scene/hd".
  static Scenes::Builder FindScene(std::string_view name);
  /// Builds a scene's objects in advance, while there is time, so that its loading only has to wake them. They are
  /// destroyed when a scene is loaded that was not prepared.
  static void PrepareScene(std::string_view name);

  /// Takes the built-in assets from this file instead of the one in the shipped folder.
  static void Open(const std::string& path);

 private:
  static Ref<Bundle> Built();
};
