#pragma once
#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"

class CoatEtcInfo;

namespace TarnGUI {

/// A bonus of a coat, for the page that sells it.
class CoatAttributeItem : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> AttrName, AttrValue;
};

/// What the player can do with a coat.
enum class CoatState {
  PlaneMissing = 0,
  Exclusive = 1,  // no shop has it
  ForSale = 2,
  Owned = 3,
  Waiting = 4,  // an exclusive one that the player has before its plane
  Worn = 5,
};

/// One coat in a list.
class CoatContext : public UIBinding::ItemContext {
 public:
  int coatId = 0;
  int planeId = 0;
  UIBinding::Property<std::string> CoatName, CoatIcon, CostIcon;
  UIBinding::Property<int> CostVal;
  UIBinding::Property<int> State;  // a `CoatState`
  /// The player has not looked at it yet.
  UIBinding::Property<bool> MarkVisible;
  /// The row is used.
  UIBinding::Property<bool> IsOut;

  void Setup(int plane, const Ref<CoatEtcInfo>& coat);

  /// What a coat adds to its plane, a line for each attribute, or that it adds nothing.
  static std::string BonusesOf(int coatId);
  /// In lines of this form, where {0} is the attribute and {1} the bonus. Empty when it adds nothing.
  static std::string BonusesOf(int coatId, const std::string& line);
};

/// Shows all coats of a plane that the player has or may get now, and gives their number. Rows are never removed, so
/// the list may be longer.
int FillCoatList(UIBinding::Collection<CoatContext>& list, int plane);

}  // namespace TarnGUI
