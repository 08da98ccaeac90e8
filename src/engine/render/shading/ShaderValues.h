#pragma once
#include <glm/vec4.hpp>
#include <string_view>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/type/Value.h"

/// What shaders are told by name: numbers, vectors, colours, textures, and keywords that are on or off. The id of a
/// name does the same, faster.
class ShaderValues {
 public:
  static int Id(std::string_view name);
  static std::string_view NameOf(int id);

  void Set(std::string_view name, const Value& value) { Set(Id(name), value); }
  void Set(int id, const Value& value);
  void Keyword(std::string_view name, bool on);

  bool Empty() const { return _entries.empty(); }
  bool Has(std::string_view name) const { return Find(Id(name)); }
  bool Has(int id) const { return Find(id); }
  /// 0, black or none where nothing was set.
  float Number(std::string_view name) const;
  ::Color Color(std::string_view name) const;
  Ref<::Texture> Texture(std::string_view name) const { return Texture(Id(name)); }
  Ref<::Texture> Texture(int id) const;
  bool IsOn(std::string_view keyword) const { return Number(keyword) != 0; }
  void AddTo(Fingerprint& print) const;

 private:
  friend class Shader;
  struct Entry {
    int Id;
    glm::vec4 Vector{0};
    Ref<::Texture> Texture = {};
  };
  const Entry* Find(int id) const;

  std::vector<Entry> _entries;  // a handful: searching them one by one is fastest
};

/// Values for all materials that don't set them themselves.
void SetGlobal(std::string_view name, const Value& value);
void GlobalKeyword(std::string_view name, bool on);
ShaderValues& GlobalValues();
