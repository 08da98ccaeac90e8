/*
 * Writes a weapon's id, kind and attributes, these as JSON, into one text.
 */
#include "config/weapons/WeaponAttr.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

std::string WeaponAttr::ToString() const {
  return Format("Id : {0}, WType : {1}, Attr :{2} ", Id, WType, Json::Write(ToValue(Attr)));
}
