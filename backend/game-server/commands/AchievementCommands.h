/*
 * Declares how achievements are fetched and how progress on one is reported. A fetch is answered
 * with three lists, by state, whose entries don't carry the state on the wire;
 * AchievementGetResponse::Achievements joins them and fills it in.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// The platform's achievements.

namespace OvrinNet {

// Unlocked comes first and so is the value of State{}. An Achievement taken straight from the
// InProgress or Locked list therefore still says Unlocked; take it from Achievements() when the
// state matters.
enum class AchievementState { Unlocked, InProgress, Locked };

/// What an achievement is on one gaming service.
struct AchievementSystemInfo {
    FieldTable Fields() { return {{"as", System}, {"sk", Key}, {"sp", Points}}; }

    std::string System;
    std::string Key;
    std::int64_t Points = 0;
};

struct Achievement {
    // State has no entry here, since it is derived from the list and not read.
    FieldTable Fields() {
        return {{"k", Key},
                {"o", Order},
                {"t", Title},
                {"d", Description},
                {"ud", UnlockDescription},
                {"i", ImageUrl},
                {"si", SystemInfo},
                {"mp", MaxProgress, Field::Optional},
                {"pv", Progress, Field::Optional},
                {"hi", Hidden, Field::Optional}};
    }

    std::string Key;
    std::int64_t Order = 0;
    std::string Title;
    std::string Description;
    std::string UnlockDescription;
    std::string ImageUrl;
    std::vector<AchievementSystemInfo> SystemInfo;
    std::int64_t MaxProgress = 0;
    // Starts at -1, which can be told from a progress of 0 that the server has sent.
    std::int64_t Progress = -1;
    bool Hidden = false;
    /// By the list that it came in.
    AchievementState State{};
};

struct AchievementGetResponse : SfcResponse {
    FieldTable Parameters() override { return {{"u", Unlocked}, {"p", InProgress}, {"l", Locked}}; }

    /// All of them with their states: the locked ones first, the unlocked ones last.
    std::vector<Achievement> Achievements() const;

    std::vector<Achievement> Unlocked;
    std::vector<Achievement> InProgress;
    std::vector<Achievement> Locked;
};

struct AchievementGetRequest : SfcRequest<AchievementGetResponse> {
    AchievementGetRequest() : SfcRequest({"c.vg"}) {}
    FieldTable Parameters() override { return {{"as", Keys}}; }

    // Sent as "as", the key that AchievementSystemInfo uses for System, and not as the "k" of
    // Achievement::Key.
    std::vector<std::string> Keys;
};

struct AchievementUpdateResponse : SfcResponse {
    FieldTable Parameters() override { return {{"u", Unlocked}}; }

    // A single flag here, unlike the list of the same name in AchievementGetResponse.
    bool Unlocked = false;
};

struct AchievementUpdateRequest : SfcRequest<AchievementUpdateResponse> {
    AchievementUpdateRequest() : SfcRequest({"c.vp", CriticalLevel::Low}) {}
    FieldTable Parameters() override { return {{"k", Key}, {"p", Value}}; }

    std::string Key;
    // Goes out as "p", whereas a fetched achievement has its progress under "pv".
    std::int64_t Value = 0;
};

}  // namespace OvrinNet
