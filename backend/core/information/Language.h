#pragma once

#include <optional>
#include <string_view>

#include "core/Namespaces.h"

namespace OvrinNet {

/// The languages of ISO 639-1, and the two Chinese scripts.
// clang-format off
enum class Language {
    Abkhazian, Afar, Afrikaans, Akan, Albanian, Amharic, Arabic, Aragonese, Armenian, Assamese, Avaric,
    Avestan, Aymara, Azerbaijani, Bambara, Bashkir, Basque, Belarusian, Bengali, Bihari, Bislama, Bosnian,
    Breton, Bulgarian, Burmese, Catalan, Chamorro, Chechen, Chichewa, Chinese, ChineseSimplified,
    ChineseTraditional, Chuvash, Cornish, Corsican, Cree, Croatian, Czech, Danish, Divehi, Dutch,
    Dzongkha, English, Esperanto, Estonian, Ewe, Faroese, Fijian, Finnish, French, Fulah, Galician,
    Georgian, German, Greek, Guarani, Gujarati, Haitian, Hausa, Hebrew, Herero, Hindi, HiriMotu,
    Hungarian, Interlingua, Indonesian, Interlingue, Irish, Igbo, Inupiaq, Ido, Icelandic, Italian,
    Inuktitut, Japanese, Javanese, Kalaallisut, Kannada, Kanuri, Kashmiri, Kazakh, CentralKhmer, Kikuyu,
    Kinyarwanda, Kirghiz, Komi, Kongo, Korean, Kurdish, Kuanyama, Latin, Luxembourgish, Ganda, Limburgan,
    Lingala, Lao, Lithuanian, LubaKatanga, Latvian, Manx, Macedonian, Malagasy, Malay, Malayalam, Maltese,
    Maori, Marathi, Marshallese, Mongolian, Nauru, Navajo, NorthNdebele, Nepali, Ndonga, NorwegianBokmal,
    NorwegianNynorsk, Norwegian, SichuanYi, SouthNdebele, Occitan, Ojibwa, ChurchSlavic, Oromo, Oriya,
    Ossetian, Punjabi, Pali, Persian, Polish, Pashto, Portuguese, Quechua, Romansh, Rundi, Romanian,
    Russian, Sanskrit, Sardinian, Sindhi, NorthernSami, Samoan, Sango, Serbian, Gaelic, Shona, Sinhala,
    Slovak, Slovenian, Somali, SouthernSotho, Spanish, Sundanese, Swahili, Swati, Swedish, Tamil, Telugu,
    Tajik, Thai, Tigrinya, Tibetan, Turkmen, Tagalog, Tswana, Tonga, Turkish, Tsonga, Tatar, Twi,
    Tahitian, Uighur, Ukrainian, Urdu, Uzbek, Venda, Vietnamese, Volapuk, Walloon, Welsh, Wolof,
    WesternFrisian, Xhosa, Yiddish, Yoruba, Zhuang, Zulu,
};
// clang-format on

enum class CountryLanguageVariation { None, GB, US };

namespace LanguageHelper {

/// Whether the backend has texts in it.
bool IsSupported(Language language);

std::string_view GetISO639_1(Language language);
/// By its name in the enumeration.
std::optional<Language> FromName(std::string_view name);

/// The backend's own codes, not all of which are those of ISO. A `NotSupportedException` for a language that
/// it doesn't have.
std::string_view GetLanguageTag(Language language, std::optional<CountryLanguageVariation> variation = {});
std::string_view GetLoginCountryCode(Language language,
                                     std::optional<CountryLanguageVariation> variation = {});

}  // namespace LanguageHelper
}  // namespace OvrinNet
