/*
 * Numbers the languages from 0 in the order of the table in SystemLanguage.cpp, so that a value
 * doubles as a row number there.
 */
#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

enum class SystemLanguage {
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    // Also the answer for a Chinese locale other than zh_CN and zh_TW, such as zh_HK.
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    ChineseSimplified,
    ChineseTraditional,
    // Must stay last, as its value is the number of languages before it.
    Unknown
};

/// The language of a locale such as "de_CH".
SystemLanguage LanguageOfLocale(std::string_view locale) noexcept;

/// The member's name.
std::string_view ToString(SystemLanguage language) noexcept;

}  // namespace Ostrel
