#pragma once

/// The simplified form of a traditional Chinese character; any other character as it is.
char16_t Simplified(char16_t character);
