#pragma once
#include "ui/pages/AbstractPage.h"

class BenchPilot : public UIBinding::ItemContext {
 public:
  UIBinding::Property<int> Place;
};

/// A view model like that of a large page.
class BenchModel : public TarnGUI::AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  UIBinding::Property<std::string> Title;
  UIBinding::Property<int> Level;
  UIBinding::Property<bool> Ready = true;
  UIBinding::Property<Color> Tint = Color{1, 0, 0, 1};
  UIBinding::Collection<BenchPilot> Rows;
};

class BenchPage : public TarnGUI::ModelPage<BenchModel> {};
