/*
 * Translates between locales, languages and names by way of one table whose row numbers are the
 * values of SystemLanguage. LanguageOfLocale searches the table and turns the position it finds
 * into the language, while ToString uses the language as an index. What has no row comes out as
 * Unknown in both.
 */
#include "engine/application/SystemLanguage.h"

#include <algorithm>
#include <iterator>

namespace Ostrel {
namespace {

struct CodeRow {
    std::string_view Name;
    std::string_view Locale;
};

// In the order of the enumeration.
constexpr CodeRow Languages[] = {{"Afrikaans", "af"},
                                 {"Arabic", "ar"},
                                 {"Basque", "eu"},
                                 {"Belarusian", "be"},
                                 {"Bulgarian", "bg"},
                                 {"Catalan", "ca"},
                                 {"Chinese", "zh"},
                                 {"Czech", "cs"},
                                 {"Danish", "da"},
                                 {"Dutch", "nl"},
                                 {"English", "en"},
                                 {"Estonian", "et"},
                                 {"Faroese", "fo"},
                                 {"Finnish", "fi"},
                                 {"French", "fr"},
                                 {"German", "de"},
                                 {"Greek", "el"},
                                 {"Hebrew", "he"},
                                 {"Hungarian", "hu"},
                                 {"Icelandic", "is"},
                                 {"Indonesian", "id"},
                                 {"Italian", "it"},
                                 {"Japanese", "ja"},
                                 {"Korean", "ko"},
                                 {"Latvian", "lv"},
                                 {"Lithuanian", "lt"},
                                 {"Norwegian", "nb"},
                                 {"Polish", "pl"},
                                 {"Portuguese", "pt"},
                                 {"Romanian", "ro"},
                                 {"Russian", "ru"},
                                 {"SerboCroatian", "hr"},
                                 {"Slovak", "sk"},
                                 {"Slovenian", "sl"},
                                 {"Spanish", "es"},
                                 {"Swedish", "sv"},
                                 {"Thai", "th"},
                                 {"Turkish", "tr"},
                                 {"Ukrainian", "uk"},
                                 {"Vietnamese", "vi"},
                                 {"ChineseSimplified", "zh_CN"},
                                 {"ChineseTraditional", "zh_TW"}};
// Catches a row that was added or left out: Unknown has the value 42, and there must be 42 rows.
// Two rows that changed places would go unnoticed.
static_assert(std::size(Languages) == static_cast<std::size_t>(SystemLanguage::Unknown));

}  // namespace

SystemLanguage LanguageOfLocale(std::string_view locale) noexcept {
    // The whole locale is tried first, so that zh_TW gives ChineseTraditional; by its first part
    // alone it would be Chinese.
    auto row = std::ranges::find(Languages, locale, &CodeRow::Locale);
    // Cuts off the region, so that de_CH becomes de. Without an underscore, find gives npos and
    // the same text is searched again.
    if (row == std::end(Languages))
        row = std::ranges::find(Languages, locale.substr(0, locale.find('_')), &CodeRow::Locale);
    // For de the row number is 15, which is German. A failed search ends one past the last row, at
    // 42, which is Unknown.
    return static_cast<SystemLanguage>(row - std::begin(Languages));
}

std::string_view ToString(SystemLanguage language) noexcept {
    const auto index = static_cast<std::size_t>(language);
    // Unknown and values outside the enumeration have no row; a negative one turns into a huge
    // index and fails the same test.
    return index < std::size(Languages) ? Languages[index].Name : "Unknown";
}

}  // namespace Ostrel
