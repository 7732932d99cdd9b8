#pragma once

#include <boost/describe/enum.hpp>

#include <string>

// The game's pages in the web.
enum class SocialNetworks
{
    FaceBook = 0,
    Instagram = 1,
    YouTube = 2,
    Store = 3,
    PrivacyPolicy = 4,
    TermsOfUse = 5,
    TikTok = 6,
    Test = 7,
    Discord = 8
};
BOOST_DESCRIBE_ENUM(
    SocialNetworks, FaceBook, Instagram, YouTube, Store, PrivacyPolicy, TermsOfUse, TikTok, Test, Discord)

namespace Const
{
    const std::string& Urls(SocialNetworks network); // empty: there is no such page
}
