#pragma once

#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"

class Scene;
class dtNavMesh;

// The mesh behind the components, and the walking of all agents; gone with the frame loop.
class NavigationWorld : public Object
{
public:
    static NavigationWorld& Current();
    NavigationWorld();
    ~NavigationWorld() override;

    struct Walker
    {
        float radius, height, climb, slope;
        int tileCells;
    };
    void Build(Scene& scene, const Walker& walker);
    void Clear();
    bool HasMesh() const;
    const dtNavMesh& GetMesh() const; // the library's, to draw and to measure

    unsigned AddObstacle(const Vector3& center, const Vector3& size, float yaw);
    void RemoveObstacle(unsigned number);
    void AddMover(NavigationObstacle& obstacle) { _movers.push_back(&obstacle); } // carves nothing, but bars the way
    void RemoveMover(NavigationObstacle& obstacle) { std::erase(_movers, &obstacle); }
    void AddLink(NavigationLink& link);
    void RemoveLink(NavigationLink& link);
    void AddAgent(NavigationAgent& agent) { _agents.push_back(&agent); }
    void RemoveAgent(NavigationAgent& agent) { std::erase(_agents, &agent); }

    NavigationPoint Sample(
        const Vector3& point, float distance, unsigned areaMask, std::uint64_t* polygon = nullptr) const;
    NavigationPath FindPath(const Vector3& from, const Vector3& to, unsigned areaMask) const;

    void PlaceAgent(NavigationAgent& agent);
    void Slide(NavigationAgent& agent, const Vector3& to);

private:
    struct Detour;
    struct Link // stays in the mesh while it is switched off
    {
        Ref<NavigationLink> link;
        Vector3 start, end;
        bool isOpen = false;
    };
    void Update();
    void Carve();
    void OpenLink(std::size_t index, bool isOpen);
    void Plan(NavigationAgent& agent);
    float MeasureKept(const NavigationAgent& agent, const Vector3& goal) const;
    bool IsWayFree(const NavigationAgent::Corner& from, const Vector3& to, unsigned areaMask) const;
    void Walk(NavigationAgent& agent, float seconds);
    void Squeeze(NavigationAgent& agent, float way, float seconds);
    Vector3 Avoid(const NavigationAgent& agent, Vector3 wanted) const;
    bool IsBarred(const NavigationAgent& agent, const Vector3& next) const;
    void RebuildTilesAt(const Vector3& point);

    std::unique_ptr<Detour> _detour;
    std::vector<NavigationAgent*> _agents;
    std::vector<NavigationObstacle*> _movers;
    std::vector<Link> _links;
    unsigned _version = 1; // of the mesh
    unsigned _lastObstacle = 0; // never given twice: obstacles keep their numbers when the mesh is built anew
};
