#pragma once

#include <set>
#include <string>
#include <string_view>

#include "tests/app/kit/PreparedRoster.h"

namespace Havrel {

/// A player who finds his way about by touches and the back key alone, and takes pictures.
class Tourist : public PreparedRoster {
public:
    /// Empties that folder of pictures. Without an album he takes none.
    void BeginAlbum(std::string folder);
    std::string NextPicture(std::string_view name);
    /// Takes a picture once the element is shown. A text that shows its key or a gap fails the test.
    void Look(std::string_view name, std::string_view path);

    void Tap(std::string_view path) { Play().Tap(path); }
    /// Writes over what the field holds.
    void Fill(std::string_view path, std::string text);
    /// Without its tags.
    std::string Read(std::string_view path);

    void OpenTab(const std::string& name);
    void Enter(const std::string& building);
    /// Backs out of all, also of the popups that the town greets him with.
    void GoHome();
    /// Into every tab, every building and the player's own screens. Each is looked at once it has settled.
    void WalkAround(const std::function<void(std::string_view place)>& look = {});
    /// All texts and badges on such a walk, a line for each, but for figures that move by themselves.
    std::string WhatIsShown();
    void TakeRewards();
    /// Starts from that screen, lets autoplay fight and leaves the results. Tells whether it is won.
    bool Fight(const std::string& screen, const std::string& pictures = {});

private:
    bool IsHome();
    void Settle();
    void WaitUntilAway();

    std::string _album;
    int _pictures = 0;
    std::set<std::string_view> _greetingsSeen;
};

}  // namespace Havrel
