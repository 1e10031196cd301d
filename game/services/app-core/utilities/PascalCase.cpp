/*
 * Copies the text byte by byte, adding a blank before A to Z if the byte before belonged to a
 * word.
 */
#include "game/services/app-core/utilities/PascalCase.h"

#include <cctype>

namespace Havrel {

std::string PascalCaseToSpaceSeparatedString(std::string_view text) {
    constexpr unsigned char FirstBeyondAscii = 0x80;
    std::string spaced;
    bool isInWord = false;
    for (const unsigned char byte : text) {
        if (isInWord && byte >= 'A' && byte <= 'Z') spaced += ' ';
        spaced += static_cast<char>(byte);
        // Every byte of a non-ASCII letter counts as part of a word.
        isInWord = byte >= FirstBeyondAscii || byte == '_' || std::isalnum(byte);
    }
    return spaced;
}

}  // namespace Havrel
