#include "backend/services/chain/RequestHelper.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "support/bytes/HashWriter.h"
#include "support/bytes/Hex.h"
#include "support/text/Numbers.h"
#include "support/text/UrlUtility.h"

namespace OvrinNet::WebServices::RequestHelper {
namespace {

std::string PlainText(const LooseValue& value) {
    if (const auto* text = value.If<std::string>()) return *text;
    if (const auto* flag = value.If<bool>()) return ToText(*flag);
    if (const auto integer = value.ToInteger()) return ToText(*integer);
    if (const auto number = value.ToNumber()) return ToText(*number);
    return {};
}

std::string ParameterText(const LooseValue& value) {
    if (value.IsNull()) return "null";
    const auto* list = value.If<LooseList>();
    if (!list) return PlainText(value);
    std::vector<std::string> items;
    for (const LooseValue& item : *list) {
        if (!item.IsNull()) items.push_back(PlainText(item));
    }
    return fmt::to_string(fmt::join(items, ","));
}

void WriteValues(HashWriter& hash, const LooseValue& value) {
    if (const auto* map = value.If<LooseMap>()) {
        std::map<std::string_view, const LooseValue*> sorted;
        for (const auto& [name, member] : *map)
            sorted.emplace(name, &member);
        for (const auto& [name, member] : sorted)
            WriteValues(hash, *member);
    } else if (const auto* list = value.If<LooseList>()) {
        for (const LooseValue& item : *list)
            WriteValues(hash, item);
    } else if (const auto* flag = value.If<bool>()) {
        hash.Write(*flag ? "true" : "false");
    } else {
        hash.Write(PlainText(value));
    }
}

}  // namespace

Parameters GetParameters(const LooseValue& body) {
    Parameters parameters;
    if (const auto* members = body.If<LooseMap>()) {
        for (const auto& [name, value] : *members)
            parameters.emplace(name, ParameterText(value));
    }
    return parameters;
}

std::string ReplacePathParameters(std::string_view command, Parameters& parameters, PathValues form) {
    std::string path;
    while (true) {
        const std::size_t open = command.find('{');
        const std::size_t close = command.find('}', open);
        if (close == std::string_view::npos) return path.append(command);
        const auto parameter = parameters.extract(std::string(command.substr(open + 1, close - open - 1)));
        if (!parameter) throw KeyNotFoundException();
        path.append(command.substr(0, open));
        path.append(form == PathValues::Raw ? parameter.mapped() : UrlUtility::Encode(parameter.mapped()));
        command.remove_prefix(close + 1);
    }
}

std::string AddQueryParameters(std::string command, const Parameters& parameters) {
    char separator = '?';
    for (const auto& [name, value] : parameters)
        command += fmt::format("{}{}={}", std::exchange(separator, '&'), name, UrlUtility::EncodeForm(value));
    return command;
}

std::string MakeHash(HttpMethod method, std::string_view command, const Parameters& query,
                     const LooseValue& body, std::string_view keyWord, std::int64_t serverTime) {
    HashWriter hash(HashAlgorithm::Md5);
    WriteValues(hash, body);
    hash.Write(command);
    for (const auto& [name, value] : query)
        hash.Write(value);
    hash.Write(Verb(method));
    hash.Write(keyWord);
    hash.Write(ToText(serverTime));
    return ToHex(hash.Finish());
}

}  // namespace OvrinNet::WebServices::RequestHelper
