#pragma once

#include <boost/describe/class.hpp>

// Remote configuration of the TV rewards and the notifications.
struct QuillonTvSettings
{
    bool correctParseMarker = false;
    bool operator==(const QuillonTvSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(QuillonTvSettings, (), (correctParseMarker))

struct NotificationsConfig
{
    bool correctParseMarker = false;
    bool operator==(const NotificationsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(NotificationsConfig, (), (correctParseMarker))
