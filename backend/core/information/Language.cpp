/*
 * Turns languages into codes, and names into languages. IsoCodes has an entry for each enumerator
 * and is read by its number; Supported lists only the languages that the backend has, and is
 * searched. GetLanguageTag and GetLoginCountryCode share that search through CodesOf and differ
 * only in the column they return. Asking IsSupported first avoids the exception that CodesOf
 * throws for the rest.
 */
#include "backend/core/information/Language.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>

#include "core/errors/EnumName.h"
#include "core/errors/Errors.h"

namespace OvrinNet::LanguageHelper {

namespace {

// clang-format off
constexpr std::array<std::string_view, static_cast<std::size_t>(Language::Zulu) + 1> IsoCodes{
    "ab", "aa", "af", "ak", "sq", "am", "ar", "an", "hy", "as", "av", "ae", "ay", "az", "bm", "ba", "eu",
    "be", "bn", "bh", "bi", "bs", "br", "bg", "my", "ca", "ch", "ce", "ny", "zh", "zh", "zh", "cv", "kw",
    "co", "cr", "hr", "cs", "da", "dv", "nl", "dz", "en", "eo", "et", "ee", "fo", "fj", "fi", "fr", "ff",
    "gl", "ka", "de", "el", "gn", "gu", "ht", "ha", "he", "hz", "hi", "ho", "hu", "ia", "id", "ie", "ga",
    "ig", "ik", "io", "is", "it", "iu", "ja", "jv", "kl", "kn", "kr", "ks", "kk", "km", "ki", "rw", "ky",
    "kv", "kg", "ko", "ku", "kj", "la", "lb", "lg", "li", "ln", "lo", "lt", "lu", "lv", "gv", "mk", "mg",
    "ms", "ml", "mt", "mi", "mr", "mh", "mn", "na", "nv", "nd", "ne", "ng", "nb", "nn", "no", "ii", "nr",
    "oc", "oj", "cu", "om", "or", "os", "pa", "pi", "fa", "pl", "ps", "pt", "qu", "rm", "rn", "ro", "ru",
    "sa", "sc", "sd", "se", "sm", "sg", "sr", "gd", "sn", "si", "sk", "sl", "so", "st", "es", "su", "sw",
    "ss", "sv", "ta", "te", "tg", "th", "ti", "bo", "tk", "tl", "tn", "to", "tr", "ts", "tt", "tw", "ty",
    "ug", "uk", "ur", "uz", "ve", "vi", "vo", "wa", "cy", "wo", "fy", "xh", "yi", "yo", "za", "zu",
};
// clang-format on

struct Codes {
    Language Of;
    std::string_view Tag;
    std::string_view Login;
};

// IsSupported tests for a row here, so adding one makes a language available. Chinese without a
// script has none, only its two scripts do.
constexpr std::array Supported{
    Codes{Language::ChineseSimplified, "zh-HANS", "zh-Hans"},
    Codes{Language::ChineseTraditional, "zh-HANT", "zh-Hant"},
    Codes{Language::Dutch, "nl-NL", "nl"},
    Codes{Language::English, "en-US", "en"},
    Codes{Language::French, "fr-FR", "fr"},
    Codes{Language::German, "de-DE", "de"},
    Codes{Language::Italian, "it-IT", "it"},
    Codes{Language::Japanese, "jp-JP", "jp"},
    Codes{Language::Korean, "ko-KO", "ko"},
    Codes{Language::Polish, "pl-PL", "pl"},
    Codes{Language::Portuguese, "pt-BR", "pt-br"},
    Codes{Language::Russian, "ru-RU", "ru"},
    Codes{Language::Spanish, "es-ES", "es"},
};
// Kept out of Supported, where the search by language would stop at the first English row and
// never reach it.
constexpr Codes British{Language::English, "en-UK", "en-GB"};

// There are more of them than `EnumName` knows.
const auto& Names() { return EnumNames<Language, IsoCodes.size()>(); }

// The variation matters only for English with GB. English with US, None or nothing gives en-US,
// and French with GB still gives fr-FR.
const Codes& CodesOf(Language language, std::optional<CountryLanguageVariation> variation) {
    if (language == Language::English && variation == CountryLanguageVariation::GB) return British;
    const auto found = std::ranges::find(Supported, language, &Codes::Of);
    if (found == Supported.end())
        throw NotSupportedException(
            fmt::format("The language {} is not supported", Names().at(static_cast<std::size_t>(language))));
    return *found;
}

}  // namespace

bool IsSupported(Language language) { return std::ranges::count(Supported, language, &Codes::Of) > 0; }

// Works for unsupported languages too. English is number 42 and gives en; a negative number
// becomes a huge index in the cast and is refused like one past Zulu.
std::string_view GetISO639_1(Language language) {
    const auto index = static_cast<std::size_t>(language);
    if (index >= IsoCodes.size()) throw ArgumentOutOfRangeException("language");
    return IsoCodes[index];
}

// The match is exact, case included. The position found is the enumerator's number: Afar is at 1.
std::optional<Language> FromName(std::string_view name) {
    const auto found = std::ranges::find(Names(), name);
    if (found == Names().end()) return std::nullopt;
    return static_cast<Language>(found - Names().begin());
}

std::string_view GetLanguageTag(Language language, std::optional<CountryLanguageVariation> variation) {
    return CodesOf(language, variation).Tag;
}

std::string_view GetLoginCountryCode(Language language, std::optional<CountryLanguageVariation> variation) {
    return CodesOf(language, variation).Login;
}

}  // namespace OvrinNet::LanguageHelper
