#include "engine/render/Material.h"

#include "engine/asset/Bundle.h"
#include "engine/asset/Json.h"
#include "engine/type/Log.h"

Ref<Material> Material::Copy() const {
  auto copy = New<Material>(Shader);
  copy->Name = Name;
  copy->Blending = Blending;
  static_cast<ShaderValues&>(*copy) = *this;
  return copy;
}

/// A text is a colour or names a texture.
static Value ReadValue(const Value& value, bool repeats, AssetFile& file) {
  const std::string text = value.Text();
  if (value.Kind() != ValueKind::Text || text.starts_with('#')) return value;
  if (const auto texture = file.Source.LoadReferred(text, TypeOf<Texture>()).As<Texture>()) {
    texture->Mipmaps = true;  // surfaces may be far away
    texture->Repeat |= repeats;
    texture->KeepsPixels = false;
    return texture;
  }
  Log::Error("The material \"" + file.Name + "\" names the picture \"" + text + "\", which is not there.");
  return Texture::StandIn();
}

static Ref<Material> ReadMaterial(AssetFile& file) {
  const Value described = Json::ParseFile(file.Bytes, file.Source.Name + "/" + file.Path);
  auto material = New<Material>(described["Shader"].Text());
  material->Blending = described["Blending"].To(Blending::AsShader);
  const bool repeats = described["Repeat"].To(false);
  for (const auto& [name, value] : described["Values"].Entries()) {
    material->Set(name.Text, ReadValue(value, repeats, file));
  }
  for (const Value& keyword : described["Keywords"].Items()) material->Keyword(keyword.Text(), true);
  return material;
}
static const AssetKind kind(".material.json", ReadMaterial);
