#include <doctest/doctest.h>

#include "dev/Stage.h"
#include "engine/asset/Bundle.h"
#include "engine/asset/Folders.h"
#include "engine/ui/Cover.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Selectable.h"

TEST_CASE("the gallery shows every class of widget") {
  std::vector<Ref<Bundle>> bundles;
  for (const char* name : {"ui/sprites", "ui/textures", "plane/display/texture", "ui/prefabs"}) {
    bundles.push_back(LoadBundle(Folders::Shipped + "/" + Folders::Platform + "/" + name)->Bundle);
  }
  const auto gallery = bundles.back()->Load<SceneObject>("GalleryPage");
  REQUIRE(gallery);
  std::set<const Type*> shown;
  for (const auto& component : gallery->GetAllInChildren<Component>(true)) shown.insert(&TypeOf(*component));

  for (const Type* type : AllTypes()) {
    const auto is = [&]<class... T>(TypeList<T...>) { return (type->Is(TypeOf<T>()) || ...); };
    const bool isWidget = is(TypeList<Graphic, Selectable, LayoutGroup>()) && type->Make;
    // These come by themselves, while a widget is used.
    const bool isPassing = type->Is(TypeOf<Cover>()) || type->Name == "DropdownShade";
    const bool isOfTests = type->Name == "Arrow";
    if (!isWidget || isPassing || isOfTests) continue;
    // One that the game has its own version of is seen in that.
    const bool isShown = std::ranges::any_of(shown, [&](const Type* one) { return one->Is(*type); });
    CHECK_MESSAGE(isShown, type->Name);
  }
}
