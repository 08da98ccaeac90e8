#include "local/Tickets.h"

#include "engine/asset/Identifiers.h"

Dictionary Tickets::Issue(int player, const std::string& device) {
  const auto ticket = std::make_shared<Holders>(Holders{{NewIdentifier(), NewIdentifier()}, player, device});
  const std::lock_guard guard(_lock);
  std::erase_if(_valid, [=](const auto& entry) { return entry.second->Player == player; });
  _valid[ticket->Id] = ticket;
  return {{"id", ticket->Id}, {"key", ticket->Key}};
}

bool Tickets::Has(int player) const {
  const std::lock_guard guard(_lock);
  return std::ranges::any_of(_valid, [=](const auto& entry) { return entry.second->Player == player; });
}
std::shared_ptr<Tickets::Holders> Tickets::Find(const std::string& id) const {
  const std::lock_guard guard(_lock);
  const auto found = _valid.find(id);
  return found == _valid.end() ? nullptr : found->second;
}
