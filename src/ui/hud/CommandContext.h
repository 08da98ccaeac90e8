#pragma once
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

class HUDPage;

/// A short command that the player can give to the others in his room.
class CommandContext : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> Icon;
  UIBinding::Property<bool> Visible;
  int CommandId = 0;

  void SetUp(int id, const Ref<HUDPage>& page);
  void Click() override;

 private:
  Weak<HUDPage> _page;
};

}  // namespace TarnGUI
