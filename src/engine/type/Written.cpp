/*
 * Supplies the untemplated halves of the header's checks: naming an unwritten class for the log,
 * and making an object.
 */
#include "engine/type/Written.h"

#include "engine/type/Log.h"
#include "engine/type/Type.h"

void LogUnwritten(std::string_view function) {
  // "... [T = BulletinProfile]" is cut to "BulletinProfile]" here, and the next step drops the
  // bracket.
  function.remove_prefix(function.rfind(' ') + 1);
  function.remove_suffix(1);
  NotBuilt(std::string(function).c_str());
}

Ref<Object> MakeObject(const Type& type) { return type.Make(); }
