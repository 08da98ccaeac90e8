#pragma once

class Component;

/// How the frame drives tasks and named calls. Each kind runs in the order in which it was made.
namespace Tasks {
/// Step 3: those that wait for a fixed step.
void AfterFixedStep();
/// Step 6: named calls.
void RunNamedCalls();
/// Step 6: tasks whose wait is over.
void AfterUpdate();
/// Step 10.
void EndOfFrame();
/// Its object became inactive.
void StopTasks(Component& component);
/// It is destroyed: its named calls end too.
void StopAll(Component& component);
}  // namespace Tasks
