#include "engine/object/Tasks.h"

#include "engine/type/Log.h"

void Tasks::AfterFixedStep() { NotBuilt("Tasks.AfterFixedStep"); }
void Tasks::RunNamedCalls() { NotBuilt("Tasks.RunNamedCalls"); }
void Tasks::AfterUpdate() { NotBuilt("Tasks.AfterUpdate"); }
void Tasks::EndOfFrame() { NotBuilt("Tasks.EndOfFrame"); }
void Tasks::StopTasks(Component&) { NotBuilt("Tasks.StopTasks"); }
void Tasks::StopAll(Component&) { NotBuilt("Tasks.StopAll"); }
