#pragma once

#include "engine/scene/Scene.h"

// A scene file: content/scenes/<name>.json, a list of "objects" (see SceneReader.h).
class SceneFile;

enum class LoadMode
{
    Replacing,
    Additive
};

// A scene on its way. An empty pointer counts as finished.
class SceneLoad
{
public:
    // A held one: ready to activate. A dropped one: nobody need wait any more.
    bool IsDone() const { return isDropped || (isReady && (isActivated || isHeld)); }
    float GetProgress() const { return progress; }
    const std::string& GetName() const { return name; }
    void Activate() { isHeld = false; }

    std::string name;
    LoadMode mode = LoadMode::Replacing;
    int priority = 0; // higher ones are activated first
    bool isHeld = false, isReady = false, isActivated = false, isDropped = false;
    float progress = 0;

private:
    friend class SceneManager;
    std::shared_ptr<SceneFile> _file;
    int _frames = 0;
};

// Loads scenes and owns them. One replaces the others, or comes beside them; objects that are kept live in a scene of
// their own, for the whole run.
class SceneManager : public Object
{
public:
    explicit SceneManager(Container& project);
    ~SceneManager() override;
    static SceneManager& Current();
    void Start(); // wakes what the project's installers have put into the kept scene; by itself with the first frame

    struct Options
    {
        LoadMode mode = LoadMode::Replacing;
        bool isHeld = false; // wait for Activate; a held scene has no objects yet
        int priority = 0;
    };
    // A new replacing load drops one that is still held. An unknown name: an error in the log and an empty pointer.
    std::shared_ptr<SceneLoad> Load(const std::string& name, Options options);
    std::shared_ptr<SceneLoad> Load(const std::string& name) { return Load(name, Options()); }
    static bool Exists(const std::string& name);

    Scene* GetActive() const { return _open.empty() ? nullptr : _open.front().get(); }
    const std::vector<std::unique_ptr<Scene>>& GetOpen() const { return _open; }
    Scene& GetKept() const { return *_kept; }
    void Keep(SceneObject& root); // survives scene loads from now on
    void CloseAll();

    // All running components of all open scenes.
    void ForEach(const std::function<void(Component&)>& call) const;

    Signal<const std::string&, const std::string&> activeSceneChanged; // previous, current
    Signal<const std::string&, LoadMode> sceneLoaded; // all injected, nobody awake yet

private:
    void Advance();
    void Activate(SceneLoad& load);

    Container& _project;
    std::unique_ptr<Scene> _kept;
    bool _isStarted = false;
    std::vector<std::unique_ptr<Scene>> _open;
    std::vector<std::shared_ptr<SceneLoad>> _loads;
};
