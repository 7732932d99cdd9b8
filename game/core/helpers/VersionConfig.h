#pragma once

#include <boost/describe/class.hpp>
#include <string>

// The lowest version of the game that needs no update, from remote configuration.
struct VersionConfig
{
    bool correctParseMarker = false;
    std::string version;

    // Compared as versions: missing parts count as 0, and a text that is no version asks for no update.
    bool IsUpToDate() const;
    bool operator==(const VersionConfig& other) const { return version == other.version; }
    bool operator==(const std::string& other) const { return version == other; }
};
BOOST_DESCRIBE_STRUCT(VersionConfig, (), (correctParseMarker, version))
