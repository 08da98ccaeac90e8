#pragma once
#include "ui/pages/AbstractPage.h"

/// A view model like that of a large page.
class BenchModel : public TarnGUI::AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  UIBinding::Property<std::string> Title;
  UIBinding::Property<int> Level;
  UIBinding::Property<bool> Ready = true;
  UIBinding::Property<Color> Tint = Color{1, 0, 0, 1};
};

class BenchPage : public TarnGUI::ModelPage<BenchModel> {
 public:
  void OnCreate() override {}
  void OnBringIn() override {}
};
