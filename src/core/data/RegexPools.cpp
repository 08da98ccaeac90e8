#include "core/data/RegexPools.h"

const Pattern RegexPools::SpoilerRegex(R"(\w+_Spoiler)");
const Pattern RegexPools::SpoilerLRegex(R"(\w+_SpoilerL)");
const Pattern RegexPools::SpoilerRRegex(R"(\w+_SpoilerR)");
const Pattern RegexPools::WingQRegex(R"(\w+_WingQ[LR]$)");
const Pattern RegexPools::WingMRegex(R"(\w+_Wing.*[LR]$)");
const Pattern RegexPools::TailHRegex(R"(\w+_TailH[LR])");
const Pattern RegexPools::TailVRegex(R"(\w+_TailV)");
const Pattern RegexPools::WordRegex(R"(\p{Cs})");
const Pattern RegexPools::PhoneNumberRegex(R"(^[1]+[3-8]+\d{9})");
const Pattern RegexPools::GiftCodeRegex("^[0-9a-zA-Z]{10}$");
const Pattern RegexPools::TimeFormatRegex(
    "^(((20[0-3][0-9]-(0[13578]|1[02])-(0[1-9]|[12][0-9]|3[01]))|(20[0-3][0-9]-(0[2469]|11)-(0[1-9]|[12][0-9]|30))) "
    "(20|21|22|23|[0-1][0-9]):[0-5][0-9]:[0-5][0-9])$");
