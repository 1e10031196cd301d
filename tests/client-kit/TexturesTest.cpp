/*
 * Builds small PVR containers in memory, checks how they are decoded, and then serves them from a
 * local server to test the cache around them. Each cache test sends a request through the facade,
 * runs frames until the completion callback fires, and examines the asset it delivered. The
 * server's request count tells a download from a hit in memory or on disk.
 */
#include <atomic>
#include <gmock/gmock.h>

#include "client-kit/textures/LocalTextureFile.h"
#include "client-kit/textures/PvrImage.h"
#include "client-kit/textures/PvrManagerFacade.h"
#include "client-kit/textures/PvrRuntimeUtils.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "engine/objects/GameObject.h"
#include "tests/engine/kit/StepUntil.h"
#include "tests/kit/LocalServer.h"
#include "tests/kit/TemporaryFolder.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

using namespace std::string_literals;

struct Header {
    std::uint32_t Format = 27;
    std::uint32_t Height = 8;
    std::uint32_t Width = 12;
    std::uint32_t MetadataSize = 0;
    bool IsReversed = false;
};

// The header is 13 words, or 52 bytes, and the default payload has one byte for each of the 12 by
// 8 pixels, 148 bytes in all. Shifting the bytes out by hand keeps the result independent of the
// host: a width of 12 becomes 0c 00 00 00, or 00 00 00 0c when reversed.
std::string Container(Header header = {}, const std::string& rest = std::string(96, 'x')) {
    std::string bytes;
    for (const std::uint32_t word : {0x03525650u, 0u, header.Format, 0u, 0u, 0u, header.Height, header.Width,
                                     1u, 1u, 1u, 1u, header.MetadataSize}) {
        for (int byte = 0; byte < 4; ++byte)
            bytes += static_cast<char>(word >> 8 * (header.IsReversed ? 3 - byte : byte));
    }
    return bytes + rest;
}

TEST(PvrContainers, AreReadInEitherByteOrder) {
    for (const bool isReversed : {false, true}) {
        const auto container =
            Container({.MetadataSize = 4, .IsReversed = isReversed}, "meta" + std::string(96, 'x'));
        const auto texture = SpriteOfPvr(container, "cdn:a")->GetTexture();
        // The local form starts with three little-endian words, the first two being width and
        // height, and the metadata is gone. The s suffix is essential, since a plain literal would
        // end at its first zero byte.
        EXPECT_EQ(PvrRuntimeUtils::GenerateLocalData(RawTexture::Of(*texture)),
                  "\x0c\0\0\0\x08\0\0\0\x30\0\0\0"s + std::string(96, 'x'));
    }
    EXPECT_EQ(PvrRuntimeUtils::UIntToTextureFormat(23), PvrTextureFormat::Etc2Rgba8);
    EXPECT_EQ(PvrRuntimeUtils::UIntToTextureFormat(24), PvrTextureFormat::Etc2Rgba1);
}

TEST(PvrContainers, FailCleanlyWhenTheyAreShortOrLie) {
    const std::string whole = Container();
    for (std::size_t size = 0; size < whole.size(); ++size)
        EXPECT_THROW(SpriteOfPvr(whole.substr(0, size), ""), Exception) << size;
    // The width 0x8000000c times 8 wraps to 96 in 32 bits, which is exactly the payload's size, so
    // a size check in 32-bit arithmetic would accept it.
    for (const Header header : {Header{.MetadataSize = 0xffffffff}, Header{.Format = 28}, Header{.Width = 0},
                                Header{.Width = 0x8000000c}, Header{.Height = 8192, .Width = 8192}})
        EXPECT_THROW(SpriteOfPvr(Container(header), ""), Exception);
    EXPECT_THROW(SpriteOfPvr("\x89PNG" + whole, ""), InvalidDataException);
}

class PvrCache : public testing::Test {
protected:
    PvrCache() {
        Cache.Initialize({.CertificateHandler = "", .CoroutineManager = RuntimeHook::StartCoroutine});
    }

    Platform WithFolder() const {
        Platform platform;
        platform.PersistentDataFolder = Data;
        return platform;
    }

    // Takes a path on the server as the URL and returns the reported success. The callback writes
    // to a local variable, so the frames must run until it has fired.
    bool Load(PvrLoadInfos request) {
        std::optional<bool> hasWorked;
        request.Url = Server.Url(request.Url);
        request.OnDownloadCompleted = [&](bool success, const std::string&,
                                          const std::shared_ptr<PvrAsset>& asset) {
            hasWorked = success;
            Loaded = asset;
        };
        Cache.LoadPvr(std::move(request));
        StepUntil(Game.Frames, [&] { return hasWorked.has_value(); });
        return *hasWorked;
    }

    std::atomic<int> Requests = 0;
    LocalServer Server{[this](const std::string& request) {
        ++Requests;
        // The body is a valid container, so only the status can make this request fail. Unknown
        // paths do the opposite: status 200 with a body that is no texture.
        if (request.starts_with("GET /gone")) return LocalServer::Respond("404 Not Found", Container());
        return LocalServer::Respond("200 OK", request.starts_with("GET /hero") ? Container() : "<html>");
    }};
    TemporaryFolder Folder;
    // Must stay above Game, whose initializer reads it through WithFolder.
    const std::filesystem::path Data = Folder.Path() / "data";
    GameLoop Game{WithFolder()};
    PvrManagerFacade Cache;
    std::shared_ptr<PvrAsset> Loaded;
};

TEST_F(PvrCache, DownloadsOnceAndThenReadsItsLocalFile) {
    const PvrLoadInfos hero{"/he ro.astc", "a.astc/hero.astc"};
    ASSERT_TRUE(Load(hero));
    EXPECT_TRUE(Load(hero));
    Cache.FlushUnusedPvrAssetsFromMemory();
    // A flushed asset object remains but refuses to give a texture until it is loaded again, here
    // from the local file, as the count of one request shows.
    EXPECT_THROW(Loaded->GetTexture(nullptr), InvalidOperationException);
    ASSERT_TRUE(Load(hero));
    EXPECT_EQ(Loaded->GetTexture(nullptr)->Width(), 12);
    EXPECT_EQ(Requests, 1);

    Cache.FlushUnusedPvrAssetsFromMemory();
    // Only the final extension is replaced; the ".astc" in the folder's name stays.
    const auto file = Data / "a.astc/hero.pvr";
    // Cutting the file from 108 to 50 bytes makes it unreadable, so the next load has to download
    // again.
    WriteFile(file, ReadFile(file)->substr(0, 50), Flush::Later);
    EXPECT_TRUE(Load(hero));
    EXPECT_EQ(Requests, 2);

    Cache.CleanLocalFolderFromPvrFiles();
    EXPECT_FALSE(ReadFile(file));
    EXPECT_TRUE(Cache.SaveTextureToLocal(Server.Url(hero.Url)));
    // The texture still in memory is written back in the local form: 12 bytes of header and 96 of
    // pixels.
    EXPECT_EQ(ReadFile(file)->size(), 108);
}

TEST_F(PvrCache, ReportsSuccessOnlyForWhatHasWorked) {
    EXPECT_FALSE(Load({"/page.pvr", "page"}));
    EXPECT_FALSE(Load({"/gone.pvr", "gone"}));
    // The server would answer this with a container, so it is the URL without an extension that
    // fails.
    EXPECT_FALSE(Load({"/hero", "hero"}));
    EXPECT_FALSE(Cache.Model().PvrExist(Server.Url("/page.pvr")));

    EXPECT_TRUE(Load({.Url = "/hero.pvr", .LocalPath = "hero", .DownloadFileToLocalOnly = true}));
    // A download meant only for the disk succeeds without delivering an asset.
    EXPECT_FALSE(Loaded);
    EXPECT_TRUE(LocalTextureFile::TryLoad("/hero.pvr"));
    // From the data folder this path climbs to its parent, so it is refused and nothing is written
    // there.
    EXPECT_FALSE(Load({.Url = "/hero.pvr", .LocalPath = "a/../../out.pvr", .DownloadFileToLocalOnly = true}));
    EXPECT_FALSE(ReadFile(Folder.Path() / "out.pvr"));
    // This names the file that was just saved, but by a route that leaves the data folder.
    EXPECT_FALSE(LocalTextureFile::TryLoad("../data/hero.pvr"));

    EXPECT_THROW(PvrManagerFacade().LoadPvr(PvrLoadInfos()), InvalidOperationException);
}

TEST_F(PvrCache, KeepsATextureWhileItIsPreloadedOwnedOrPinned) {
    ASSERT_TRUE(Load({.Url = "/hero.pvr", .LocalPath = "hero", .Memory = {.PreloadTextureInMemory = true}}));
    const auto survivesFlush = [&] {
        Cache.FlushUnusedPvrAssetsFromMemory();
        return Loaded->TextureLoaded();
    };
    EXPECT_TRUE(survivesFlush());
    GameObject* const owner = GameObject::Create("Owner");
    Loaded->GetTexture(owner);
    EXPECT_TRUE(survivesFlush());
    DestroyImmediate(owner);
    // Once an owner has come and gone, the preload no longer holds the texture.
    EXPECT_FALSE(survivesFlush());

    ASSERT_TRUE(Load({.Url = "/hero.pvr", .LocalPath = "hero", .Memory = {.AutoFlushFromMemory = true}}));
    GameObject* const next = GameObject::Create("Next");
    // The pinned case comes first because, with automatic flushing, releasing the last owner of an
    // unpinned asset removes it from the model.
    for (const bool isPinned : {true, false}) {
        Loaded->KeepInMemory = isPinned;
        Loaded->GetTexture(next);
        Loaded->Flush(next);
        EXPECT_EQ(Cache.Model().PvrExist(Server.Url("/hero.pvr")), isPinned);
    }
}

}  // namespace
}  // namespace Brannoc
