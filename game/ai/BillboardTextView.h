#pragma once

#include "game/ui/framework/View.h"

class SphereCollider;
class Text;

// A name that floats above a character. It shows to a player who is near, faces his camera and shrinks at the rim.
class BillboardTextView : public View
{
public:
    void SetTerm(const std::string& term);
    void SetText(const std::string& text);
    void SetTarget(Transform* target) { _target = target; } // whom it faces
    void SetPosition(const Vector3& position); // from its parent
    void SetTracking(bool isTracking);
    void SetTextScaleByDistance(float distance);

    void OnStart() override;
    void OnDisable() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Transform* FindViewer() const;
    Routine FollowCamera();
    template <class Change>
    void ForAll(Change change);

    Ref<Text> _localize;
    Ref<Transform> _target;
    Ref<SphereCollider> _activationZone;
    float _fullyShowed = 0.9f; // part of the zone in which the name has its full size
    std::vector<Ref<Transform>> _optinalLookAtObjects; // turned and scaled like the name
    bool _isTraking = false;
    std::shared_ptr<Work> _billBoardWorker;

    BOOST_DESCRIBE_CLASS(
        BillboardTextView, (View), (), (), (_localize, _activationZone, _fullyShowed, _optinalLookAtObjects))
};
