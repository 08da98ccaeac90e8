#include "text/KoreanParticles.h"

#include "engine/text/Text.h"

enum class Sound { Unknown, Vowel, L, Consonant };

static Sound LastSound(char16_t sign) {
  constexpr char16_t kFirst = u'가', kLast = u'힣';
  constexpr int kEndings = 28, kL = 8;
  if (sign >= kFirst && sign <= kLast) {
    const int ending = (sign - kFirst) % kEndings;
    return ending == 0 ? Sound::Vowel : ending == kL ? Sound::L : Sound::Consonant;
  }
  static constexpr Sound kDigits[] = {Sound::Consonant, Sound::L,         Sound::Vowel, Sound::Consonant, Sound::Vowel,
                                      Sound::Vowel,     Sound::Consonant, Sound::L,     Sound::L,         Sound::Vowel};
  return sign >= '0' && sign <= '9' ? kDigits[sign - '0'] : Sound::Unknown;
}

/// The last sound of the word that the text ends with; tags, quotes and brackets behind it have none.
static Sound LastSound(std::u16string_view text) {
  while (!text.empty()) {
    const char16_t sign = text.back();
    if (sign == '>' && text.rfind('<') != text.npos) {
      text = text.substr(0, text.rfind('<'));
    } else if (std::u16string_view(u"\"'”’»)]").find(sign) != std::u16string_view::npos) {
      text.remove_suffix(1);
    } else {
      return LastSound(sign);
    }
  }
  return Sound::Unknown;
}

std::string ChooseParticles(const std::string& text) {
  struct Particle {
    std::u16string_view Both, AfterVowel, AfterConsonant;
    bool IsLLikeVowel;
  };
  static constexpr Particle kParticles[] = {{u"을(를)", u"를", u"을", false}, {u"(으)로", u"로", u"으로", true}};
  std::u16string result = ToUtf16(text);
  for (const Particle& particle : kParticles) {
    for (size_t at = 0; (at = result.find(particle.Both, at)) != result.npos; at++) {
      const Sound sound = LastSound(std::u16string_view(result).substr(0, at));
      if (sound == Sound::Unknown) continue;
      const bool isVowel = sound == Sound::Vowel || (sound == Sound::L && particle.IsLLikeVowel);
      result.replace(at, particle.Both.size(), isVowel ? particle.AfterVowel : particle.AfterConsonant);
    }
  }
  return ToUtf8(result);
}
