/*
 * Describes cached responses for the log and keeps them on disk in two files each. Write takes the
 * body out of the entry, so its bytes are stored raw and not as Base64 within the JSON. Read joins
 * the two again and throws if either file is missing. The JSON file decides whether an entry
 * exists, so it is the first to be removed and the last to be written.
 */
#include "sdk/common/http/HttpCacheEntry.h"

#include <filesystem>
#include <fmt/format.h>

#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/json/JsonConverter.h"
#include "serialization/loose/LooseJson.h"

namespace Talvera {
namespace {

// "cache/a.json" gives "cache/.a.json.body".
std::string BodyFileOf(std::filesystem::path file) {
    return file.replace_filename("." + file.filename().string() + ".body");
}

std::string ReadExisting(const std::string& file) {
    if (std::optional<std::string> contents = ReadFile(file)) return std::move(*contents);
    throw IOException(fmt::format("'{}' is missing.", file));
}

}  // namespace

std::string HttpCacheEntry::ToString() const {
    return fmt::format("{{ETag:{0},Expiration:{1},LastModified:{2},Response:{3}}}", ETag.value_or(""),
                       Expiration, LastModified.value_or(""), Response.ToString());
}

std::int64_t HttpCachePersister::Write(const std::string& file, HttpCacheEntry entry) {
    // Taking the body out leaves a null in the JSON. A missing body is written as an empty file,
    // and so it is read back as an empty text.
    const std::string body = std::exchange(entry.Response.Body, std::nullopt).value_or("");
    const std::string json = ToJson(LooseMap{{"ETag", ToJsonValue(entry.ETag)},
                                             {"Response", entry.Response.ToJsonValue()},
                                             {"Expiration", entry.Expiration},
                                             {"LastModified", ToJsonValue(entry.LastModified)}});
    // In this order, no crash leaves an entry with the body of another.
    std::filesystem::remove(file);
    WriteFile(BodyFileOf(file), body, Flush::Later);
    WriteFile(file, json, Flush::Later);
    return std::ssize(json) + std::ssize(body);
}

HttpCacheEntry HttpCachePersister::Read(const std::string& file) {
    const LooseValue json = ParseJson(ReadExisting(file));
    HttpCacheEntry entry{FromJsonValue<std::optional<std::string>>(json["ETag"]),
                         HttpResponse::FromJson(json["Response"]),
                         FromJsonValue<std::int64_t>(json["Expiration"]),
                         FromJsonValue<std::optional<std::string>>(json["LastModified"])};
    // Fills the place of the null that Write left in the JSON.
    entry.Response.Body = ReadExisting(BodyFileOf(file));
    return entry;
}

void HttpCachePersister::Delete(const std::string& file) {
    // Removing a file that isn't there is no error.
    std::filesystem::remove(file);
    std::filesystem::remove(BodyFileOf(file));
}

}  // namespace Talvera
