#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// What is said while players go to the same server.

namespace OvrinNet {

struct GtssRequestIn : SfcResponse {
    FieldTable Parameters() override { return {{"pr", PendingRequest}, {"u", Uuid}, {"ttl", TimeOut}}; }

    std::vector<LooseList> PendingRequest;
    std::string Uuid;
    /// In milliseconds.
    std::int64_t TimeOut = 0;
};

/// Asks other players to come along.
struct GtssRequestOut : SfcRequest<GtssRequestIn> {
    GtssRequestOut() : SfcRequest({"c.jm"}) {}
    FieldTable Parameters() override { return {{"d", AccountIds}, {"st", State}}; }

    std::vector<std::int64_t> AccountIds;
    std::string State;
};

/// The same as it reaches them.
struct GtssRequestForward {
    static constexpr std::string_view Id = "c.jmf";
    FieldTable Fields() {
        return {{"rm", RequestMaker}, {"d", DestinationIds}, {"st", State}, {"u", Uuid}, {"ttl", TimeOut}};
    }

    std::int64_t RequestMaker = 0;
    std::vector<std::int64_t> DestinationIds{};
    std::string State{};
    std::string Uuid{};
    std::int64_t TimeOut = 0;
};

struct GtssResponseIn : SfcResponse {};

/// Says "Y" or "N".
struct GtssResponseOut : SfcRequest<GtssResponseIn> {
    GtssResponseOut() : SfcRequest({"c.jr"}) {}
    FieldTable Parameters() override {
        return {{"rm", RequestMaker}, {"an", Answer}, {"st", State}, {"u", Uuid}};
    }

    std::int64_t RequestMaker = 0;
    std::string Answer;
    std::string State;
    std::string Uuid;
};

struct GtssAnswer {
    FieldTable Fields() { return {{"st", State}, {"d", AccountId}, {"an", Answer}}; }

    std::string State{};
    std::int64_t AccountId = 0;
    std::string Answer{};
};

/// What all have said, and the token that leads to their server.
struct GtssResponseForward {
    static constexpr std::string_view Id = "c.jrf";
    FieldTable Fields() {
        return {{"rm", RequestMaker}, {"u", Uuid}, {"tk", Token, Field::Secret}, {"al", Answers}};
    }

    std::int64_t RequestMaker = 0;
    std::string Uuid{};
    std::string Token{};
    std::vector<GtssAnswer> Answers{};
};

struct GtssCancelResponse : SfcResponse {
    FieldTable Parameters() override { return {{"r", Result}}; }

    bool Result = false;
};

struct GtssCancel : SfcRequest<GtssCancelResponse> {
    GtssCancel() : SfcRequest({"c.ja"}) {}
    FieldTable Parameters() override { return {{"u", Uuid}}; }

    std::string Uuid;
};

struct GtssError {
    static constexpr std::string_view Id = "c.jme";
    FieldTable Fields() { return {{"c", ErrorCode}}; }

    std::string ErrorCode{};
};

}  // namespace OvrinNet
