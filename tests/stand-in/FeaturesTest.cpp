/*
 * Reads the message schema line by line and checks that the commands added by AddFeatures cover
 * each name that the schema declares as a command.
 */
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

#include "stand-in/Features.h"
#include "tests/kit/ProjectFolder.h"

namespace StandIn {
namespace {

TEST(Features, AnswerEveryCommandOfTheSchema) {
    Commands commands;
    AddFeatures(commands);
    int found = 0;
    for (const auto& entry : std::filesystem::directory_iterator(ProjectFolder() / "data/schema/messages")) {
        std::ifstream file(entry.path());
        for (std::string line; std::getline(file, line);) {
            std::string keyword;
            std::string name;
            std::istringstream(line) >> keyword >> name;
            if (keyword != "command") continue;
            ++found;
            EXPECT_TRUE(commands.Find(name)) << name;
        }
    }
    // Without this, a folder without any command line would let the test pass with nothing
    // checked.
    EXPECT_GT(found, 0);
}

}  // namespace
}  // namespace StandIn
