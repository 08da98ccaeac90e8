/*
 * Keeps two maps, from user ids to numbers and back: the first makes the answer for an id
 * repeatable, the second shows which numbers are taken. Reset, or Update for this user, has to run
 * before IsPlayer can recognise the player.
 */
#include "core/HashCodeMgr.h"

#include "core/Identifys.h"
#include "engine/asset/Identifiers.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"

int HashCodeMgr::PlayerHashCode = 0;
std::unordered_map<std::string, int> HashCodeMgr::_userIdHashCode;
std::unordered_map<int, std::string> HashCodeMgr::_hashCodeUserId;

int HashCodeMgr::GetHashCode(const std::string& userId) {
  if (const auto known = _userIdHashCode.find(userId); known != _userIdHashCode.end()) return known->second;

  uint32_t code = 0;  // it wraps around
  // "ab" gives 97 * 31 + 98 = 3105.
  for (const char16_t unit : ToUtf16(userId)) code = code * 31 + unit;
  // 0 and numbers in use move on by random steps until one is free.
  while (code == 0 || _hashCodeUserId.contains(static_cast<int>(code))) {
    code += static_cast<uint32_t>(Random::Range(1, std::numeric_limits<int>::max()));
  }
  _userIdHashCode[userId] = static_cast<int>(code);
  _hashCodeUserId[static_cast<int>(code)] = userId;
  return static_cast<int>(code);
}
int HashCodeMgr::GetHashCode() { return GetHashCode(NewIdentifier()); }

bool HashCodeMgr::IsPlayer(int hashCode) { return hashCode == PlayerHashCode; }

void HashCodeMgr::Update(int hashCode, const std::string& userId) {
  if (userId == Identifys::UserId()) PlayerHashCode = hashCode;
  _userIdHashCode[userId] = hashCode;
  _hashCodeUserId[hashCode] = userId;
}

void HashCodeMgr::Reset() {
  _userIdHashCode.clear();
  _hashCodeUserId.clear();
  // Comes after the clearing, which would otherwise drop the new number from the maps.
  PlayerHashCode = GetHashCode(Identifys::UserId());
}
