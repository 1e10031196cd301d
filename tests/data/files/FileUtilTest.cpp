/*
 * Checks reading from disk and over HTTP, where a file that cannot be had gives nullopt.
 */
#include <fstream>
#include <gtest/gtest.h>

#include "data/files/FileUtil.h"
#include "engine/loop/FrameLoop.h"
#include "tests/kit/LocalServer.h"

namespace Havrel {
namespace {

TEST(FileUtil, ReadsFilesOfTheGame) {
    Platform platform;
    platform.DataFolder = testing::TempDir();
    const FrameLoop frames(platform);
    const std::string path = FileUtil::FromStreamingAssets("details.json");
    // The temporary stream closes at the end of this statement, so the bytes are on disk before
    // they are read. GetFileText drops the UTF-8 byte order mark, GetFileData keeps it.
    std::ofstream(path) << "\xEF\xBB\xBF{}";
    EXPECT_EQ(FileUtil::GetFileText(path), "{}");
    EXPECT_EQ(FileUtil::GetFileData("file://" + path), "\xEF\xBB\xBF{}");
    EXPECT_EQ(FileUtil::GetFileData(path + ".none"), std::nullopt);
    std::remove(path.c_str());
}

TEST(FileUtil, TakesNoErrorPageForTheFile) {
    const FrameLoop frames;
    const LocalServer server([](const std::string& request) {
        // The 404 answer has a body too, which must not pass for the file's content.
        return request.starts_with("GET /there") ? LocalServer::Respond("200 OK", "text")
                                                 : LocalServer::Respond("404 Not Found", "a page");
    });
    EXPECT_EQ(FileUtil::GetFileText(server.Url("/there")), "text");
    EXPECT_EQ(FileUtil::GetFileText(server.Url("/gone")), std::nullopt);
}

}  // namespace
}  // namespace Havrel
