/*
 * Loads files through the game's CdnLoader from a server route that answers with the path it was
 * asked for, so a text shows which file was delivered. The server's journal tells whether a
 * request was made at all.
 */
#include <gmock/gmock.h>

#include "game/services/app-core/cdn/CdnLoader.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

struct Cdn : testing::Test {
    Cdn() {
        Game.Server.Run(0, [](StandIn::Call& call) {
            call.World.Commands.Web.AddRoute(
                {"news", "/cdn/news/", [](StandIn::Call&, const StandIn::WebAsk& ask) {
                     return StandIn::WebAnswer{.Body = ask.Path, .Headers = {{"ETag", ask.Path}}};
                 }});
        });
        Game.Start();
        // Drops what the start itself asked for, so that the counts below begin at zero.
        Game.Server.Journal.Clear();
    }

    std::string Text(std::string path) {
        const CdnLoader::File file =
            Game.Ended(Game.Get<CdnLoader>()->LoadTextAsync(std::move(path))).Result();
        return file ? *file : "(none)";
    }

    TestGame Game;
};

TEST_F(Cdn, FilesOfOneNameInDifferentFoldersStayApart) {
    EXPECT_EQ(Text("news/may/top.txt"), "/cdn/news/may/top.txt");
    EXPECT_EQ(Text("news/june/top.txt"), "/cdn/news/june/top.txt");
    // From here the server refuses, so the third read can only come from the cache. It must give
    // the text of May, although June's file has the same name and was stored later.
    Game.Server.Faults.Refuse("news", "503");
    EXPECT_EQ(Text("news/may/top.txt"), "/cdn/news/may/top.txt");
}

TEST_F(Cdn, APathThatLeadsOutOfTheCacheIsNotAskedFor) {
    // An absolute path, one that climbs and comes back, one that ends in a dot and one without a
    // file name. Even "news/../news/a.txt", which would end up inside the folder, is turned down
    // before a request is made.
    for (const char* const path : {"/cdn/news/a.txt", "news/../news/a.txt", "news/.", "news/"})
        EXPECT_EQ(Text(path), "(none)") << path;
    EXPECT_EQ(Game.Server.Journal.Count("news") + Game.Server.Journal.Count("cdn"), 0u);
    EXPECT_THROW(Game.Get<CdnLoader>()->Init("file:///etc", "sample"), ArgumentException);
}

TEST_F(Cdn, WhatIsNoPictureGivesNone) {
    // The route sends plain text as the body, so decoding fails. The result is empty and the
    // failure goes to the log with the path.
    EXPECT_FALSE(Game.Ended(Game.Get<CdnLoader>()->LoadImageAsync("news/banner.pvr")).Result());
    EXPECT_THAT(Game.Log.Messages, testing::Contains(testing::HasSubstr("news/banner.pvr failed.")));
}

}  // namespace
}  // namespace Havrel
