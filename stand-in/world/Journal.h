#pragma once

#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

#include "serialization/loose/LooseValue.h"
#include "stand-in/Namespace.h"

namespace StandIn {

/// What the servers were asked, and what has gone wrong in them, for tests to look at. Any thread may call.
class Journal {
public:
    struct Entry {
        std::string Name;
        std::int64_t AccountId = 0;
        LooseValue Parameters;
    };

    /// A server that runs for long keeps nothing, and prints its problems.
    explicit Journal(bool isKept) : _isKept(isKept) {}

    /// In the order of their arrival: all, or those of one name.
    std::vector<Entry> Requests(std::string_view name = {}) const;
    std::vector<std::string> Names() const;
    std::size_t Count(std::string_view name) const { return Requests(name).size(); }

    /// Handlers that threw something else than a `Refusal`, commands without a handler, wrong hashes.
    std::vector<std::string> Problems() const;

    void Clear();

    void Note(std::string_view name, std::int64_t accountId, const LooseMap& parameters);
    void NoteProblem(std::string problem);

private:
    const bool _isKept;
    mutable std::mutex _lock;
    std::vector<Entry> _requests;
    std::vector<std::string> _problems;
};

}  // namespace StandIn
