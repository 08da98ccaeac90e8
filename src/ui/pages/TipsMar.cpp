#include "ui/pages/TipsMar.h"

#include "engine/type/Log.h"

void TipsMar::Create(const std::string&, TipsType) { NotBuilt("TipsMar.Create"); }
