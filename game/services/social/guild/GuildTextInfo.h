/*
 * Tracks a text from its submission to the verdict on it: Pending holds what waits, and the
 * published text, kept elsewhere, is passed in and changed by Apply.
 */
#pragma once

#include <optional>
#include <string>
#include <utility>

#include "backend/services/guilds/profile/AliasInformation.h"
#include "backend/services/guilds/profile/GetGuildChangeState.h"
#include "game/services/social/common/WebOutcome.h"

namespace Havrel {

using AliasPendingStatus = WebServices::AliasInformation::AliasPendingStatus;
using GuildTextState = WebServices::GetGuildChangeStateResponse::State;

/// How the moderation of a guild's name and description stands, for those who may edit them.
struct GuildTextInfo {
    struct Text {
        void Submit(std::string text) { *this = {std::move(text), AliasPendingStatus::Pending}; }
        // Compares with the waiting text if there is one, else with the published one. With "A"
        // published and "B" waiting, "B" is ignored and "A" is submitted again.
        void SubmitIfNew(const std::string& text, const std::optional<std::string>& published) {
            if ((Pending ? Pending : published) != text) Submit(text);
        }

        /// Changes what is published, too.
        void Apply(GuildTextState verdict, std::optional<std::string>& published) {
            if (verdict == GuildTextState::Refused) {
                // With both texts gone, submitting the refused text again counts as new.
                published.reset();
                *this = {std::nullopt, AliasPendingStatus::Refused};
            } else if (verdict == GuildTextState::Validated) {
                // A validation with nothing waiting leaves the published text alone.
                if (Pending) published = Pending;
                *this = {};
            } else {
                State = AliasPendingStatus::Pending;
            }
        }

        std::optional<std::string> Pending;
        AliasPendingStatus State = AliasPendingStatus::Validated;
    };

    Text Alias;
    Text Description;
    int AliasRemainingAttempts = 0;
};

}  // namespace Havrel
