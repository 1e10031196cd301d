/*
 * Queued events and the boxes made from them are held in memory here, while a persister mirrors
 * both on disk. An event enters through EnqueueMessage, moves with the rest of the queue into a
 * box in EnqueueMessageBox, and is gone once RemoveMessageBox gets that box. `_totalBytes` is the
 * sum over the boxes in `_boxes`, so the two change together. At the start the boxes are loaded
 * before the events, because LoadMessages compares the events with them.
 */
#include "sdk/analytics/store/MemoryAnalyticsStore.h"

#include <unordered_set>

#include "sdk/common/logging/Logger.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

constexpr Logger MemoryStoreLog("Talvera.AnalyticsSdk.MemoryAnalyticsStore");

void LogMemory(const AnalyticsStatus& status) {
    if (status.Memory() == AnalyticsStatusMemory::Full)
        MemoryStoreLog.Warn("Exceeded max memory for storing MessageBoxes. Some event data may be lost.");
}

}  // namespace

MemoryAnalyticsStore::MemoryAnalyticsStore(std::int64_t maxMemory, IAnalyticsStorePersister& persister,
                                           AnalyticsStatus& status, Events::VersionInfo versionInfo)
    : _maxMemory(maxMemory), _persister(persister), _status(status), _versionInfo(std::move(versionInfo)) {
    Reload();
    LoadMessages();
    status.On(AnalyticsStatusType::Memory) += Bind<&LogMemory>();
}

std::vector<MemoryAnalyticsStore::Box> MemoryAnalyticsStore::QueuedMessageBoxes() const {
    std::vector<Box> boxes;
    for (const auto& [id, box] : _boxes)
        boxes.push_back(box);
    return boxes;
}

void MemoryAnalyticsStore::EnqueueMessage(AvroMessage message) {
    _persister.PutMessage(_messages.emplace_back(std::move(message)));
}

MemoryAnalyticsStore::Box MemoryAnalyticsStore::EnqueueMessageBox(bool maskIpAddress) {
    if (_messages.empty()) return nullptr;
    std::vector<std::string> files;
    std::vector<Events::Message> messages;
    for (AvroMessage& queued : std::exchange(_messages, {})) {
        files.push_back(queued.FileName());
        messages.push_back(std::move(queued.Message));
    }
    const Box box = CreateBox(std::move(messages), maskIpAddress);
    // Tested before the box is added, so the last box may pass the limit: with a maximum of 1000
    // and 990 held, a box of 50 is still taken, and the next one is not.
    const bool hasRoom = _totalBytes < _maxMemory;
    if (hasRoom) AddMessageBox(box);

    // After a failed write the events' own files remain the copy on disk, and the box takes their
    // names so that RemoveMessageBox can delete them.
    if (_persister.PutMessageBox(*box) == BoxOutcome::Failed) {
        box->EventFiles = std::move(files);
    } else {
        for (const std::string& file : files)
            _persister.DeleteMessage(file);
    }
    _status.Set(hasRoom ? AnalyticsStatusMemory::Available : AnalyticsStatusMemory::Full);
    return box;
}

MemoryAnalyticsStore::Box MemoryAnalyticsStore::CreateBox(std::vector<Events::Message> messages,
                                                          bool maskIpAddress) const {
    return std::make_shared<AvroMessageBox>(
        AvroMessageBox::Of({std::move(messages), _versionInfo, maskIpAddress}));
}

void MemoryAnalyticsStore::RemoveMessageBox(AvroMessageBox& box) {
    for (const std::string& file : std::exchange(box.EventFiles, {}))
        _persister.DeleteMessage(file);
    // Comes before the test below, since a box that memory had no room for may still have a file.
    _persister.DeleteMessageBox(box);
    if (!_boxes.Contains(box.Id)) return;
    _totalBytes -= std::ssize(box.AvroBytes);
    _boxes.Remove(box.Id);
}

void MemoryAnalyticsStore::Reload() {
    // Ids already held are filtered out before reading. The memory limit plays no part here.
    for (AvroMessageBox& box :
         _persister.MessageBoxes([&](std::string_view id) { return !_boxes.Contains(id); }))
        AddMessageBox(std::make_shared<AvroMessageBox>(std::move(box)));
}

/// Only at the start: later, an event's file may be standing in for a box that couldn't be written.
void MemoryAnalyticsStore::LoadMessages() {
    _messages = _persister.Messages();
    if (_messages.empty()) return;
    // No two events have the same bytes, as each begins with its own id.
    std::unordered_set<std::string_view> boxed;
    // The set holds views, not copies, so the boxes must stay unchanged until the erasing is done.
    for (const auto& [id, box] : _boxes) {
        for (const std::span<const std::byte> event : box->EventBytes())
            boxed.insert(AsText(event));
    }
    std::erase_if(_messages, [&](const AvroMessage& message) {
        const bool isBoxed = boxed.contains(AsText(message.Message.AvroBytes));
        if (isBoxed) _persister.DeleteMessage(message.FileName());
        return isBoxed;
    });
}

void MemoryAnalyticsStore::AddMessageBox(const Box& box) {
    // An id that is already there adds nothing to the total.
    if (_boxes.TryAdd(box->Id, box)) _totalBytes += std::ssize(box->AvroBytes);
}

}  // namespace Talvera
