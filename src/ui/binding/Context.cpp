#include "ui/binding/Context.h"

namespace UIBinding {

void ItemContext::ClickItem() {
  const Ref<ItemContext> kept = this;  // a handler may clear the list
  OnItemClick(kept);
  Click();
}

void ItemContext::Click() {}

}  // namespace UIBinding
