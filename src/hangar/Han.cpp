#include "hangar/Han.h"

void Han::NotifyNewPlaneParticleReady(int, bool) { NotBuilt("Han.NotifyNewPlaneParticleReady"); }
void Han::Construct() {}
void Han::Release() {}
