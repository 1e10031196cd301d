/*
 * Declares the account commands, a request with the type of its response. A request hands its
 * command id, and for some a critical level, to SfcRequest; the field tables tie short wire keys
 * to the members that are written or read. The directives at the end stand apart: they derive from
 * no SfcResponse and carry their ids themselves.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// What the platform keeps of an account besides the game's own state.

namespace OvrinNet {

// Has no fields: that it arrives is all it tells.
struct UpdateUserInfoResponse : SfcResponse {};

struct UpdateUserInfoRequest : SfcRequest<UpdateUserInfoResponse> {
    UpdateUserInfoRequest() : SfcRequest({"c.gi", CriticalLevel::Low}) {}
    FieldTable Parameters() override {
        return {{"b", AccountBirthDate, Field::Optional}, {"pl", AccountProgressionLevel, Field::Optional}};
    }

    // Optional members, so that a value of 0 differs from one that was not given.
    std::optional<std::int64_t> AccountBirthDate;
    std::optional<std::int64_t> AccountProgressionLevel;
};

struct SegmentGetPlayerSegmentIdsResponse : SfcResponse {
    FieldTable Parameters() override { return {{"sl", SegmentIds}}; }

    std::vector<std::int64_t> SegmentIds;
};

struct SegmentGetPlayerSegmentIdsRequest : SfcRequest<SegmentGetPlayerSegmentIdsResponse> {
    SegmentGetPlayerSegmentIdsRequest() : SfcRequest({"c.hs"}) {}
};

// One entry of the resource list. A donation uses the same keys "t" and "a" for its type and
// amount.
struct AccountResources {
    FieldTable Fields() { return {{"t", Type}, {"a", Amount}}; }

    std::int64_t Type = 0;
    std::int64_t Amount = 0;
};

struct ResourceGetAccountResourcesResponse : SfcResponse {
    FieldTable Parameters() override { return {{"r", Resources}}; }

    std::vector<AccountResources> Resources;
};

struct ResourceGetAccountResourcesRequest : SfcRequest<ResourceGetAccountResourcesResponse> {
    ResourceGetAccountResourcesRequest() : SfcRequest({"c.rg"}) {}
};

struct RegisterResourceDonationResponse : SfcResponse {
    FieldTable Parameters() override { return {{"sd", Success}}; }

    bool Success = false;
};

// The uid is drawn once, when the object is constructed. Sending the same object again keeps it,
// while a new object for the same donation gets another. Constructing one needs a Provider that
// can resolve OperationCounters and TirroTime.
struct RegisterResourceDonationRequest : SfcRequest<RegisterResourceDonationResponse> {
    RegisterResourceDonationRequest() : SfcRequest({"c.rd", CriticalLevel::High}) {}
    FieldTable Parameters() override {
        return {{"ai", ReceiverAccountId}, {"t", Type}, {"a", Amount}, {"o", OperationUid}};
    }

    std::int64_t ReceiverAccountId = 0;
    std::int64_t Type = 0;
    std::int64_t Amount = 0;
    /// By which the server knows a repetition.
    std::int64_t OperationUid = NewOperationUid();

private:
    // Static, because it runs as the initializer of OperationUid while the object is still being
    // built.
    static std::int64_t NewOperationUid();
};

// No request of the client leads to these two.

struct CheaterDirectiveResponse {
    // With no request to name the command, the type itself has to hold the id.
    static constexpr std::string_view Id = "c.ng";
    FieldTable Fields() { return {{"pd", Directive}}; }

    std::string Directive;
};

struct CheaterSetProfileIdResponse {
    static constexpr std::string_view Id = "c.ns";
    FieldTable Fields() { return {}; }
};

}  // namespace OvrinNet
