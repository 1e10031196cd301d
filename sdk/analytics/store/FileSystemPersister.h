#pragma once

#include "sdk/analytics/AnalyticsStatus.h"
#include "sdk/analytics/store/IAnalyticsStorePersister.h"

namespace Talvera {

/// One file for each event in "messages", one for each box in "boxes". Only the boxes that this run has
/// written count against the limit.
class FileSystemPersister final : public IAnalyticsStorePersister {
public:
    /// Makes the folder of earlier versions the store's. If that can't be, it is deleted.
    static void Migrate(const std::string& persistentDataPath, const std::string& storePath);

    FileSystemPersister(const std::string& storePath, std::int64_t maxStorage, AnalyticsStatus& status);

    std::vector<AvroMessage> Messages() override;
    std::vector<AvroMessageBox> MessageBoxes(
        const std::function<bool(std::string_view id)>& isWanted) override;

    void PutMessage(const AvroMessage& message) override;
    void DeleteMessage(std::string_view fileName) override;
    BoxOutcome PutMessageBox(AvroMessageBox& box) override;
    void DeleteMessageBox(AvroMessageBox& box) override;

private:
    void CreateFolders() const;
    bool WriteToBinaryFile(const std::string& path, std::span<const std::byte> bytes,
                           bool isRetry = false) const;
    std::optional<std::vector<std::byte>> ReadFromBinaryFile(const std::string& path) const;
    void DeleteFile(const std::string& path) const;

    const std::string _messageDir;
    const std::string _boxesDir;
    const std::int64_t _maxStorage;
    AnalyticsStatus& _status;
    std::int64_t _totalBytes = 0;
};

}  // namespace Talvera
