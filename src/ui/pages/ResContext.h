#pragma once
#include <glm/vec3.hpp>

#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// One kind of money in the bar at the top of a page.
class ResContext : public UIBinding::ItemContext {
 public:
  /// `t` is the name of a cost type, like "gold".
  void Init(const std::string& t, bool useDefaultScale);
  void Refresh();

  UIBinding::Property<std::string> ResIcon;
  UIBinding::Property<int> ResVal;
  UIBinding::Property<glm::vec3> IconScale;
  UIBinding::Property<bool> Active;
  std::string resType;
  /// The page that the player returns to from the shop.
  std::string fromBasePage;
  /// Whether the bar stands in the shop itself.
  bool inHypermarket = false;

  /// Opens the shop.
  void OnTapMore();
  /// Opens a bubble that tells what this money is for.
  void CallBubble();
};

/// Shows what the player has of diamonds, gold, and whatever else the page takes.
void FillMoneyBar(UIBinding::Collection<ResContext>& bar, const std::string& page,
                  const std::vector<std::string>& others = {});

/// The button of a tab.
class CommonTabBtnContext : public UIBinding::ItemContext {
 public:
  void BindButtonId(const std::string& btnId);

  UIBinding::Property<std::string> BtnName;
  /// Only tabs at the side have one.
  UIBinding::Property<std::string> BtnIcon;
  UIBinding::Property<bool> BtnActive;
  /// The red dot.
  UIBinding::Property<bool> MarkVisible;
  std::string BtnId;
};

}  // namespace TarnGUI
