#include "engine/audio/Audio.h"

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundCheck.h"
#include "engine/audio/SoundDevice.h"
#include "engine/frame/Frame.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Remember.h"
#include "engine/scene/SceneReader.h"
#include "engine/scene/Transform.h"

#include <set>

// content/audio/<bank>.json: events by path, and other banks whose events it holds, too.
class AudioBank : public Asset
{
public:
    std::vector<std::shared_ptr<AudioBank>> includes;
    std::map<std::string, AudioEvent> events;

    void Read(const JsonIn& in)
    {
        Records::ReadMembers<boost::describe::mod_public>(in, *this);
        for (auto& [path, event] : events)
        {
            if (!path.starts_with("event:/") && !path.starts_with("snapshot:/"))
                in.Report("\"" + path + "\" is no event path");
            event.MeasureLength();
            event.MakeVariants();
        }
        for (const auto& included : includes)
            if (included != nullptr)
                events.insert(included->events.begin(), included->events.end());
    }
    BOOST_DESCRIBE_CLASS(AudioBank, (), (includes, events), (), ())
};
REGISTER_ASSET(AudioBank, "audio")

namespace
{
    constexpr int framesOfLoading = 2;
    constexpr double fadeSeconds = 0.5; // of a stop that allows it

    struct LoadedBank
    {
        std::shared_ptr<AudioBank> bank;
        int framesLeft = framesOfLoading;
    };
    struct KnownEvent
    {
        std::string path, bank;
        std::shared_ptr<const AudioEvent> event;
        std::size_t turn = 0; // of its variants
    };

    std::map<std::string, LoadedBank> banks;
    std::map<AudioEventId, KnownEvent> events;
    std::map<std::string, Audio::Bus> buses;
    std::vector<AudioInstancePointer> playing;
    std::unique_ptr<Mixer> mixer;
    std::unique_ptr<SoundDevice> device; // goes before its mixer
    std::vector<Mixer::Voice> voices; // kept for its memory
    bool isMasterAskedFor = false;
    double untilNextTry = 0; // to open a device
    bool isWorldHeld = false;
    std::map<AudioEventId, double> leftAt; // seconds; by long loops
    Vector3 listener, listenerRight = Vector3::right;

    // What a snapshot that plays makes of a bus.
    float SnapshotVolume(const std::string& bus)
    {
        float volume = 1;
        for (const auto& instance : playing)
            if (instance->event->isSnapshot && instance->state != AudioState::Stopped)
                if (const auto found = instance->event->snapshot.find(bus); found != instance->event->snapshot.end())
                    volume *= 1 + (found->second - 1) * instance->fade;
        return volume;
    }

    void HoldWorld(bool isHeld)
    {
        constexpr double ofThePause = 0.2; // what is as young began with it
        if (std::exchange(isWorldHeld, isHeld) == isHeld)
            return;
        for (const auto& instance : playing)
        {
            const AudioEvent& event = *instance->event;
            const bool isOfWorld
                = event.bus == AudioEvent().bus && (event.is3D || event.kind != AudioEventKind::OneShot);
            instance->isHeld
                = isHeld && isOfWorld && (event.kind != AudioEventKind::OneShot || instance->time > ofThePause);
        }
    }

    void Advance(AudioInstance& instance, double seconds)
    {
        if (instance.attachment)
            instance.position = instance.attachment->GetPosition();
        else if (std::exchange(instance.isAttached, false))
            instance.Stop();
        if (instance.state == AudioState::Stopping) // also while it is paused: nobody would end it later
        {
            instance.time += seconds;
            instance.fade -= float(seconds / fadeSeconds);
            if (instance.fade <= 0)
                instance.state = AudioState::Stopped;
            return;
        }
        const auto bus = buses.find(instance.event->bus);
        if (instance.isPaused || instance.isHeld || (bus != buses.end() && bus->second.isPaused))
            return;
        instance.time += seconds;
        if (instance.event->isSnapshot || instance.time < instance.event->GetLength())
            return;
        switch (instance.event->kind)
        {
            case AudioEventKind::OneShot:
                instance.state = AudioState::Stopped;
                break;
            case AudioEventKind::Looping:
                instance.time = std::fmod(instance.time, std::max(0.01f, instance.event->GetLength()));
                break;
            case AudioEventKind::Sustained:
                instance.state = AudioState::Sustaining;
                break;
        }
    }

    float ParameterVolume(const AudioInstance& instance)
    {
        float volume = 1;
        for (const auto& [name, parameter] : instance.event->parameters)
            volume *= Lerp(1, parameter.volume, instance.parameters.at(name));
        return volume;
    }

    // A lost device is replaced by the next one there is, also by one that comes later. Not in every frame: opening one
    // takes a while.
    void KeepDevice(double seconds)
    {
        constexpr double secondsBetweenTries = 3;
        untilNextTry = std::max(0.0, untilNextTry - seconds);
        if (device != nullptr && device->IsLost())
        {
            Log::Warning("the sound device is gone");
            device.reset();
        }
        if (device != nullptr || untilNextTry > 0)
            return;
        untilNextTry = secondsBetweenTries;
        if (SoundDevice::IsAnyThere())
            device = SoundDevice::Open(*mixer);
    }

    // Equal sounds of one moment would add up: they are one, where it is loudest.
    void AddVoice(const AudioInstance& instance, float volume, float side)
    {
        constexpr double moment = 0.03;
        for (Mixer::Voice& voice : voices)
            if (static_cast<const AudioInstance*>(voice.instance)->id == instance.id
                && std::abs(voice.time - instance.time) < moment)
            {
                if (volume > voice.volume)
                    voice.volume = volume, voice.side = side;
                return;
            }
        voices.push_back({&instance, instance.event, instance.time, volume, side});
    }

    void Mix()
    {
        voices.clear();
        for (const auto& instance : playing)
        {
            const AudioEvent& event = *instance->event;
            const auto bus = buses.find(event.bus);
            if (event.isSnapshot || instance->state == AudioState::Stopped || instance->isPaused || instance->isHeld
                || (bus != buses.end() && (bus->second.isMuted || bus->second.isPaused)))
                continue;
            float volume = instance->fade * SnapshotVolume(event.bus) * ParameterVolume(*instance)
                * (bus == buses.end() ? 1 : bus->second.volume);
            float side = 0;
            if (event.is3D)
            {
                const Vector3 way = instance->position - listener;
                const float distance = way.Length();
                volume *= std::max(0.0f, 1 - distance / event.range) / (1 + distance * 0.2f);
                side = Dot(way.Normalized(), listenerRight) * 0.7f;
            }
            AddVoice(*instance, volume, side);
        }
        mixer->SetVoices(voices);
    }

    void NeedMaster()
    {
        if (!std::exchange(isMasterAskedFor, true) && Audio::LoadBank(Audio::masterBank))
            banks[Audio::masterBank].framesLeft = 0;
    }
}

// A long loop goes on where it was left: whoever leaves a place often would only ever hear how its music begins.
void AudioInstance::Start()
{
    const auto left = leftAt.find(id);
    time = left == leftAt.end() ? 0 : left->second;
    fade = 1;
    state = AudioState::Playing;
    isPaused = isHeld = false;
}

void AudioInstance::Stop(bool allowFadeOut)
{
    constexpr float longest = 60; // seconds; what is shorter begins anew
    if (state == AudioState::Playing && event->kind == AudioEventKind::Looping && event->GetLength() > longest)
        leftAt[id] = time;
    if (state != AudioState::Stopped)
        state = allowFadeOut ? AudioState::Stopping : AudioState::Stopped;
}

bool AudioInstance::SetParameter(const std::string& name, float value)
{
    if (event->parameters.count(name) == 0)
        return false;
    parameters[name] = value;
    return true;
}

void AudioInstance::AttachTo(Transform& transform)
{
    attachment = transform;
    isAttached = true;
    position = transform.GetPosition();
}

void Audio::Start(bool isHeard)
{
    device.reset();
    mixer.reset();
    if (isHeard)
    {
        mixer = std::make_unique<Mixer>();
        device = SoundDevice::Open(*mixer); // one that comes later is found by KeepDevice
    }
    NeedMaster();
}

void Audio::End()
{
    device.reset();
    mixer.reset();
    playing.clear();
    events.clear();
    banks.clear();
    isMasterAskedFor = isWorldHeld = false;
    buses.clear();
    leftAt.clear();
}

void Audio::Update(double seconds, bool isGamePaused)
{
    HoldWorld(isGamePaused);
    for (auto& [name, bank] : banks)
        if (bank.framesLeft > 0)
            --bank.framesLeft;
    for (const auto& instance : playing)
        if (instance->state != AudioState::Stopped)
            Advance(*instance, seconds);
    // Whoever holds one may start it again; a released one is gone.
    std::erase_if(playing,
        [](const AudioInstancePointer& each)
        { return each->state == AudioState::Stopped && (each->isReleased || each.use_count() == 1); });
    if (mixer == nullptr)
        return;
    KeepDevice(seconds);
    if (device != nullptr) // else nobody plays out what the mixer is given
        Mix();
}

void Audio::SetPaused(bool isPaused)
{
    if (device != nullptr)
        device->SetPaused(isPaused);
}

void Audio::SetListener(const Vector3& position, const Vector3& right)
{
    listener = position;
    listenerRight = right;
}

AudioEventId Audio::FindEvent(const std::string& path)
{
    NeedMaster();
    const AudioEventId id = AudioEventId::FromPath(path);
    if (events.count(id) == 0)
        throw AudioError("Event not found: " + path);
    return id;
}

std::shared_ptr<const AudioEvent> Audio::GetDescription(const AudioEventId& id)
{
    const auto found = events.find(id);
    return found == events.end() ? nullptr : found->second.event;
}

std::string Audio::GetPath(const AudioEventId& id)
{
    const auto found = events.find(id);
    return found == events.end() ? std::string() : found->second.path;
}

AudioInstancePointer Audio::CreateInstance(const AudioEventId& id)
{
    const auto found = events.find(id);
    if (found == events.end())
        throw AudioError("Event not found");
    std::shared_ptr<const AudioEvent> event = found->second.event;
    if (const std::size_t turn = found->second.turn++ % (event->others.size() + 1); turn > 0)
        event = {event, &event->others[turn - 1]};
    auto instance = std::make_shared<AudioInstance>();
    instance->id = id;
    instance->event = event;
    for (const auto& [name, parameter] : event->parameters)
        instance->parameters[name] = parameter.value;
    playing.push_back(instance);
    return instance;
}

std::vector<AudioInstancePointer> Audio::GetAttached(const Transform& transform)
{
    std::vector<AudioInstancePointer> found;
    for (const auto& instance : playing)
        if (instance->isAttached && instance->attachment == &transform)
            found.push_back(instance);
    return found;
}

const std::vector<AudioInstancePointer>& Audio::GetPlaying() { return playing; }

Audio::Bus& Audio::GetBus(const std::string& path) { return buses[path]; }

bool Audio::LoadBank(const std::string& name, bool withSamples)
{
    if (name != masterBank)
        NeedMaster();
    if (banks.count(name) > 0)
        return true;
    const auto bank = Assets::Load<AudioBank>(name);
    if (bank == nullptr)
        return false;
    banks[name].bank = bank;
    for (const auto& [path, event] : bank->events)
        events.emplace(
            AudioEventId::FromPath(path), KnownEvent{path, name, std::shared_ptr<const AudioEvent>(bank, &event)});
    if (withSamples && mixer != nullptr)
        for (const auto& [path, event] : bank->events)
            if (!event.isSnapshot)
                mixer->Prepare(std::shared_ptr<const AudioEvent>(bank, &event));
    return true;
}

void Audio::UnloadBank(const std::string& name)
{
    const auto bank = banks.find(name);
    if (name == masterBank || bank == banks.end())
        return;
    if (mixer != nullptr)
        for (const auto& [path, event] : bank->second.bank->events)
        {
            mixer->Forget(event);
            for (const AudioEvent& other : event.others)
                mixer->Forget(other);
        }
    banks.erase(bank);
    std::erase_if(events, [&](const auto& each) { return each.second.bank == name; });
    for (const auto& instance : playing)
        if (events.count(instance->id) == 0)
            instance->Stop(false);
    // An event that several banks hold is still there.
    for (const auto& [other, loaded] : banks)
        for (const auto& [path, event] : loaded.bank->events)
            events.emplace(AudioEventId::FromPath(path),
                KnownEvent{path, other, std::shared_ptr<const AudioEvent>(loaded.bank, &event)});
}

bool Audio::IsBankLoaded(const std::string& name)
{
    const auto found = banks.find(name);
    return found != banks.end() && found->second.framesLeft == 0;
}

bool Audio::HaveAllBanksLoaded()
{
    NeedMaster();
    return std::all_of(banks.begin(), banks.end(), [](const auto& each) { return each.second.framesLeft == 0; });
}

bool Audio::IsAnySampleDataLoading()
{
    const FrameLoop* loop = FrameLoop::Find();
    const bool isScripted = loop != nullptr && loop->isScripted; // whose frames hang on no other thread
    return !isScripted && mixer != nullptr && mixer->IsPreparing();
}

std::vector<std::string> Audio::ListEvents(const std::string& name)
{
    std::vector<std::string> paths;
    if (const auto bank = Assets::Load<AudioBank>(name))
        for (const auto& [path, event] : bank->events)
            paths.push_back(path);
    return paths;
}

static const std::vector<std::string>& BanksWith(const std::string& path)
{
    const auto& banks = Remember(
        []
        {
            std::map<std::string, std::vector<std::string>> found;
            for (const std::string& bank : Assets::List<AudioBank>())
                for (const std::string& each : Audio::ListEvents(bank))
                    found[each].push_back(bank);
            return found;
        });
    static const std::vector<std::string> none;
    const auto found = banks.find(path);
    return found == banks.end() ? none : found->second;
}

bool Audio::IsAuthored(const std::string& path) { return !BanksWith(path).empty(); }

void SoundCheck::Report(const JsonIn& in, const std::string& path)
{
    const std::vector<std::string>& banks = BanksWith(path);
    if (banks.empty())
    {
        std::vector<std::string> known;
        for (const std::string& bank : Assets::List<AudioBank>())
            for (const std::string& each : Audio::ListEvents(bank))
                known.push_back(each);
        return in.Report("finds no audio event \"" + path + "\"" + Records::Suggest(path, known));
    }
    if (!SceneReader::IsWholeScene(in) || banksOfScene == nullptr)
        return;
    const std::string scene = ContentCheck::GetFile().stem();
    const std::vector<std::string>& loaded = banksOfScene(scene);
    const auto isLoaded = [&](const std::string& bank)
    { return bank == Audio::masterBank || std::find(loaded.begin(), loaded.end(), bank) != loaded.end(); };
    if (std::none_of(banks.begin(), banks.end(), isLoaded))
        in.Report(
            "plays \"" + path + "\" in " + scene + ", whose audioBanks in levels.json lack \"" + banks.front() + "\"");
}

bool Records::Custom<AudioEventReference>::Read(const JsonIn& in, AudioEventReference& value)
{
    std::string path;
    if (!in.Get(path) && !in.IsNull())
        return in.Report("wants the path of an audio event"), false;
    if (in.reading->isStrict && !path.empty())
        SoundCheck::Report(in, path);
    value.path = std::move(path);
    return true;
}
