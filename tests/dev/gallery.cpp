/*
 * Loads the gallery page out of the shipped bundles and compares it with the registered types. A
 * first pass collects the types of components that lie in a cell bearing their name. A second pass
 * picks the widget and binding types that can be made and checks that each one, or a type derived
 * from it, was collected.
 */
#include <doctest/doctest.h>

#include "dev/Stage.h"
#include "engine/asset/Bundle.h"
#include "engine/asset/Folders.h"
#include "engine/text/Text.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/Cover.h"
#include "engine/ui/graphics/MeshEffect.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "ui/binding/BaseBinding.h"
#include "ui/binding/ModelView.h"

TEST_CASE("the gallery has a cell for every class of widget and binding, which bears its name") {
  std::vector<Ref<Bundle>> bundles;
  for (const char* name : {"ui/sprites", "ui/textures", "plane/display/texture", "ui/prefabs"}) {
    // The page is taken from bundles.back(), so "ui/prefabs" has to stay last in the list. The
    // vector keeps the other bundles held meanwhile.
    bundles.push_back(LoadBundle(Folders::Shipped + "/" + Folders::Platform + "/" + name)->Bundle);
  }
  const auto gallery = bundles.back()->Load<SceneObject>("GalleryPage");
  REQUIRE(gallery);
  std::set<const Type*> shown;  // in a cell that bears its name: "CustomToggle, AdvancedToggle"
  for (const auto& component : gallery->GetAllInChildren<Component>(true)) {
    const Type& type = TypeOf(*component);
    // The walk starts at the component's own object and goes up to the root, so a part deep inside
    // a cell still counts for it.
    for (Ref<SceneObject> cell = &component->Owner(); cell; cell = cell->Parent()) {
      const auto names = Split(cell->Name, ',');
      const auto isOwn = [&](std::string_view name) { return Trim(name) == type.ShortName(); };
      if (std::ranges::any_of(names, isOwn)) shown.insert(&type);
    }
  }

  for (const Type* type : AllTypes()) {
    const auto is = [&]<class... T>(TypeList<T...>) { return (type->Is(TypeOf<T>()) || ...); };
    const std::string_view name = type->ShortName();
    const bool isWidget = is(TypeList<Graphic, Selectable, LayoutGroup, MeshEffect>());
    const bool isBinding = is(TypeList<Component>()) &&
                           !is(TypeList<UIBinding::ModelView, UIBinding::ComponentContext>()) &&
                           (type->Name.starts_with("UIBinding.") || is(TypeList<UIBinding::BaseBinding>()));
    // These come by themselves, while a widget is used.
    const bool isPassing = type->Is(TypeOf<Cover>()) || name == "DropdownShade";
    const bool isOfTests = name == "Pointer";
    // Types without Make, such as abstract bases, can't stand in a cell themselves.
    if (!type->Make || !(isWidget || isBinding) || isPassing || isOfTests) continue;
    // A class that others derive from is seen in those.
    const bool isShown = std::ranges::any_of(shown, [&](const Type* one) { return one->Is(*type); });
    CHECK_MESSAGE(isShown, type->Name);
  }
}
