#pragma once
#include <glm/vec3.hpp>

#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// One kind of money in the bar at the top of a page.
class ResContext : public UIBinding::ItemContext {
 public:
  /// By the name of a cost type.
  void Init(const std::string& t, bool useDefaultScale);
  void Refresh();

  UIBinding::Property<std::string> ResIcon;
  UIBinding::Property<int> ResVal;
  UIBinding::Property<glm::vec3> IconScale;
  UIBinding::Property<bool> Active;
  std::string resType;
  /// Where the shop leads back to.
  std::string fromBasePage;
  /// The bar is that of the shop itself.
  bool inHypermarket = false;

  /// To the shop.
  void OnTapMore();
  /// Tells what it is for.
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
  /// Of tabs at the side.
  UIBinding::Property<std::string> BtnIcon;
  UIBinding::Property<bool> BtnActive;
  /// The red dot.
  UIBinding::Property<bool> MarkVisible;
  std::string BtnId;
};

}  // namespace TarnGUI
