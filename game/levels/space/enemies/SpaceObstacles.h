#pragma once

#include "game/ui/framework/View.h"

class ViewPool;
struct IAudioSystem;

// One of several things that may stand at a place of a section.
struct Level4ObstacleVariant
{
    std::string name; // its template
    int weight = 1;
};
BOOST_DESCRIBE_STRUCT(Level4ObstacleVariant, (), (name, weight))
struct Level4ObstacleAdditionalData
{
    std::vector<Level4ObstacleVariant> rndViews;
};
BOOST_DESCRIBE_STRUCT(Level4ObstacleAdditionalData, (), (rndViews))

// Drifts in the ship's way until it is shot to pieces. What it costs the ship to touch one is the ship's business; it
// goes by the tag.
class Level4ObstacleView : public ViewOf<Level4ObstacleAdditionalData>
{
public:
    void SetHealth(int health); // 0: it breaks
    void OnContact(const Contact& contact) override;

protected:
    virtual void OnDeath() = 0;
    void Explode(const std::string& effect); // where it is
    Task<> ExplodeWithSound(std::string effect, std::string sound);

    Service<IAudioSystem> _audioSystem{this};
    Service<ViewPool> _viewPool{this};

private:
    int _health = 0;
    BOOST_DESCRIBE_CLASS(Level4ObstacleView, (ViewOf<Level4ObstacleAdditionalData>), (), (), ())
};

// Bursts when it is rammed, too.
class SpaceAsteroidView : public Level4ObstacleView
{
public:
    void OnContact(const Contact& contact) override;

protected:
    void OnDeath() override;
    BOOST_DESCRIBE_CLASS(SpaceAsteroidView, (Level4ObstacleView), (), (), ())
};

class SpaceCrystalView : public SpaceAsteroidView
{
protected:
    void OnDeath() override;
    BOOST_DESCRIBE_CLASS(SpaceCrystalView, (SpaceAsteroidView), (), (), ())
};

// Goes off when the ship flies through it.
class SpaceTrapView : public Level4ObstacleView
{
public:
    void SetEffectActive(bool isActive) { spaceTrapEffect->SetActive(isActive); }
    void OnTriggerEnter(Collider& other) override;

protected:
    void OnDeath() override;

private:
    Ref<SceneObject> spaceTrapEffect;
    BOOST_DESCRIBE_CLASS(SpaceTrapView, (Level4ObstacleView), (), (), (spaceTrapEffect))
};

struct SpaceEnergyAdditionalData
{
    Vector3 scale;
    bool operator==(const SpaceEnergyAdditionalData&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpaceEnergyAdditionalData, (), (scale))

// No shot breaks it; the ship does.
class SpaceEnergyWallView : public ViewOf<SpaceEnergyAdditionalData>
{
public:
    void OnContact(const Contact& contact) override;
    std::string SerializeAdditionalData() const override;
    void ParseAdditionalData(const std::string& text) override;

private:
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(SpaceEnergyWallView, (ViewOf<SpaceEnergyAdditionalData>), (), (), ())
};
