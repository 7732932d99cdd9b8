/*
 * Runs the hidden glyphs of a camera game: spawns them, reveals the one that is aimed at and
 * counts it as found once it has faded in fully. Aim starts a fade on a view, the view raises
 * OnFadeInCompleted, and the manager then removes the uid from _left, has the view collect itself
 * and updates the session. _left is the shared truth: aiming, counting and the room query all go
 * by it. Spawn must have finished before Begin, since Begin stores _left in the session and allows
 * finding.
 */
#include "game/minigames/cameras/Glyphs.h"

#include "engine/base/Random.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/audio/AudioEventSystem.h"

REGISTER_COMPONENT(PoliceCamerasGlyphView)

void PoliceCamerasGlyphView::SetPicture(std::shared_ptr<Sprite> picture) { sprite->sprite = std::move(picture); }

void PoliceCamerasGlyphView::ParseAdditionalData(const std::string& text)
{
    ViewOf::ParseAdditionalData(text);
    GetTransform().SetLocalScale(additionalData.scale);
    // The text can be parsed again for the same view, so the places of the last time go first.
    // They were added to the scene and not to the glyph, hence they must be destroyed by hand.
    for (const Ref<SceneObject>& old : std::exchange(_blockPositions, {}))
        if (old)
            old->Destroy();
    for (const auto& [position, rotation] : additionalData.blockPositions)
    {
        SceneObject& place = GetScene().Add("BlockPosition" + std::to_string(_blockPositions.size()));
        place.SetPose(position, Quaternion::Euler(rotation));
        _blockPositions.emplace_back(place);
    }
}

void PoliceCamerasGlyphView::OnPop()
{
    ViewOf::OnPop();
    // Starts invisible, whatever alpha its last use left behind; just the hint effect gives it
    // away.
    sprite->color.a = 0;
    hintEffect->Play();
}

void PoliceCamerasGlyphView::OnPush()
{
    _tween.Kill();
    if (const auto sound = std::exchange(_sound, nullptr))
        sound->Stop();
    ViewOf::OnPush();
}

void PoliceCamerasGlyphView::Fade(float to, float seconds, std::function<void()> onComplete)
{
    // One tween at a time may write the alpha, otherwise two fades would pull against each other.
    _tween.Kill();
    _tween = Tween::To(
        *this, [this] { return sprite->color.a; }, [this](float alpha) { sprite->color.a = alpha; }, to, seconds);
    _tween.OnComplete(std::move(onComplete));
}

void PoliceCamerasGlyphView::FadeIn()
{
    _sound = _audioSystem->PlaySound("event:/MiniGames/PoliceCameras/PoliceCamerasGlyphAppear");
    // The time shrinks with what is already visible, so the speed stays the same: with fadeTime 2
    // and alpha 0.25 it takes 2 * 0.75 = 1.5 seconds.
    Fade(1, fadeTime * (1 - sprite->color.a),
        [this]
        {
            _sound = nullptr; // it plays out
            OnFadeInCompleted.Raise(*this);
        });
}

void PoliceCamerasGlyphView::FadeOut()
{
    if (const auto sound = std::exchange(_sound, nullptr))
        sound->Stop();
    // The same speed backwards: from alpha 0.25 it takes 0.5 seconds.
    Fade(0, fadeTime * sprite->color.a, [] {});
}

void PoliceCamerasGlyphView::Collect()
{
    _audioSystem->PlaySound("event:/MiniGames/PoliceCameras/PoliceCamerasGlyphDisappear");
    hintEffect->Stop();
    collectEffect->Play();
    // Push is raised after the fade, so the view stays in use until the glyph is gone from sight.
    Fade(0, fadeTime / 2, [this] { Push.Raise(); });
}

PoliceCamerasGlyphs::PoliceCamerasGlyphs(
    SpawnProvider& spawnProvider, CamerasMiniGameDataHolder& dataHolder, PoliceCamerasMiniGameData& data)
    : _spawnProvider(spawnProvider)
    , _dataHolder(dataHolder)
    , _data(data)
{
}

Task<> PoliceCamerasGlyphs::Spawn(int count)
{
    const std::vector<SpawnItemData> spots = _spawnProvider.GetSpawnData(SpawnType::MinigamePoliceCamerasGlyphs);
    std::vector<std::string> uids;
    for (const SpawnItemData& spot : spots)
    {
        PoliceCamerasGlyphAdditionalData data;
        Records::FromText(spot.additionalData, data);
        uids.push_back(data.uid);
    }
    // Uids left from an unfinished game take precedence; with none saved, a random choice is made
    // below.
    std::vector<std::string> wanted = _dataHolder.Data().savedGlyphUids.value_or(std::vector<std::string>());
    if (wanted.empty())
    {
        wanted = uids;
        Random::Shuffle(wanted);
        // Never more than there are spots: 12 spots and a count of 5 keep 5 uids, 3 spots keep all
        // 3.
        wanted.resize(std::min(wanted.size(), std::size_t(count)));
    }
    // Called for the spots in turn, with at counting along. This relies on SpawnAsync asking once
    // per spot and in the order of GetSpawnData, or uids and items would no longer match.
    const auto choose = [this, uids, wanted, at = std::size_t(0)](SpawnItemData item) mutable
    {
        const bool isWanted = std::find(wanted.begin(), wanted.end(), uids[at++]) != wanted.end();
        return isWanted ? Place(std::move(item)) : Nothing();
    };
    _glyphs.clear();
    _left.clear();
    for (const Ref<View>& view : co_await _spawnProvider.SpawnAsync(choose, {SpawnType::MinigamePoliceCamerasGlyphs}))
        if (auto* glyph = dynamic_cast<PoliceCamerasGlyphView*>(view.Get()))
        {
            glyph->OnFadeInCompleted.Add(this, &PoliceCamerasGlyphs::OnFadeInCompleted);
            _glyphs.emplace_back(*glyph);
            _left.push_back(glyph->additionalData.uid);
        }
    // A resumed game keeps its full total: count 5 with 2 left gives Collected() 3. Should more be
    // left than count, the total rises to that number, so Collected() cannot fall below zero.
    _count = std::max(count, int(_left.size()));
}

void PoliceCamerasGlyphs::Begin()
{
    _dataHolder.Data().savedGlyphUids = _left;
    _isRunning = true;
}

Task<Ref<View>> PoliceCamerasGlyphs::Place(SpawnItemData item)
{
    const Ref<View> view = co_await _spawnProvider.ViewSpawn(std::move(item));
    // Each glyph draws its picture on its own, so two may look alike. Without pictures it keeps
    // the one it has.
    if (auto* glyph = dynamic_cast<PoliceCamerasGlyphView*>(view.Get());
        glyph != nullptr && !_data.glyphSprites.empty())
        glyph->SetPicture(_data.glyphSprites[std::size_t(Random::Range(0, int(_data.glyphSprites.size())))]);
    co_return view;
}

bool PoliceCamerasGlyphs::IsLeft(const PoliceCamerasGlyphView& glyph) const
{
    return std::find(_left.begin(), _left.end(), glyph.additionalData.uid) != _left.end();
}

void PoliceCamerasGlyphs::Aim(SceneObject* target)
{
    // What the camera hits may be a child of the glyph, hence the search through the parents.
    auto* glyph = target == nullptr ? nullptr : target->FindInParents<PoliceCamerasGlyphView>();
    if (glyph != nullptr && (!_isRunning || !IsLeft(*glyph)))
        glyph = nullptr;
    // Aiming on at the same glyph must not restart its fade.
    if (_target == glyph)
        return;
    // A glyph just found is no longer in _left and is spared: FadeOut would kill the tween whose
    // end pushes it.
    if (const auto last = std::exchange(_target, glyph); last && IsLeft(*last))
        last->FadeOut();
    if (glyph != nullptr)
        glyph->FadeIn();
}

void PoliceCamerasGlyphs::OnFadeInCompleted(PoliceCamerasGlyphView& glyph)
{
    // Erasing doubles as the test: zero removed means that this uid was already counted.
    if (!_isRunning || std::erase(_left, glyph.additionalData.uid) == 0)
        return;
    glyph.Collect();
    PoliceCamerasSessionData& session = _dataHolder.Data();
    session.savedGlyphUids = _left;
    if (_left.empty()) // found all: the next game is a new one
    {
        session.savedGlyphUids.reset();
        ++session.completionCount;
    }
    // Raised last, so listeners find the session already up to date.
    OnGlyphsCollectedChanged.Raise(Collected());
}

void PoliceCamerasGlyphs::Stop()
{
    Aim(nullptr);
    _isRunning = false;
}

void PoliceCamerasGlyphs::Despawn()
{
    Stop();
    // _left and _count stay as they are, so Collected() still answers after the glyphs are gone.
    _target = nullptr;
    _spawnProvider.Despawn({SpawnType::MinigamePoliceCamerasGlyphs});
    _glyphs.clear();
}

std::vector<Ref<PoliceCamerasGlyphView>> PoliceCamerasGlyphs::InRoom(PoliceCamerasRoom room) const
{
    std::vector<Ref<PoliceCamerasGlyphView>> found;
    for (const auto& glyph : _glyphs)
        if (glyph && glyph->additionalData.room == room && IsLeft(*glyph))
            found.push_back(glyph);
    return found;
}
