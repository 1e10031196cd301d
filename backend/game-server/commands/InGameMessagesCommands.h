/*
 * Declares the commands that fetch, consume, mark and send mailbox messages. The three ways of
 * sending share a base that holds the content, dates and reference id, and differ in their command
 * id; only the one to a single account adds a field for its target. Fetched messages come as
 * InGameMessage, whose fields differ from those sent.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// The mailbox that the server keeps for each account.

namespace OvrinNet {

struct InGameMessage {
    FieldTable Fields() {
        return {{"id", MsgId},  {"f", FromId},      {"st", Status},      {"p", Priority},
                {"c", Content}, {"dp", DatePosted}, {"de", DateExpires}, {"fo", Folder}};
    }

    std::int64_t MsgId = 0;
    std::int64_t FromId = 0;
    std::string Status;
    std::int64_t Priority = 0;
    GameServerMap Content;
    // Not part of a send request, which has no field for the time of posting.
    std::int64_t DatePosted = 0;
    std::int64_t DateExpires = 0;
    std::string Folder;
};

struct InGameMessagesGetResponse : SfcResponse {
    FieldTable Parameters() override { return {{"nm", NumMessages}, {"m", Messages}}; }

    // Read apart from Messages, and not checked against its size here.
    int NumMessages = 0;
    std::vector<InGameMessage> Messages;
};

struct InGameMessagesGetRequest : SfcRequest<InGameMessagesGetResponse> {
    InGameMessagesGetRequest() : SfcRequest({"c.mg"}) {}
    // The key "m" is the maximum in the request, but the list of messages in the response.
    FieldTable Parameters() override { return {{"m", NumMax}, {"fo", Folder, Field::Optional}}; }

    std::int64_t NumMax = 0;
    std::optional<std::string> Folder;
};

struct InGameMessagesConsumeResponse : SfcResponse {};

// Carries the same single field as InGameMessagesReadRequest; the command id and the critical
// level set them apart.
struct InGameMessagesConsumeRequest : SfcRequest<InGameMessagesConsumeResponse> {
    InGameMessagesConsumeRequest() : SfcRequest({"c.mc", CriticalLevel::Low}) {}
    FieldTable Parameters() override { return {{"id", MsgId}}; }

    std::int64_t MsgId = 0;
};

struct InGameMessagesReadResponse : SfcResponse {};

struct InGameMessagesReadRequest : SfcRequest<InGameMessagesReadResponse> {
    InGameMessagesReadRequest() : SfcRequest({"c.mr"}) {}
    FieldTable Parameters() override { return {{"id", MsgId}}; }

    std::int64_t MsgId = 0;
};

/// By which the server knows a message that is sent twice: account, time, and a count for each command.
std::string NewMessageRefId(std::string_view command);

// T is the response type. A derived request passes its command id once, and it serves both as the
// command and as the name under which NewMessageRefId counts.
template <class T>
struct InGameMessagesBaseSendRequest : SfcRequest<T> {
    // The reference id is made here and not on sending, so an object that is sent again keeps it,
    // while a new object counts as a new message. NewMessageRefId resolves its services through
    // Provider, so these must be available by now.
    explicit InGameMessagesBaseSendRequest(const std::string& id)
        : SfcRequest<T>({id, CriticalLevel::Low}), RefId(NewMessageRefId(id)) {}
    FieldTable Parameters() override {
        return {{"p", Priority}, {"de", DateExpires}, {"dd", DateDies},
                {"c", Content},  {"r", RefId},        {"fo", Folder, Field::Optional}};
    }

    std::int64_t Priority = 0;
    std::int64_t DateExpires = 0;
    // Sent as "dd" beside the "de" of DateExpires. InGameMessage has only the latter.
    std::int64_t DateDies = 0;
    GameServerMap Content;
    std::string RefId;
    std::optional<std::string> Folder;
};

struct InGameMessagesSendResponse : SfcResponse {};

struct InGameMessagesSendRequest : InGameMessagesBaseSendRequest<InGameMessagesSendResponse> {
    InGameMessagesSendRequest() : InGameMessagesBaseSendRequest("c.mn") {}
    FieldTable Parameters() override {
        // The base is named outright, since a plain call to Parameters would be virtual and come
        // back here without end. A field added to the base reaches this request too.
        return InGameMessagesBaseSendRequest::Parameters() + FieldTable{{"t", TargetId}};
    }

    std::int64_t TargetId = 0;
};

struct InGameMessagesSendSelfResponse : SfcResponse {};

// Needs no target field: the command id alone sets it apart from the other ways of sending.
struct InGameMessagesSendSelfRequest : InGameMessagesBaseSendRequest<InGameMessagesSendSelfResponse> {
    InGameMessagesSendSelfRequest() : InGameMessagesBaseSendRequest("c.ms") {}
};

struct InGameMessagesSendFriendsResponse : SfcResponse {};

struct InGameMessagesSendFriendsRequest : InGameMessagesBaseSendRequest<InGameMessagesSendFriendsResponse> {
    InGameMessagesSendFriendsRequest() : InGameMessagesBaseSendRequest("c.mf") {}
};

}  // namespace OvrinNet
