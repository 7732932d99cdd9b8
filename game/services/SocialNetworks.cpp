/*
 * Looks up the web address of a page in OnlineServices, where the addresses are configured.
 */
#include "game/services/SocialNetworks.h"

#include "game/core/constants/OnlineServices.h"

const std::string& Const::Urls(SocialNetworks network)
{
    // Static because the function returns a reference, which must outlive the call. Test and
    // values outside the enum get this one.
    static const std::string none;
    const OnlineServices& services = OnlineServices::Get();
    switch (network)
    {
        case SocialNetworks::FaceBook:
            return services.facebook;
        case SocialNetworks::Instagram:
            return services.instagram;
        case SocialNetworks::YouTube:
            return services.youTube;
        case SocialNetworks::Store:
            return services.storePage;
        case SocialNetworks::PrivacyPolicy:
            return services.privacyPolicy;
        case SocialNetworks::TermsOfUse:
            return services.termsOfUse;
        case SocialNetworks::TikTok:
            return services.tikTok;
        case SocialNetworks::Discord:
            return services.discord;
        default:
            return none;
    }
}
