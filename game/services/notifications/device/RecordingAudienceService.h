/*
 * Holds the audience settings in memory, in public fields that other code can read or fill
 * directly.
 */
#pragma once

#include <set>
#include <utility>

#include "game/services/notifications/device/IAudienceService.h"

namespace Havrel {

/// Keeps what it is told. Nothing leaves the device.
class RecordingAudienceService final : public IAudienceService {
public:
    void EnableUserNotifications() override { IsEnabled = true; }
    bool AreUserNotificationsEnabled() const override { return IsEnabled; }
    void SetNamedUser(std::string id) override { NamedUser = std::move(id); }
    std::string NamedUserId() const override { return NamedUser; }
    void AddTag(std::string tag) override { Tags.insert(std::move(tag)); }
    void RemoveTag(const std::string& tag) override { Tags.erase(tag); }
    // The exchange empties the field, so a second call returns an empty string until DeepLink is
    // set again.
    std::string TakeDeepLink() override { return std::exchange(DeepLink, {}); }

    bool IsEnabled = false;
    std::string NamedUser;
    // As a set, it keeps a tag once however often it is added.
    std::set<std::string> Tags;
    std::string DeepLink;
};

}  // namespace Havrel
