/*
 * Keeps a JSON object in memory and moves it to and from disk, as plain text or, with a key,
 * encrypted. Loading tries the file and then its copy, and the first that parses becomes the
 * store. Saving writes the whole object each time. Neither lets an exception of the library's own
 * kind out: loading returns false, saving records the error.
 */
#include "backend/storage/Preferences.h"

#include <fmt/format.h>

#include "backend/core/configuration/Configuration.h"
#include "engine/files/WriteFile.h"
#include "support/bytes/Aes.h"
#include "support/bytes/Hex.h"
#include "support/text/Text.h"

namespace OvrinNet {

namespace {

/// Begins an encrypted file; the initialisation vector follows.
constexpr std::string_view Header = "OVNT";

// The layout is header, vector, encrypted text, and Decrypt cuts it apart in that order. Each call
// makes a new vector, so equal text gives different files.
std::string Encrypt(std::string_view text, std::span<const std::byte> key) {
    const auto vector = Aes::NewVector();
    return fmt::format("{}{}{}", Header, AsText(vector), AsText(Aes::Encrypt(AsBytes(text), key, vector)));
}

// Expects contents that begin with the header, which Parse has checked; here it is only skipped.
std::string Decrypt(std::string_view contents, std::span<const std::byte> key) {
    const auto bytes = AsBytes(contents).subspan(Header.size());
    if (bytes.size() < Aes::VectorSize) throw InvalidDataException("The file ends too early.");
    return std::string(
        AsText(Aes::Decrypt(bytes.subspan(Aes::VectorSize), key, bytes.first(Aes::VectorSize))));
}

std::string CopyOf(std::string_view name) { return fmt::format("{}.copy", name); }

// Never overwrites an earlier damaged file: the names run from .damaged to .damaged-2, .damaged-3
// and so on until one is free.
void SetAside(IDirectory& folder, std::string_view name) {
    std::string aside = fmt::format("{}.damaged", name);
    for (int number = 2; folder.Exists(FileType::File, aside); ++number)
        aside = fmt::format("{}.damaged-{}", name, number);
    folder.Rename(FileType::File, name, aside);
}

}  // namespace

Preferences::Preferences(Ref<DirectoryManager> directories, Ref<Configuration> configuration)
    : Preferences(std::move(directories), std::string(DefaultFilename),
                  FromHex(configuration->GetRequired("PreferencesKey"))) {}

Preferences::Preferences(Ref<DirectoryManager> directories, std::string filename, std::vector<std::byte> key)
    : Filename(std::move(filename)), _directories(std::move(directories)), _key(std::move(key)) {
    // An empty key is allowed and means plain text.
    if (!_key.empty() && _key.size() != Aes::KeySize)
        throw ArgumentException("The key of the preferences has to be 32 bytes long.", "key");
    LoadFromDisk();
}

bool Preferences::LoadFromDisk() {
    Clean();
    try {
        const auto [folder, name] = Locate(false);
        for (const std::string& file : {std::string(name), CopyOf(name)}) {
            try {
                const auto contents = folder->Read(file);
                // A missing or empty file is passed over without being set aside, as it holds
                // nothing to rescue.
                if (!contents || contents->empty()) continue;
                _json = Parse(*contents);
                return true;
            } catch (const Exception&) {
                SetAside(*folder, file);
            }
        }
    } catch (const Exception&) {
        // As good as no file.
    }
    return false;
}

void Preferences::SaveToDisk() {
    _lastSaveError = nullptr;
    try {
        const auto [folder, name] = Locate(true);
        const std::string contents = _key.empty() ? ToString() : Encrypt(ToString(), _key);
        folder->Write(name, contents);
        // Written second, so that when the first write fails, the copy still has the state of the
        // last save.
        if (!_key.empty()) folder->Write(CopyOf(name), contents, Keep::Cached);
    } catch (const DiskFullException&) {
        _lastSaveError =
            std::make_exception_ptr(PreferencesInsufficientSpaceException(std::current_exception()));
    } catch (const Exception&) {
        _lastSaveError = std::make_exception_ptr(PreferencesException(std::current_exception()));
    }
}

void Preferences::Reset() {
    Clean();
    SaveToDisk();
}

// For "a/b/c.json" it opens a, then b within it, and returns b with the name "c.json". A name
// without a slash stays in the persistent folder.
std::pair<std::shared_ptr<IDirectory>, std::string_view> Preferences::Locate(bool create) const {
    const auto names = Split(Filename, '/');
    auto folder = _directories->Persistent;
    for (const std::string_view name : std::span(names).first(names.size() - 1))
        folder = folder->Open(name, create);
    return {folder, names.back()};
}

LooseMap Preferences::Parse(std::string_view contents) const {
    // Older versions wrote plain text.
    const bool isEncrypted = !_key.empty() && contents.starts_with(Header);
    LooseValue json = ParseJson(DecodeFile(isEncrypted ? Decrypt(contents, _key) : std::string(contents)));
    if (!json.Is<LooseMap>()) ThrowWrongKind(json);
    return std::move(*json.If<LooseMap>());
}

}  // namespace OvrinNet
