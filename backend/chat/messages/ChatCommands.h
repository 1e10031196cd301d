/*
 * Describes the chat's messages as structs that list their fields in tables, under short keys.
 * Requests name the response type that answers them and pass a command id to their base, while
 * events and the history page carry theirs as a static `Id`. Responses derived from `ChatResponse`
 * share a result code, which turns a refusal into an exception for the caller.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// What the client and the chat server say to each other.

namespace OvrinNet {

enum class ResultCode { Success, ExpiredToken, InvalidToken, MissingRights };
// Matched to the enumerators by position, so `ExpiredToken` is "X" and `MissingRights` is "W"; a
// new code needs its text at the same place.
constexpr auto WireTexts(ResultCode) { return std::array{"S", "X", "T", "W"}; }

class ChatRequestInvalidException : public Exception {
public:
    explicit ChatRequestInvalidException(ResultCode result)
        : Exception("Request failed, received error code " + EnumName(result)), Result(result) {}

    ResultCode Result;
};

struct ChatResponse : SfcResponse {
    bool IsValid() override {
        // Only a success goes on to the base's check. With "T" the result is `InvalidToken`, so
        // `Error` is set and the response counts as invalid.
        if (Result == ResultCode::Success) return SfcResponse::IsValid();
        Error = std::make_exception_ptr(ChatRequestInvalidException(Result));
        return false;
    }
    FieldTable Parameters() override { return {{"r", Result}}; }

    ResultCode Result = ResultCode::Success;
};

struct SubscribeToChannelResponse : ChatResponse {};

/// Names all channels that the client listens to, by their access keys.
struct SubscribeToChannelRequest : SfcRequest<SubscribeToChannelResponse> {
    SubscribeToChannelRequest() : SfcRequest({"c.fsc"}) {}
    FieldTable Parameters() override { return {{"cr", Tokens, Field::Secret}}; }

    std::vector<std::string> Tokens;
};

struct PostMessageResponse : ChatResponse {
    // Extends the inherited table; without that the result code would not be read, and a refusal
    // would pass for the default, a success.
    FieldTable Parameters() override { return ChatResponse::Parameters() + FieldTable{{"i", Identifier}}; }

    Guid Identifier;
};

struct PostMessageRequest : SfcRequest<PostMessageResponse> {
    PostMessageRequest() : SfcRequest({"c.fpm"}) {}
    FieldTable Parameters() override {
        return {{"t", ChannelToken, Field::Secret}, {"m", Message}, {"l", Language, Field::Optional}};
    }

    std::string ChannelToken;
    std::string Message;
    std::optional<std::string> Language;
};

struct GetMessageHistoryResponse : ChatResponse {};

/// The page follows the response, as a `GetMessageHistoryResult`.
struct GetMessageHistoryRequest : SfcRequest<GetMessageHistoryResponse> {
    GetMessageHistoryRequest() : SfcRequest({"c.fmh"}) {}
    FieldTable Parameters() override {
        return {{"t", ChannelToken, Field::Secret}, {"pt", PaginationToken, Field::Optional}};
    }

    std::string ChannelToken;
    // Stays empty for the first page; later ones send the token that came with the page before.
    std::optional<std::string> PaginationToken;
};

// Has no result code of the chat's, unlike the other responses here.
struct ReportMessageResponse : SfcResponse {};

struct ReportMessageRequest : SfcRequest<ReportMessageResponse> {
    ReportMessageRequest() : SfcRequest({"c.frm"}) {}
    FieldTable Parameters() override {
        return {
            {"m", MessageId}, {"cr", ChannelToken, Field::Secret}, {"c", Category}, {"d", AdditionalInfo}};
    }

    Guid MessageId;
    std::string ChannelToken;
    std::string Category;
    std::string AdditionalInfo;
};

struct UserMessageEvent {
    static constexpr std::string_view Id = "c.fum";
    FieldTable Fields() {
        return {{"i", Identifier}, {"cr", Channel}, {"d", DatePosted}, {"sa", Sender}, {"m", Text}};
    }

    Guid Identifier;
    // The channel's id, by which its session is found, whereas the requests above use "cr" for
    // access keys.
    std::string Channel;
    DateTime DatePosted;
    std::int64_t Sender = 0;
    std::string Text;
};

struct SystemMessageEvent {
    static constexpr std::string_view Id = "c.fsm";
    FieldTable Fields() {
        return {{"i", Identifier}, {"cr", Channel}, {"d", DatePosted}, {"t", Type}, {"p", Payload}};
    }

    Guid Identifier;
    std::string Channel;
    DateTime DatePosted;
    std::string Type;
    GameServerMap Payload;
};

struct GetMessageHistoryResult {
    static constexpr std::string_view Id = "c.fhm";
    FieldTable Fields() {
        return {{"pt", PaginationToken, Field::Optional}, {"ml", UserMessages}, {"sml", SystemMessages}};
    }

    std::optional<std::string> PaginationToken;
    // Both lists hold the same structs that arrive singly as events.
    std::vector<UserMessageEvent> UserMessages;
    std::vector<SystemMessageEvent> SystemMessages;
};

}  // namespace OvrinNet
