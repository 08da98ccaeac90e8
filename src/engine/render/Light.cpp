#include "engine/render/Light.h"

#include "engine/render/shading/ShaderValues.h"

std::vector<Light*>& Light::All() {
  static auto& enabled = *new std::vector<Light*>;
  return enabled;
}

void Light::OnEnable() { All().push_back(this); }
void Light::OnDisable() { std::erase(All(), this); }

void Light::Apply() {
  static const int ambientLight = ShaderValues::Id("_AmbientLight"), sunLight = ShaderValues::Id("_SunLight"),
                   toSun = ShaderValues::Id("_ToSun");
  struct PointIds {
    explicit PointIds(char number)
        : Place(ShaderValues::Id(std::string("_PointPlace") + number)),
          Light(ShaderValues::Id(std::string("_PointLight") + number)) {}
    int Place, Light;
  };
  static const std::array pointIds{PointIds('0'), PointIds('1'), PointIds('2'), PointIds('3')};

  const ::Color dark{0, 0, 0, 1};
  ::Color ambient = dark, sun = dark;
  glm::vec3 sunWay(0, -1, 0);
  size_t points = 0;
  for (const Light* light : All()) {
    const ::Color shines{light->Color.r * light->Strength, light->Color.g * light->Strength,
                         light->Color.b * light->Strength, 1};
    const SceneObject& object = light->Owner();
    if (light->Kind == LightKind::Ambient) {
      ambient = {ambient.r + shines.r, ambient.g + shines.g, ambient.b + shines.b, 1};
    } else if (light->Kind == LightKind::Sun && sun == dark) {
      sun = shines;
      sunWay = object.Forward();
    } else if (light->Kind == LightKind::Point && points < pointIds.size()) {
      const glm::vec3 place = object.Position();
      GlobalValues().Set(pointIds[points].Place, ::Color{place.x, place.y, place.z, light->Range});
      GlobalValues().Set(pointIds[points++].Light, shines);
    }
  }
  GlobalValues().Set(ambientLight, ambient);
  GlobalValues().Set(sunLight, sun);
  GlobalValues().Set(toSun, -sunWay);
  for (; points < pointIds.size(); points++) GlobalValues().Set(pointIds[points].Light, dark);
}
