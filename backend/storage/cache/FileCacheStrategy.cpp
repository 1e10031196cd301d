/*
 * Stores each entry as a file named after its key, in the folder that its location maps to. Save
 * joins the stamp and the object, tagged with its type, and encrypts the whole; Load undoes this
 * step by step and stops early at a stamp that the caller rejects. Load and Save let errors
 * through for CacheLibrary to handle, while the other operations swallow them.
 */
#include "backend/storage/cache/FileCacheStrategy.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/storage/directories/ApplicationDirectoryManager.h"
#include "backend/storage/directories/IDirectory.h"
#include "serialization/json/JsonReader.h"
#include "support/bytes/Aes.h"
#include "support/bytes/Hex.h"
#include "support/text/Text.h"

namespace OvrinNet {
namespace {

constexpr std::string_view TypeMember = "$type";

struct CacheConfiguration {
    bool HumanReadable = false;

    FieldTable Fields() { return {{"HumanReadable", HumanReadable}}; }
};

std::vector<std::byte> SecretKeyOf(const Configuration& configuration) {
    // An empty key stands for plain files, and "CacheKey" may then be missing, as it isn't read.
    if (configuration.GetObjectOrDefault<CacheConfiguration>("Cache").HumanReadable) return {};
    std::vector<std::byte> key = FromHex(configuration.GetRequired("CacheKey"));
    if (key.size() != Aes::KeySize)
        throw InvalidDataException("The setting \"CacheKey\" has to be 64 hexadecimal digits.");
    return key;
}

std::string FileName(const CacheKey& key) { return key.Name + ".json"; }

/// Where the object begins: after the stamp, which has no braces within it but those in its texts.
std::size_t EndOfStamp(std::string_view text) {
    // In {"A":"}"}{} the brace at index 6 is within a text and is passed over; the one at 8 ends
    // the stamp, so 9 is returned.
    bool isInText = false;
    for (std::size_t at = 0; at < text.size(); ++at) {
        // Skips the escaped character, or \" would seem to end the text.
        if (text[at] == '\\')
            ++at;
        else if (text[at] == '"')
            isInText = !isInText;
        else if (text[at] == '}' && !isInText)
            return at + 1;
    }
    throw InvalidDataException("The cache file has no stamp.");
}

void Quietly(const auto& action) {
    try {
        action();
    } catch (const std::exception&) {
        // A cache can do without.
    }
}

}  // namespace

FileCacheStrategy::FileCacheStrategy(Ref<Configuration> configuration,
                                     Ref<ApplicationDirectoryManager> directories)
    : _directories(std::move(directories)), _secretKey(SecretKeyOf(*configuration)) {
    // A change of any property counts, whatever its name.
    _directories->PropertyChanged += {this, [this](const auto&, std::string_view) { LocationChanged(); }};
}

std::optional<CacheEntry> FileCacheStrategy::Load(CacheLocation location, const CacheKey& key,
                                                  const StampCheck& isTrusted) {
    std::optional<std::string> contents = DirectoryOf(location).Read(FileName(key));
    if (!contents) return std::nullopt;
    const std::string text = Decrypted(std::move(*contents));
    const std::size_t split = EndOfStamp(text);

    // The stamp is parsed by itself, so the object of an outdated entry is never parsed.
    CacheEntry entry{.Metadata =
                         FromJsonValue<CacheMetadata>(ParseJson(std::string_view(text).substr(0, split)))};
    if (!isTrusted(entry.Metadata)) return std::nullopt;
    entry.Object = ParseJson(std::string_view(text).substr(split));
    // Both this and a failed CheckObject make CacheLibrary remove the file.
    if (entry.Object[TypeMember] != LooseValue(key.StoredType))
        throw InvalidDataException("The cache file holds another type.");
    // Save added this member; without it the object is again what was cached.
    entry.Object.If<LooseMap>()->Remove(TypeMember);
    if (key.CheckObject) key.CheckObject(entry.Object);
    return entry;
}

void FileCacheStrategy::Save(CacheLocation location, const CacheKey& key, const CacheEntry& entry) {
    const auto* members = entry.Object.If<LooseMap>();
    // CacheLibrary catches this, so an entry that is a list or a plain value is kept in memory
    // only.
    if (!members) throw ArgumentException("Only an object can be stored.", "entry");
    // The type goes in first, so that a member of the same name in the object can't take its
    // place.
    LooseMap typed{{std::string(TypeMember), key.StoredType}};
    for (const auto& [name, value] : *members)
        typed.TryAdd(name, value);
    // The stamp has to come first, as EndOfStamp looks for the first closing brace outside a text.
    const std::string text = ToJson(ToJsonValue(entry.Metadata)) + ToJson(std::move(typed));
    DirectoryOf(location).Write(FileName(key), Encrypted(text), Keep::Cached);
}

void FileCacheStrategy::Remove(CacheLocation location, const CacheKey& key) {
    Quietly([&] { DirectoryOf(location).Remove(FileType::File, FileName(key)); });
}

void FileCacheStrategy::Clear(CacheLocation location) {
    Quietly([&] {
        IDirectory& directory = DirectoryOf(location);
        // Takes each file that the scan lists, not just those of known keys.
        for (const std::string& name : directory.Scan(FileType::File))
            directory.Remove(FileType::File, name);
    });
}

std::optional<DateTime> FileCacheStrategy::TryGetWriteTime(CacheLocation location, const CacheKey& key) {
    // Stays empty if the lookup fails, which the caller treats like a missing file.
    std::optional<DateTime> time;
    Quietly([&] {
        const IDirectory& directory = DirectoryOf(location);
        if (directory.Exists(FileType::File, FileName(key)))
            time = directory.GetTime(FileType::File, FileTime::Write, FileName(key));
    });
    return time;
}

IDirectory& FileCacheStrategy::DirectoryOf(CacheLocation location) const {
    // Indexed by the value of CacheLocation, so both orders must match: UserPermanent is 1 and
    // gives UserPersistent.
    constexpr std::array paths{PathType::UserTemporary, PathType::UserPersistent, PathType::DeviceTemporary,
                               PathType::DevicePersistent};
    return *_directories->Get(paths.at(static_cast<std::size_t>(location)), PathContext::Cache);
}

std::string FileCacheStrategy::Encrypted(std::string text) const {
    if (_secretKey.empty()) return text;
    // Each file gets its own vector, written unencrypted in front because Decrypted needs it back.
    const std::vector<std::byte> vector = Aes::NewVector();
    return std::string(AsText(vector)).append(AsText(Aes::Encrypt(AsBytes(text), _secretKey, vector)));
}

std::string FileCacheStrategy::Decrypted(std::string contents) const {
    if (_secretKey.empty()) return contents;
    const std::span<const std::byte> bytes = AsBytes(contents);
    // Taking first or subspan beyond the end of a span is undefined, so the length is checked
    // beforehand.
    if (bytes.size() < Aes::VectorSize) throw InvalidDataException("The cache file is cut short.");
    return std::string(
        AsText(Aes::Decrypt(bytes.subspan(Aes::VectorSize), _secretKey, bytes.first(Aes::VectorSize))));
}

}  // namespace OvrinNet
