#include "ui/pages/BlockPage.h"

namespace TarnGUI {

void BlockPage::OnRefresh() { CircleActive = Param.Get("CircleActive", true); }
void BlockPage::OnDismiss() { Param.Clear(); }

}  // namespace TarnGUI
