/*
 * Checks where the game's folders come from: plain platform settings on a desktop, or method calls
 * on an activity object on a phone. Phone stands in for that activity and answers from a table of
 * method names. Each FrameLoop is built with a platform, which the static PathFinder functions
 * then consult, so a loop has to exist while they are called.
 */
#include <gtest/gtest.h>
#include <map>

#include "core/errors/Errors.h"
#include "engine/application/AndroidUtilities.h"
#include "engine/application/PathFinder.h"
#include "engine/application/PlatformObject.h"
#include "engine/loop/FrameLoop.h"

namespace Ovrin {
namespace {

using Ostrel::PlatformObject;

/// Answers each method with a file of that path, if there is one.
struct Phone : PlatformObject {
    // The transparent comparison lets find take a string_view without building a string first.
    std::map<std::string, std::string, std::less<>> Files;

    Value Call(std::string_view method, const std::vector<Value>& arguments) override {
        struct File : PlatformObject {
            std::string Path;
            Value Call(std::string_view, const std::vector<Value>&) override { return Path; }
        };
        EXPECT_EQ(arguments.size(), method == "getExternalFilesDir" ? 1u : 0u);
        const auto found = Files.find(method);
        // An empty value means that the phone has no such folder; PathFinder turns it into
        // nullopt.
        if (found == Files.end()) return {};
        auto file = std::make_shared<File>();
        file->Path = found->second;
        return std::shared_ptr<PlatformObject>(file);
    }
};

TEST(PathFinder, AsksThePhoneWhereThereIsOne) {
    Ostrel::Platform platform;
    // Paths come back normalised: the parent step is resolved, and the trailing slash of the cache
    // folder is dropped.
    platform.DataFolder = "/game/bin/..";
    platform.TemporaryCacheFolder = "/cache/";
    {
        // Kept in a block of its own, so that this loop has ended before the one with the phone
        // begins.
        const Ostrel::FrameLoop desktop(platform);
        EXPECT_EQ(PathFinder::Data(), "/game");
        EXPECT_EQ(PathFinder::TemporaryCacheInternal(), "/cache");
        EXPECT_EQ(PathFinder::TemporaryCacheExternal(), std::nullopt);
        EXPECT_THROW(PathFinder::PersistentData(), NotSupportedException);
        EXPECT_THROW(AndroidUtilities::GetApplicationContext(), InvalidOperationException);
    }
    const auto phone = std::make_shared<Phone>();
    phone->Files = {{"getFilesDir", "/phone/files"}, {"getExternalFilesDir", "/card/files"}};
    platform.Activity = phone;
    const Ostrel::FrameLoop loop(platform);
    EXPECT_EQ(PathFinder::PersistentDataInternal(), "/phone/files");
    EXPECT_EQ(PathFinder::PersistentDataExternal(), "/card/files");
    EXPECT_EQ(PathFinder::TemporaryCacheExternal(), std::nullopt);
}

}  // namespace
}  // namespace Ovrin
