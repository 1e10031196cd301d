#include "sdk/analytics/store/FileSystemPersister.h"

#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "engine/files/Unfinished.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/logging/Logger.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

namespace fs = std::filesystem;

constexpr Logger PersisterLog("Talvera.AnalyticsSdk.FileSystemPersister");

std::string NameOf(const std::string& path) { return fs::path(path).filename(); }

bool IsFolderMissing(const std::string& file) {
    std::error_code failure;
    return !fs::exists(fs::path(file).parent_path(), failure) && !failure;
}

std::vector<std::string> FilesIn(const std::string& folder) {
    try {
        return ListFiles(folder);
    } catch (const IOException&) {
        PersisterLog.Warn(std::current_exception(), "There was a problem reading from file {}", folder);
        return {};
    }
}

/// No name is ever written twice, so what a crash has left half done would stay for good.
void DeleteUnfinished(const std::string& folder) {
    std::error_code failure, ignored;
    for (fs::directory_iterator entry(folder, failure), end; !failure && entry != end;
         entry.increment(failure)) {
        if (IsUnfinished(entry->path().filename())) fs::remove(entry->path(), ignored);
    }
}

void LogStorage(const AnalyticsStatus& status) {
    if (status.Storage() == AnalyticsStatusStorage::Available)
        return PersisterLog.Warn("Storage use has dropped back below max.");
    PersisterLog.Warn("Exceeded max local storage for MessageBoxes. Some event data may be lost.");
}

}  // namespace

void FileSystemPersister::Migrate(const std::string& persistentDataPath, const std::string& storePath) {
    const std::string former = AddPath(persistentDataPath, "analytics-events");
    std::error_code failure;
    if (!fs::exists(former, failure) || EqualsPath(former, storePath)) return;
    fs::create_directories(fs::path(storePath).parent_path(), failure);
    if (!fs::exists(storePath, failure)) fs::rename(former, storePath, failure);
    fs::remove_all(former, failure);
}

FileSystemPersister::FileSystemPersister(const std::string& storePath, std::int64_t maxStorage,
                                         AnalyticsStatus& status)
    : _messageDir(AddPath(storePath, "messages")),
      _boxesDir(AddPath(storePath, "boxes")),
      _maxStorage(maxStorage),
      _status(status) {
    CreateFolders();
    DeleteUnfinished(_messageDir);
    DeleteUnfinished(_boxesDir);
    status.On(AnalyticsStatusType::Storage) += Bind<&LogStorage>();
}

std::vector<AvroMessage> FileSystemPersister::Messages() {
    std::vector<AvroMessage> messages;
    for (const std::string& path : FilesIn(_messageDir)) {
        std::optional<AvroMessage> message = AvroMessage::FromFileName(NameOf(path));
        if (!message) {
            PersisterLog.Warn("There was a problem reading file {}", path);
            DeleteFile(path);
        } else if (auto bytes = ReadFromBinaryFile(path)) {
            message->Message.AvroBytes = std::move(*bytes);
            messages.push_back(std::move(*message));
        }
    }
    return messages;
}

std::vector<AvroMessageBox> FileSystemPersister::MessageBoxes(
    const std::function<bool(std::string_view)>& isWanted) {
    std::vector<AvroMessageBox> boxes;
    for (const std::string& path : FilesIn(_boxesDir)) {
        if (!isWanted(NameOf(path))) continue;
        if (auto bytes = ReadFromBinaryFile(path))
            boxes.push_back({.Id = NameOf(path), .AvroBytes = std::move(*bytes), .Persisted = true});
    }
    return boxes;
}

void FileSystemPersister::PutMessage(const AvroMessage& message) {
    WriteToBinaryFile(AddPath(_messageDir, message.FileName()), message.Message.AvroBytes);
}

void FileSystemPersister::DeleteMessage(std::string_view fileName) {
    DeleteFile(AddPath(_messageDir, fileName));
}

BoxOutcome FileSystemPersister::PutMessageBox(AvroMessageBox& box) {
    const bool isFull = _totalBytes >= _maxStorage;
    _status.Set(isFull ? AnalyticsStatusStorage::Full : AnalyticsStatusStorage::Available);
    if (isFull) return BoxOutcome::Refused;
    if (!WriteToBinaryFile(AddPath(_boxesDir, box.Id), box.AvroBytes)) return BoxOutcome::Failed;
    box.Persisted = true;
    _totalBytes += std::ssize(box.AvroBytes);
    return BoxOutcome::Written;
}

void FileSystemPersister::DeleteMessageBox(AvroMessageBox& box) {
    if (!std::exchange(box.Persisted, false)) return;
    DeleteFile(AddPath(_boxesDir, box.Id));
    _totalBytes = std::max<std::int64_t>(0, _totalBytes - std::ssize(box.AvroBytes));
}

void FileSystemPersister::CreateFolders() const {
    for (const std::string& folder : {_messageDir, _boxesDir}) {
        try {
            fs::create_directories(folder);
        } catch (const fs::filesystem_error&) {
            PersisterLog.Error(std::current_exception(), "An error occurred creating directory {}", folder);
        }
    }
}

bool FileSystemPersister::WriteToBinaryFile(const std::string& path, std::span<const std::byte> bytes,
                                            bool isRetry) const {
    try {
        WriteFile(path, AsText(bytes), Flush::Later);
        return true;
    } catch (const IOException&) {
        if (!IsFolderMissing(path)) {
            PersisterLog.Warn(std::current_exception(), "Caught Exception writing to {}", path);
        } else if (isRetry) {
            PersisterLog.Warn(std::current_exception(), "There was a problem writing to file {}", path);
        } else {
            PersisterLog.Warn("There was a problem writing to file {}, retrying...", path);
            CreateFolders();
            return WriteToBinaryFile(path, bytes, true);
        }
        return false;
    }
}

std::optional<std::vector<std::byte>> FileSystemPersister::ReadFromBinaryFile(const std::string& path) const {
    try {
        const std::string contents = ReadFile(path).value_or("");
        const std::span<const std::byte> bytes = AsBytes(contents);
        if (!bytes.empty()) return std::vector(bytes.begin(), bytes.end());
        // The power went before it had reached the disk.
        DeleteFile(path);
    } catch (const IOException&) {
        // It stays: it may well be readable another time.
        PersisterLog.Warn(std::current_exception(), "There was a problem reading file {}", path);
    }
    return std::nullopt;
}

void FileSystemPersister::DeleteFile(const std::string& path) const {
    std::error_code failure;
    if (fs::remove(path, failure) || (!failure && !IsFolderMissing(path))) return;
    PersisterLog.Warn("There was a problem deleting file {}", path);
    if (!failure) CreateFolders();
}

}  // namespace Talvera
