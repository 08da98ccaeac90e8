#pragma once
#include "ui/pages/TipsMar.h"

class JsonRPCResult;

/// Tells the player why a call has failed. Of a lost connection he knows already.
void TellFailure(const JsonRPCResult& result, TipsType type = TipsType::Common);
