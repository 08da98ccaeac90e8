#include "engine/type/Func.h"

#include "engine/type/Error.h"

void ThrowEmptyCallback() { throw NullReference("A callback was called that is not set."); }
