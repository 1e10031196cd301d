/*
 * Declares four ways to read options: one by its key or many at once, with values as texts or as
 * maps. The commands "c.pr" and "c.pb" give texts, "c.prj" and "c.pbj" give maps. Requests of both
 * kinds have the same fields, so the choice of request decides the type of the value. None of them
 * names a critical level.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// Settings that the server has for all players, as texts or as maps.

namespace OvrinNet {

struct BasicOnlineOption {
    FieldTable Fields() { return {{"k", Key}, {"v", Value}}; }

    std::string Key;
    std::string Value;
};

// Has the same keys as BasicOnlineOption, so only the type of "v" tells the two apart.
struct JsonOnlineOption {
    FieldTable Fields() { return {{"k", Key}, {"v", Value}}; }

    std::string Key;
    GameServerMap Value;
};

// Brings the key back with the value, so a response can be understood without its request.
struct OnlineOptionsReadResponse : SfcResponse {
    FieldTable Parameters() override { return {{"k", Key}, {"v", Value}}; }

    std::string Key;
    std::string Value;
};

struct OnlineOptionsReadRequest : SfcRequest<OnlineOptionsReadResponse> {
    OnlineOptionsReadRequest() : SfcRequest({"c.pr"}) {}
    FieldTable Parameters() override { return {{"k", Key}}; }

    std::string Key;
};

struct OnlineOptionsReadJsonResponse : SfcResponse {
    FieldTable Parameters() override { return {{"k", Key}, {"v", Value}}; }

    std::string Key;
    GameServerMap Value;
};

// Differs from OnlineOptionsReadRequest in the command id and the response type alone.
struct OnlineOptionsReadJsonRequest : SfcRequest<OnlineOptionsReadJsonResponse> {
    OnlineOptionsReadJsonRequest() : SfcRequest({"c.prj"}) {}
    FieldTable Parameters() override { return {{"k", Key}}; }

    std::string Key;
};

struct OnlineOptionsReadBatchResponse : SfcResponse {
    FieldTable Parameters() override { return {{"vs", Batch}}; }

    std::vector<BasicOnlineOption> Batch;
};

struct OnlineOptionsReadBatchRequest : SfcRequest<OnlineOptionsReadBatchResponse> {
    OnlineOptionsReadBatchRequest() : SfcRequest({"c.pb"}) {}
    // Nothing here demands that one of the two lists is set, or forbids setting both; the caller
    // decides.
    FieldTable Parameters() override {
        return {{"k", Key, Field::Optional}, {"pk", Prefix, Field::Optional}};
    }

    // A list despite its name, and a plain list of texts, whereas the batch read of the online
    // storage wraps each key in a map.
    std::optional<std::vector<std::string>> Key;
    std::optional<std::vector<std::string>> Prefix;
};

struct OnlineOptionsReadJsonBatchResponse : SfcResponse {
    FieldTable Parameters() override { return {{"vs", Batch}}; }

    // Entries hold their own keys, so look them up by Key and don't rely on the order of the
    // request.
    std::vector<JsonOnlineOption> Batch;
};

struct OnlineOptionsReadJsonBatchRequest : SfcRequest<OnlineOptionsReadJsonBatchResponse> {
    OnlineOptionsReadJsonBatchRequest() : SfcRequest({"c.pbj"}) {}
    FieldTable Parameters() override {
        return {{"k", Key, Field::Optional}, {"pk", Prefix, Field::Optional}};
    }

    std::optional<std::vector<std::string>> Key;
    std::optional<std::vector<std::string>> Prefix;
};

}  // namespace OvrinNet
