#include "battle/presentation/camera/DFMStateMachine.h"

void DFMStateMachine::UpdateOfDFMStateMachine() { NotBuilt("DFMStateMachine.UpdateOfDFMStateMachine"); }
