#include "core/MonoSingleton.h"

void Tarn::Manager::Construct() {}
void Tarn::Manager::Release() {}
