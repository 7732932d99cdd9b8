#include "tests/game/ai/Hunt.h"

namespace
{
    TEST(Ridazizu, Lives)
    {
        Hunt hunt;
        for (int i = 0; i < 60; ++i)
        {
            hunt.Seconds(1);
            const Vector3 p = hunt.ridazizu->GetTransform().GetPosition();
            std::printf("%2d %d (%.1f %.1f %.1f)\n", i, int(hunt.Kind()), p.x, p.y, p.z);
        }
    }
}
