/*
 * Reports recording as unsupported and never running, and ignores requests to start or stop.
 */
#include "platform/Recorder.h"

bool Recorder::Supported() { return false; }
bool Recorder::Recording() { return false; }
void Recorder::Start() {}
void Recorder::Stop() {}
