#include "hangar/CameraCloseUp.h"

void CameraCloseUp::Construct() { NotBuilt("CameraCloseUp.Construct"); }
void CameraCloseUp::Release() {}
