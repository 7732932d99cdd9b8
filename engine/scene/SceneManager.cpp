#include "engine/scene/SceneManager.h"

#include "engine/scene/Assets.h"
#include "engine/scene/SceneReader.h"

class SceneFile : public Asset
{
public:
    void Read(const JsonIn& in)
    {
        document = in.Copy();
        Records::ReportUnknown(in, {"objects"});
        if (!in.Member("objects"))
            in.Report("has no objects");
    }
    JsonDocument document;
};
REGISTER_ASSET(SceneFile, "scenes")

namespace
{
    SceneManager* current = nullptr;

    // How many frames a load takes: always the same, so that scripted runs repeat.
    constexpr int framesOfLoading = 2;

    // What was open last: a level that begins again is ready at once.
    std::deque<std::shared_ptr<SceneFile>> lastFiles;
    constexpr std::size_t filesToKeep = 2; // the level's, and the loading scene's behind it
}

SceneManager::SceneManager(Container& project)
    : _project(project)
    , _kept(std::make_unique<Scene>(&project, "Kept"))
{
    current = this;
    FrameLoop::Current().At(Phase::SceneSwitch).Add(this, &SceneManager::Advance);
}

SceneManager::~SceneManager()
{
    CloseAll();
    lastFiles.clear();
    current = nullptr;
}

SceneManager& SceneManager::Current() { return *current; }

void SceneManager::Start()
{
    if (!std::exchange(_isStarted, true))
        _kept->Open();
}

void SceneManager::CloseAll()
{
    while (!_open.empty())
    {
        _open.back()->Close();
        _open.pop_back();
    }
    if (_kept != nullptr)
        _kept->Close();
}

bool SceneManager::Exists(const std::string& name)
{
    const auto names = Assets::List<SceneFile>();
    return std::binary_search(names.begin(), names.end(), name);
}

std::shared_ptr<SceneLoad> SceneManager::Load(const std::string& name, Options options)
{
    if (!Exists(name))
    {
        Log::Error("no scene \"" + name + "\"");
        return nullptr;
    }
    if (options.mode == LoadMode::Replacing)
        for (const auto& load : _loads)
            load->isDropped |= load->mode == LoadMode::Replacing;
    std::erase_if(_loads, [](const auto& load) { return load->isDropped; });
    auto load = std::make_shared<SceneLoad>();
    load->name = name;
    load->mode = options.mode;
    load->isHeld = options.isHeld;
    load->priority = options.priority;
    if (options.isHeld)
        for (const auto& file : lastFiles)
            if (file->name == name)
            {
                load->_file = file;
                load->isReady = true;
            }
    const auto place = std::find_if(
        _loads.begin(), _loads.end(), [&](const auto& other) { return other->priority < options.priority; });
    _loads.insert(place, load);
    return load;
}

void SceneManager::Advance()
{
    Start();
    for (const auto& load : _loads)
        if (load->isReady)
            continue;
        else if (++load->_frames == framesOfLoading)
        {
            load->_file = Assets::Load<SceneFile>(load->name);
            load->isReady = true;
        }
        else
            load->progress = std::min(0.9f, float(load->_frames) / framesOfLoading);
    const auto due
        = std::find_if(_loads.begin(), _loads.end(), [](const auto& load) { return load->isReady && !load->isHeld; });
    if (due == _loads.end())
        return;
    const std::shared_ptr<SceneLoad> load = *due;
    _loads.erase(due);
    Activate(*load);
}

void SceneManager::Activate(SceneLoad& load)
{
    const std::string previous = GetActive() == nullptr ? std::string() : GetActive()->GetName();
    if (load.mode == LoadMode::Replacing)
        while (!_open.empty())
        {
            _open.back()->Close();
            FrameLoop::Current().Retire(std::move(_open.back())); // a callback of this very scene may be running
            _open.pop_back();
        }
    Scene& scene = *_open.emplace_back(std::make_unique<Scene>(&_project, load.name));
    if (load._file != nullptr)
    {
        JsonReading reading;
        SceneReader reader(scene, reading);
        if (const auto objects = load._file->document.Root(reading).Member("objects"))
            reader.ReadObjects(*objects);
        reader.ReadFields();
        for (const std::string& problem : reading.problems)
            Log::Error(problem);
    }
    scene.opened.Add(this,
        [&]
        {
            const auto guard
                = [](const auto& call) { Log::Guard(call); }; // a failing listener must not stop the others
            if (load.mode == LoadMode::Replacing)
                activeSceneChanged.RaiseEach(guard, previous, load.name);
            sceneLoaded.RaiseEach(guard, load.name, load.mode);
        });
    scene.Open();
    if (load._file != nullptr)
        lastFiles.push_front(std::move(load._file));
    if (lastFiles.size() > filesToKeep)
        lastFiles.pop_back();
    load.progress = 1;
    load.isActivated = true;
}

void SceneManager::Keep(SceneObject& root)
{
    Start();
    root.MoveTo(*_kept);
}

void SceneManager::ForEach(const std::function<void(Component&)>& call) const
{
    std::vector<Ref<Component>> components;
    const auto collect = [&](const Scene& scene)
    {
        for (Component* component : scene.FindAll<Component>())
            components.emplace_back(component);
    };
    collect(*_kept);
    for (const auto& scene : _open)
        collect(*scene);
    for (const Ref<Component>& component : components)
        if (component && component->IsRunning())
            Log::Guard([&] { call(*component); });
}
