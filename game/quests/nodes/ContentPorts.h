#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/graph/GraphNode.h"
#include "engine/texts/Localisation.h"
#include "engine/texts/TermCheck.h"

// Value inputs whose authored text names a part of the content: the checker looks whether it is there.

struct TermIn : RequiredIn<std::string>
{
    using RequiredIn::RequiredIn;
    void ReadAuthored(const JsonIn& in) override
    {
        RequiredIn::ReadAuthored(in);
        if (in.reading->isStrict)
            Localisation::CheckTerm(in, authored);
    }
};

struct SoundIn : RequiredIn<std::string>
{
    using RequiredIn::RequiredIn;
    void ReadAuthored(const JsonIn& in) override
    {
        AudioEventReference sound;
        Records::Read(in, sound);
        authored = sound.path;
    }
};
