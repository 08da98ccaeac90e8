#pragma once
#include "ui/binding/UIControlBindings.h"
#include "ui/pages/AbstractPage.h"

class DeskInfo : public UIBinding::Context {
 public:
  UIBinding::Property<std::string> Pilot = "Ana";
};

class DeskRow : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> Text;
};

/// What a page shows that has a widget for every family of bindings.
class DeskModel : public TarnGUI::AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  UIBinding::Property<std::string> Title, Picture, Avatar, Name;
  UIBinding::Property<int> Level, Wish, Choice, Mode;
  UIBinding::Property<float> Fuel, Tank = 100.0f, Volume;
  UIBinding::Property<bool> Ready;
  UIBinding::Property<Color> Tint = Color{1, 0, 0, 1};
  UIBinding::Property<glm::vec3> Place;
  UIBinding::Property<std::vector<UIBinding::OptionData>> Choices;
  Ref<DeskInfo> Info = New<DeskInfo>();
  std::string Heard;

  void OnTap() { Heard += "tap "; }
  void OnBuy(const List& args);
  void OnHold(const List& args) { Heard += args.at(0).Text() + " "; }
};

class DeskPage : public TarnGUI::ModelPage<DeskModel> {};
