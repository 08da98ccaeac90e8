#include "engine/render/Screen.h"

#include "engine/type/Log.h"

void Screen::Resize(int, int) { NotBuilt("Screen.Resize"); }
void Screen::Save(const std::string&) { NotBuilt("Screen.Save"); }
