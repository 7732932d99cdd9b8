#pragma once

#include "game/ai/BaseAI.h"
#include "game/ai/INpcName.h"
#include "game/ai/policeman/PolicemanZone.h"

class GlobalDataHolder;
class MultiTriggerZone;
class Rigidbody;
class SceneController;
enum class WindowType;

// Guards the town: goes for a player whom he sees in a dangerous area, who comes near him to his van, and for anyone an
// alert sends him after. Whom he catches, the level starts again for. In his van he leaves the player alone.
class Policeman : public Extends<BaseAI, INpcName, IPolicemanAlertEvent, PolicemanZone::IZoneEnterEvent,
                      PolicemanZone::IZoneExitEvent>
{
public:
    void Inject(GlobalDataHolder& globalDataHolder, SceneController& sceneController);

    void Chase();
    void CatchPlayer();
    bool CanSeePlayer() const;
    virtual void Sight();

    bool IsIgnoringPlayer() const { return isIgnoringPlayer; }
    void SetIgnorePlayer(bool isIgnored) { isIgnoringPlayer = isIgnored; }
    bool IsPlayerInVanDangerZone() const { return _isPlayerInVanDangerZone; }
    float DistanceToDetect() const;
    bool IsInitialized() const { return _isInitialized; }
    ::Rigidbody* Rigidbody() const;

    void Patrol() override;
    void ReturnToPreviousState() override;
    void SetActiveAi(bool isActive) override;
    void SetStateByParalyzedType(::StunType type) override;
    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem& item) override;
    void OnEvent(EventTag<IPolicemanAlertEvent>, const Vector3& position, bool isAggressive) override;
    void OnEvent(EventTag<PolicemanZone::IZoneEnterEvent>, PolicemanZone::ZoneType zone) override;
    void OnEvent(EventTag<PolicemanZone::IZoneExitEvent>, PolicemanZone::ZoneType zone) override;

    void SetBillboardText(BillboardTextView* view) override;
    ::Transform& Transform() const override { return GetTransform(); }
    const std::string& NpcNameKey() const override { return _nameKey; }
    Vector3 SpawnPosition() const override { return {0, 2.7f, 0}; }
    bool ShowName() const override { return _showName; }

    void OnPop() override;
    void OnPush() override;
    void OnWake() override;
    void OnEnable() override;
    void OnStart() override;
    void OnFixedStep() override;
    void OnDisable() override;
    void OnTriggerEnter(Collider& other) override;

protected:
    void InvokeAlertEvent(bool isAggressive) override;

private:
    Task<> IdleWhenInitialized();
    void DetectLoadingWindow(WindowType window);

    bool isTargetInSight = false, isIgnoringPlayer = false;
    std::string _nameKey;
    bool _showName = false;
    Ref<SceneObject> _helmet; // worn in the laboratory only
    Ref<BillboardTextView> _billboardText;
    bool _isInitialized = false, _isPlayerInVanDangerZone = false, _isHelmetActive = false, _isAlerting = false;
    OptionalService<MultiTriggerZone> _onYardDetection{this, "Yard"};

    BOOST_DESCRIBE_CLASS(Policeman, (BaseAI), (), (), (_nameKey, _showName, _helmet))
};
