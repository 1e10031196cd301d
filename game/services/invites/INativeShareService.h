#pragma once

#include <string>

#include "core/life/Trackable.h"
#include "core/tasks/Task.h"

namespace Havrel {

struct SharedContent {
    std::string Subject;
    std::string Body;
    // For a file
    std::string FilePath{};
    std::string MimeType{};
    std::string ChooserText{};
};

/// The device's sheet for sharing with other programs. Each tells whether the player has gone through with
/// it, and fails while another is open.
class INativeShareService : public Trackable {
public:
    Task<bool> ShareTextAsync(std::string subject, std::string text) {
        return Share({std::move(subject), std::move(text)});
    }
    Task<bool> ShareImageAsync(SharedContent content) {
        content.MimeType = "image/png";
        return Share(std::move(content));
    }
    Task<bool> ShareVideoAsync(SharedContent content) {
        content.MimeType = "video/mp4";
        return Share(std::move(content));
    }

private:
    virtual Task<bool> OpenSheet(SharedContent content) = 0;
    Task<bool> Share(SharedContent content);

    Task<bool> _pending;
};

}  // namespace Havrel
