/*
 * The messages of direct sending and of topics, in two kinds. The pairs derive from `SfcRequest`
 * and `SfcResponse` and describe their content in `Parameters()`. The structs whose names end in
 * `Received`, and `TopicDeleted`, have no base and no response: they carry a static `Id` and
 * describe themselves in `Fields()`. A topic is named by its key in both kinds, which ties a
 * notice to the topic that was created or joined.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// Messages to whoever is online: to one account, or to all who have joined a topic.

namespace OvrinNet {

struct LocalDirectMessageResponse : SfcResponse {
    FieldTable Parameters() override { return {{"c", ReceiverUserConnected}}; }

    // Starts as false, so a response that was never filled in reads as a receiver who isn't there.
    bool ReceiverUserConnected = false;
};

struct LocalDirectMessageRequest : SfcRequest<LocalDirectMessageResponse> {
    LocalDirectMessageRequest() : SfcRequest({"c.dl", CriticalLevel::Low}) {}
    FieldTable Parameters() override { return {{"a", AccountId}, {"m", Message}}; }

    std::int64_t AccountId = 0;
    GameServerMap Message;
};

struct LocalDirectMessageReceived {
    static constexpr std::string_view Id = "c.dlr";
    // The key "a" is the sender here, while in `LocalDirectMessageRequest` it is the account that
    // the message goes to.
    FieldTable Fields() { return {{"a", SenderAccountId}, {"m", Message}}; }

    std::int64_t SenderAccountId = 0;
    GameServerMap Message;
};

struct Topic {
    FieldTable Fields() { return {{"k", TopicKey}, {"t", TopicType}}; }
    // Compares both members: the key "k1" with type "x" and the same key with type "y" are two
    // different topics.
    friend bool operator==(const Topic&, const Topic&) = default;

    std::string TopicKey;
    std::string TopicType;
};

struct TopicCreateAndSubscribeResponse : SfcResponse {};

struct TopicCreateAndSubscribeRequest : SfcRequest<TopicCreateAndSubscribeResponse> {
    TopicCreateAndSubscribeRequest() : SfcRequest({"c.blc"}) {}
    // The limit is marked optional because its member may be empty. Empty means that the caller
    // gave no limit, which is not the same as a limit of 0.
    FieldTable Parameters() override { return {{"k", TopicKey}, {"l", MaxUsersCount, Field::Optional}}; }

    std::string TopicKey;
    std::optional<std::int64_t> MaxUsersCount;
};

struct TopicDoExistsResponse : SfcResponse {
    FieldTable Parameters() override { return {{"e", IsTopicExists}}; }

    bool IsTopicExists = false;
};

struct TopicDoExistsRequest : SfcRequest<TopicDoExistsResponse> {
    TopicDoExistsRequest() : SfcRequest({"c.ble"}) {}
    FieldTable Parameters() override { return {{"k", TopicKey}}; }

    std::string TopicKey;
};

struct TopicUnsubscribeResponse : SfcResponse {};

struct TopicUnsubscribeRequest : SfcRequest<TopicUnsubscribeResponse> {
    TopicUnsubscribeRequest() : SfcRequest({"c.bllv"}) {}
    FieldTable Parameters() override { return {{"k", TopicKey}}; }

    std::string TopicKey;
};

struct TopicListResponse : SfcResponse {
    // The key "l" is the list here, but the limit of users in `TopicCreateAndSubscribeRequest`.
    // The short keys have a meaning within one message, so don't share them between messages.
    FieldTable Parameters() override { return {{"l", TopicsList}}; }

    std::vector<Topic> TopicsList;
};

struct TopicListRequest : SfcRequest<TopicListResponse> {
    // Has no `Parameters()` of its own, since the question names neither a topic nor an account.
    TopicListRequest() : SfcRequest({"c.bll"}) {}
};

struct TopicListUsersResponse : SfcResponse {
    FieldTable Parameters() override { return {{"a", AccountIds}}; }

    std::vector<std::int64_t> AccountIds;
};

struct TopicListUsersRequest : SfcRequest<TopicListUsersResponse> {
    TopicListUsersRequest() : SfcRequest({"c.blu"}) {}
    FieldTable Parameters() override { return {{"k", TopicKey}}; }

    std::string TopicKey;
};

struct TopicPublishMessageResponse : SfcResponse {
    // Publishing answers in the same form as `TopicDoExistsResponse`, so a sender learns of a
    // missing topic without asking first.
    FieldTable Parameters() override { return {{"e", IsTopicExists}}; }

    bool IsTopicExists = false;
};

struct TopicPublishMessageRequest : SfcRequest<TopicPublishMessageResponse> {
    TopicPublishMessageRequest() : SfcRequest({"c.bls"}) {}
    FieldTable Parameters() override { return {{"k", TopicKey}, {"m", Message}}; }

    std::string TopicKey;
    GameServerMap Message;
};

struct TopicSizeResponse : SfcResponse {
    FieldTable Parameters() override { return {{"sz", Size}}; }

    std::int64_t Size = 0;
};

struct TopicSizeRequest : SfcRequest<TopicSizeResponse> {
    TopicSizeRequest() : SfcRequest({"c.bli"}) {}
    FieldTable Parameters() override { return {{"k", TopicKey}}; }

    std::string TopicKey;
};

struct TopicPublishMessageReceived {
    static constexpr std::string_view Id = "c.blsr";
    FieldTable Fields() { return {{"k", TopicKey}, {"m", Message}, {"a", SenderAccountId}}; }

    std::string TopicKey;
    GameServerMap Message;
    std::int64_t SenderAccountId = 0;
};

struct TopicSubscribeReceived {
    static constexpr std::string_view Id = "c.blrj";
    // The layout is the same as that of `TopicUnsubscribeReceived`. The `Id` alone tells joining
    // from leaving, so the two must stay different.
    FieldTable Fields() { return {{"k", TopicKey}, {"a", SubscribingAccountId}}; }

    std::string TopicKey;
    std::int64_t SubscribingAccountId = 0;
};

struct TopicUnsubscribeReceived {
    static constexpr std::string_view Id = "c.blrl";
    FieldTable Fields() { return {{"k", TopicKey}, {"a", UnsubscribingAccountId}}; }

    std::string TopicKey;
    std::int64_t UnsubscribingAccountId = 0;
};

struct TopicDeleted {
    static constexpr std::string_view Id = "c.blrd";
    FieldTable Fields() { return {{"k", TopicKey}}; }

    std::string TopicKey;
};

}  // namespace OvrinNet
