/*
 * Reads the service addresses from services.json on the first call of Get and keeps them in one
 * shared object.
 */
#include "game/core/constants/OnlineServices.h"

#include "engine/scene/ContentCheck.h"

BOOST_DESCRIBE_STRUCT(OnlineServices, (),
    (timeService, geolocationService, pingAddress, storePage, facebook, instagram, youTube, tikTok, discord,
        privacyPolicy, termsOfUse))
REGISTER_RECORD("services.json", OnlineServices)

OnlineServices& OnlineServices::Get()
{
    // Initialised once, even when threads race for it; later calls return the same object, so a
    // change through the reference is seen by later callers.
    static OnlineServices services = []
    {
        OnlineServices read;
        Assets::ReadRecord("services.json", read);
        return read;
    }();
    return services;
}
