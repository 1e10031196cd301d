/*
 * Reads and writes a manifest as a JSON array with one flat object per file, whose members are all
 * strings. Load decodes bytes, parses them and passes the result to Deserialize; Save turns the
 * output of Serialize into text. A fault in any entry throws out of Deserialize, so no partly
 * filled manifest is returned.
 */
#include "backend/services/manifest/ServerManifest.h"

#include "backend/services/manifest/HashHelper.h"
#include "core/errors/Errors.h"
#include "serialization/json/JsonReader.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ovrin::Assets {
namespace {

// Only a missing member falls back to the absent text. One that is there but isn't a string
// throws, so a size of 12 is refused where "12" is read.
std::string Member(const LooseValue& entry, std::string_view name, std::string_view absent = {}) {
    const LooseValue* member = entry.Find(name);
    if (!member) return std::string(absent);
    if (const auto* text = member->If<std::string>()) return *text;
    const bool isContainer = member->Is<LooseMap>() || member->Is<LooseList>();
    throw InvalidOperationException(isContainer ? "Expected JSON value in object."
                                                : "Expected JSON value to be a string.");
}

ServerManifestEntry ReadEntry(const LooseValue& json) {
    if (!json.Is<LooseMap>()) throw InvalidOperationException("Expected JSON object in array.");
    ServerManifestEntry entry;
    entry.Name = Member(json, "filename");
    entry.URL = Member(json, "url");
    entry.Metadata = MetadataHelper::ConvertStringToUntyped(Member(json, "metadata"));
    entry.Hash = HashHelper::ConvertFromString(Member(json, "checksum"));
    entry.Size = Parse<std::int64_t>(Member(json, "size", "0"));
    // Passing the entry's own default means that an entry without this member keeps "PCWIN32".
    entry.PlatformKey = Member(json, "platform_key", entry.PlatformKey);
    return entry;
}

}  // namespace

// Lowers both names first, so "Data.bin" and "data.BIN" count as one key. Changing this also
// changes which entries Deserialize refuses as duplicates.
bool ServerManifest::NameOrder::operator()(const std::string& left, const std::string& right) const {
    return MetadataHelper::KeyOrder()(ToLower(left), ToLower(right));
}

ServerManifest ServerManifest::Load(std::string_view bytes) {
    const std::string text = DecodeFile(bytes, InvalidText::Throw);
    JsonReader reader(text);
    return Deserialize(ReadLooseValue(reader));
}

ServerManifest ServerManifest::Deserialize(const LooseValue& json) {
    const auto* entries = json.If<LooseList>();
    if (!entries) throw InvalidOperationException("Root JSON item should be an array.");
    ServerManifest manifest;
    for (const LooseValue& item : *entries) {
        ServerManifestEntry entry = ReadEntry(item);
        // Copied because the entry is moved into the map in the same call that needs its name, and
        // the error needs it afterwards. Entries without a filename have an empty name, so a
        // second one counts as a duplicate.
        const std::string name = entry.Name;
        if (!manifest.Assets.emplace(name, std::move(entry)).second) Detail::ThrowDuplicateKey(name);
    }
    return manifest;
}

std::string ServerManifest::Save() const { return ToJson(Serialize()); }

LooseValue ServerManifest::Serialize() const {
    LooseList entries;
    for (const auto& [name, entry] : Assets) {
        // The size is written as text because Member accepts nothing else when this is read back.
        // Entries come out in the map's order, not in the order they were read.
        entries.push_back(LooseMap{{"url", entry.URL},
                                   {"metadata", MetadataHelper::ConvertUntypedToString(entry.Metadata)},
                                   {"filename", entry.Name},
                                   {"checksum", HashHelper::ConvertToString(entry.Hash)},
                                   {"size", ToText(entry.Size)},
                                   {"platform_key", entry.PlatformKey}});
    }
    return entries;
}

}  // namespace Ovrin::Assets
