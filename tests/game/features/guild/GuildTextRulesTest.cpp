/*
 * Checks, case by case, which fault CheckGuildAlias finds in a guild's name and which text it
 * leaves.
 */
#include <gmock/gmock.h>

#include "game/features/guild/editor/GuildTextRules.h"

namespace Havrel {
namespace {

TEST(GuildTextRules, ANameIsMendedWhereThatCanBeDone) {
    using enum CheckedText::Fault;
    using enum TextStage;
    // A blank at the end passes while typing, since a second word may follow, and is removed at
    // the final stage. One fault is told per text: "Ea  " is too short, and its blanks stay.
    const struct {
        std::string Written;
        TextStage Stage;
        CheckedText::Fault Found;
        std::string Kept;
    } cases[] = {
        {"Early Larks", Final, None, "Early Larks"},
        {"Early ", Typing, None, "Early "},
        {"Early ", Final, TooManySpaces, "Early"},
        {" Early   Larks", Typing, TooManySpaces, "Early Larks"},
        {"Ea  ", Typing, TooShort, "Ea  "},
        {"<b>Larks", Typing, InvalidCharacters, "bLarks"},
        {"Larks\xF0\x9F\x90\xA6", Typing, InvalidCharacters, "Larks"},
        {std::string(40, 'a'), Typing, TooLong, std::string(25, 'a')},
    };
    for (const auto& [written, stage, found, kept] : cases) {
        const CheckedText checked = CheckGuildAlias(written, stage);
        EXPECT_EQ(std::pair(checked.Found, checked.Text), std::pair(found, kept)) << written;
    }
}

}  // namespace
}  // namespace Havrel
