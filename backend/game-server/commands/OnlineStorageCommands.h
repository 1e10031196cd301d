/*
 * Declares reading and writing of documents by key, singly or in batches. A write sends key,
 * content and version together, and a read gives the same three back. The batch commands carry
 * their lists under "es" in both directions, but with a different entry type for each use: whole
 * documents, bare keys or results.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// The player's own documents, with versions.

namespace OvrinNet {

struct BasicOnlineStorage {
    FieldTable Fields() { return {{"k", Key}, {"c", Content}, {"v", Version}}; }

    std::string Key;
    GameServerMap Content;
    std::int64_t Version = 0;
};

// A map with one field, so a batch read of "a" and "b" goes out as a list of {"k": "a"} and {"k":
// "b"}.
struct BasicOnlineStorageRead {
    FieldTable Fields() { return {{"k", Key}}; }

    std::string Key;
};

// Tells for one document of a batch write how it went. Entries can differ, so check Result for
// each of them.
struct BasicOnlineStorageResult {
    FieldTable Fields() { return {{"k", Key}, {"r", Result}}; }

    std::string Key;
    bool Result = false;
};

// Has only the key and no result flag, unlike an entry of the batch response.
struct OnlineStorageWriteResponse : SfcResponse {
    FieldTable Parameters() override { return {{"k", Key}}; }

    std::string Key;
};

struct OnlineStorageWriteRequest : SfcRequest<OnlineStorageWriteResponse> {
    OnlineStorageWriteRequest() : SfcRequest({"c.ow", CriticalLevel::High}) {}
    FieldTable Parameters() override { return {{"k", Key}, {"c", Content}, {"v", Version}}; }

    std::string Key;
    GameServerMap Content;
    std::int64_t Version = 0;
};

// The same fields as BasicOnlineStorage, but held directly in the response.
struct OnlineStorageReadResponse : SfcResponse {
    FieldTable Parameters() override { return {{"c", Content}, {"k", Key}, {"v", Version}}; }

    GameServerMap Content;
    std::string Key;
    std::int64_t Version = 0;
};

struct OnlineStorageReadRequest : SfcRequest<OnlineStorageReadResponse> {
    OnlineStorageReadRequest() : SfcRequest({"c.or"}) {}
    FieldTable Parameters() override { return {{"k", Key}}; }

    std::string Key;
};

struct OnlineStorageWriteBatchResponse : SfcResponse {
    FieldTable Parameters() override { return {{"es", Batch}}; }

    std::vector<BasicOnlineStorageResult> Batch;
};

// Marked High like the single write, while neither of the reads names a level.
struct OnlineStorageWriteBatchRequest : SfcRequest<OnlineStorageWriteBatchResponse> {
    OnlineStorageWriteBatchRequest() : SfcRequest({"c.owb", CriticalLevel::High}) {}
    FieldTable Parameters() override { return {{"es", Batch}}; }

    std::vector<BasicOnlineStorage> Batch;
};

struct OnlineStorageReadBatchResponse : SfcResponse {
    FieldTable Parameters() override { return {{"es", Batch}}; }

    // Whole documents, although the request lists only keys under the same "es".
    std::vector<BasicOnlineStorage> Batch;
};

struct OnlineStorageReadBatchRequest : SfcRequest<OnlineStorageReadBatchResponse> {
    OnlineStorageReadBatchRequest() : SfcRequest({"c.orb"}) {}
    FieldTable Parameters() override { return {{"es", Batch}}; }

    std::vector<BasicOnlineStorageRead> Batch;
};

}  // namespace OvrinNet
