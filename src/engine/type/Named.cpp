#include "engine/type/Named.h"

#include "engine/type/Type.h"

Ref<Object> MakeObject(const Type& type) { return type.Make(); }
