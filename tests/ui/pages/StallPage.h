#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

/// A page with the currency bar and tabs that many pages have.
class StallPage : public TarnGUI::AbstractPage {
 public:
  UIBinding::Collection<TarnGUI::ResContext> Money;
  UIBinding::Collection<TarnGUI::CommonTabBtnContext> Tabs;

  void OnCreate() override;
  void OnBringIn() override;

 private:
  void Choose(Ref<UIBinding::ItemContext> tab);
};
