#include "engine/render/Material.h"

#include "engine/asset/Bundle.h"
#include "engine/asset/Json.h"
#include "engine/render/shading/Shader.h"
#include "engine/type/Log.h"

Ref<Material> Material::Copy() const {
  auto copy = New<Material>(Shader);
  copy->Name = Name;
  copy->Blending = Blending;
  static_cast<ShaderValues&>(*copy) = *this;
  return copy;
}

/// Waves in two sizes, as the sea's shader reads them: as they are in red and green, half as large in blue and alpha.
static Ref<Texture> InTwoSizes(const Texture& waves) {
  const int width = waves.Width(), height = waves.Height();
  auto both = New<Texture>(width, height);
  for (int y = 0; y < height; y++) {
    for (int x = 0; x < width; x++) {
      const auto at = [&](int column, int row) {
        return waves.Pixels[static_cast<size_t>(row % height) * width + column % width];
      };
      const ColorBytes a = at(2 * x, 2 * y), b = at(2 * x + 1, 2 * y), c = at(2 * x, 2 * y + 1),
                       d = at(2 * x + 1, 2 * y + 1), own = at(x, y);
      both->Pixels[static_cast<size_t>(y) * width + x] = {own.r, own.g,
                                                          static_cast<uint8_t>((a.r + b.r + c.r + d.r) / 4),
                                                          static_cast<uint8_t>((a.g + b.g + c.g + d.g) / 4)};
    }
  }
  return both;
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
  // Sky and sea move with the camera: their pictures are never much smaller on the screen than they were painted.
  const bool isNeverSmall = Shader::Find(material->Shader).GoesAlong != GoesAlong::No;
  for (const auto& [name, value] : described["Values"].Entries()) {
    Value read = ReadValue(value, repeats, file);
    if (isNeverSmall && read.Kind() == ValueKind::Object) {
      auto texture = read.As<Ref<Texture>>();
      if (material->Shader == "Water" && name.Text == "_NormalTex" && !texture->Pixels.empty()) {
        texture = InTwoSizes(*texture);
        texture->Repeat = true;
        texture->KeepsPixels = false;
      }
      texture->Mipmaps = false;
      read = texture;
    }
    material->Set(name.Text, read);
  }
  for (const Value& keyword : described["Keywords"].Items()) material->Keyword(keyword.Text(), true);
  return material;
}
static const AssetKind materialKind(".material.json", ReadMaterial);
