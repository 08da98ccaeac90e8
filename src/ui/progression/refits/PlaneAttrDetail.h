#pragma once
#include "config/ParameterType.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

class CoatAttrWrapper;
class EquipmentAttrCfgData;
class EquipmentAttrWrapper;
class EquipmentProfile;
class PlaneParameter;
class TechnologyParaWrapper;

namespace TarnGUI {

/// An attribute with its value, for pages that sell planes.
class PlaneAttributeItem : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> AttrName, AttrValue;
};

/// An attribute with what technologies and equipment add to it, each in its colour.
class PlaneAttrDetailContext : public UIBinding::ItemContext {
 public:
  ParameterType pType = ParameterType::none;  // of the special attribute only
  UIBinding::Property<std::string> BasicStr, TechAddStr, EquipAddStr;
};

/// All that there is to know of a plane: every attribute with the player's bonuses, and its story.
class PlaneAttrDetail : public UIMonoContext {
 public:
  /// Four that count most, and the one in which this plane is special.
  UIBinding::Collection<PlaneAttrDetailContext> DetailList_1;
  /// The plane's kind, its class and the other attributes.
  UIBinding::Collection<PlaneAttrDetailContext> DetailList_2;
  UIBinding::Property<std::string> PlaneName;
  UIBinding::Property<float> PlanePower;
  UIBinding::Property<std::string> Tip;
  UIBinding::Property<glm::vec2> TipSize{glm::vec2(562, 0)};  // only the height follows the text

  Ref<ScrollView> scroll;

  /// Does nothing while the panel is hidden.
  void Refresh(int planeId);

  void HandleFifthAttr(const Ref<PlaneAttrDetailContext>& item, const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData);
  /// A bonus that stands alone takes the first place.
  static void FormatAttrAlignItem(const Ref<PlaneAttrDetailContext>& item);
  static std::string GetBasicStr(const std::string& attrName, const std::string& basicVal);
  static std::string GetTechAddStr(float addVal);
  static std::string GetEquipAddStr(float addVal);

 private:
  /// How a bonus counts: not at all, as it is, or as a share of the value.
  enum class Counts { Not, Plain, Share };
  struct Line {
    ParameterType Type;
    Counts Coat, Tech, Equip;
  };

  /// In two frames, since texts take their time.
  Routine Show(int planeId);
  void ReadBonuses(int planeId);
  static float Count(Counts how, float bonus, float value);
  void ShowLine(const Ref<PlaneAttrDetailContext>& item, const Line& line) const;
  void ShowTip(int planeId);

  int currentPlaneId = 0;
  Ref<PlaneParameter> planePara;
  Ref<TechnologyParaWrapper> tpWrapper;
  Ref<EquipmentProfile> _equipment;  // the wrapper reads it
  Ref<EquipmentAttrWrapper> eaWrapper;
  Ref<CoatAttrWrapper> coatAttrWrapper;
};

}  // namespace TarnGUI
