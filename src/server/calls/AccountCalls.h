#pragma once
#include "server/calls/Client.h"

/// Calls that say which accounts are the player's, or let others in. They are sent only when they come from here: a
/// server's script may have their names, too.
Future<JsonRPCResult> RequestOfAccount(const std::string& method, const List& values = {});
/// Whether a call is one of these, and has come another way.
bool IsStray(const JsonRPCParam& call);
