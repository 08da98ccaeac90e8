#include "ui/lobby/AutoPopPageManager.h"

namespace TarnGUI {

void AutoPopPageManager::PopPageVisMgr(const std::string&, bool, bool) { NotBuilt("AutoPopPageManager.PopPageVisMgr"); }
void AutoPopPageManager::AutoPop() { NotBuilt("AutoPopPageManager.AutoPop"); }

}  // namespace TarnGUI
