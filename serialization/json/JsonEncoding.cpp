/*
 * Drops a UTF-8 mark by narrowing the view, and decodes the text only if it finds another mark.
 */
#include "serialization/json/JsonEncoding.h"

#include "support/text/Text.h"

namespace Ovrin {

std::string_view WithoutByteOrderMark(std::string_view text, std::string& converted) {
    if (text.starts_with("\xEF\xBB\xBF")) return text.substr(3);
    // FF FE also begins the little-endian mark of UTF-32, FF FE 00 00. The last mark needs its
    // length, since its zeros would end the literal.
    const bool hasOtherMark = text.starts_with("\xFF\xFE") || text.starts_with("\xFE\xFF") ||
                              text.starts_with(std::string_view("\0\0\xFE\xFF", 4));
    if (!hasOtherMark) return text;
    converted = DecodeFile(text, InvalidText::Throw);
    return converted;
}

}  // namespace Ovrin
