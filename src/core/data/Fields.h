#pragma once
#include "engine/type/Type.h"

/// Shows `visit` the fields of a class, then those of its bases, each with the object as the declaring class sees it.
template <class F>
void VisitFields(const Type& type, void* object, const F& visit) {
  for (const Field& field : type.Fields) visit(field, object);
  for (const Type::Base& base : type.Bases) VisitFields(base.Type(), base.Cast(object), visit);
}
