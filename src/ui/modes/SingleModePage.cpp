#include "ui/modes/SingleModePage.h"

void SingleModePage::ChangeTitle(const std::string&, ModePage) { NotBuilt("SingleModePage.ChangeTitle"); }
void SingleModePage::OnCreate() { NotBuilt("SingleModePage.OnCreate"); }
void SingleModePage::OnBringIn() { NotBuilt("SingleModePage.OnBringIn"); }
