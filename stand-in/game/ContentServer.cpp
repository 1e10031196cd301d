/*
 * Serves the game's content over the web: text tables as JSON, a credits page and painted
 * pictures. ServeFile compares the path with the tables first, then the credits, and leaves the
 * rest to ServePicture, which answers 404 when no picture fits. Tables and pictures carry a tag
 * made from their bytes, so a client that already has them gets a 304 without the body.
 */
#include "stand-in/game/ContentServer.h"

#include <fmt/format.h>
#include <map>
#include <mutex>

#include "content/reader/GameContent.h"
#include "stand-in/game/PaintPvr.h"
#include "stand-in/world/World.h"
#include "support/bytes/HashWriter.h"
#include "support/bytes/Hex.h"

namespace StandIn {
namespace {

struct ServedFile {
    explicit ServedFile(std::string body) : Body(std::move(body)) {
        HashWriter hash(HashAlgorithm::Md5);
        hash.Write(Body);
        Tag = fmt::format("\"{}\"", ToHex(hash.Finish()));
    }

    std::string Body;
    std::string Tag;
};

struct TextTables {
    explicit TextTables(const Call& call) : Global(JsonOf(call.Content().Texts())) {}

    static std::string JsonOf(const GameContent::TextTable& texts) {
        LooseMap table;
        for (const auto& [key, text] : texts)
            table.Set(key, text);
        return ToJson(table);
    }

    ServedFile Global;
    ServedFile LiveOps{"{}"};
};

WebAnswer Serve(const ServedFile& file, const WebAsk& ask) {
    const HttpHeaders headers{{"ETag", file.Tag}};
    // Matches only a header that is exactly this one tag, quotes included; a list of tags gets the
    // whole file.
    if (ask.Headers.TryGet("If-None-Match") == file.Tag) return {.Status = 304, .Headers = headers};
    return {.Body = file.Body, .Headers = headers};
}

/// Painting takes a while, so all worlds of a process share what has been painted.
const ServedFile& PictureFile(const std::vector<std::string>& recipes) {
    static std::mutex lock;
    static std::map<std::vector<std::string>, ServedFile> painted;
    // Held while painting too, so a second asker waits instead of painting the same picture again.
    // The reference stays valid after the lock is released, since entries of a map don't move and
    // none is erased.
    const std::lock_guard guard(lock);
    const auto found = painted.find(recipes);
    return (found != painted.end() ? found : painted.emplace(recipes, PaintPvr(recipes)).first)->second;
}

WebAnswer ServePicture(Call& call, const WebAsk& ask) {
    for (const auto& [name, recipes] : call.Content().Pictures()) {
        if (ask.Path == fmt::format("/{}/Pictures/{}.pvr", ContentServerPath, name))
            return Serve(PictureFile(recipes), ask);
    }
    return {.Status = 404};
}

WebAnswer ServeFile(Call& call, const WebAsk& ask) {
    // Only the beginning of the path counts, so whatever follows the last underscore, the same
    // table is served.
    const auto asksFor = [&](std::string_view table) {
        return ask.Path.starts_with(
            fmt::format("/{}/Localization/Localization_Havrel_{}_", ContentServerPath, table));
    };
    const TextTables& tables = call.World.Derived<TextTables>(call);
    if (asksFor("Global")) return Serve(tables.Global, ask);
    if (asksFor("LiveOps")) return Serve(tables.LiveOps, ask);
    if (ask.Path == fmt::format("/{}/Credits/credits.html", ContentServerPath))
        return {.Body = "<!DOCTYPE html><title>Credits</title><p>The sample game, by its maintainers.</p>"};
    return ServePicture(call, ask);
}

}  // namespace

void AddContentServer(Commands& commands) {
    commands.Web.AddRoute({"cdn", fmt::format("/{}/", ContentServerPath), ServeFile});
}

}  // namespace StandIn
