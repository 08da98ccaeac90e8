#pragma once
#include <span>
#include <string>
#include <string_view>

class Value;

// Texts as players read them and files hold them: no locale anywhere, always a decimal point.

/// The shortest text with up to 7 (float) or 15 (double) digits: "0.1", "1E-05", "Infinity".
std::string NumberText(float value);
std::string NumberText(double value);
/// A fixed number of decimals, rounded from those 7 or 15 digits, halves away from zero: 2.25 gives "2.3".
std::string FixedText(float value, int decimals);
std::string FixedText(double value, int decimals);

/// Lengths, positions, cuts and hashes of the game count 16-bit units: texts are converted at the edge. What is no
/// valid text becomes U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
