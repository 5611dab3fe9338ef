/*
 * Stretches a line between two tables of a bracket and colours it for one player. Init reads where
 * the tables lie in the world, so they must be laid out before it is called.
 */
#include "game/tournament/TournamentConnectLine.h"

#include "engine/ui/Image.h"
#include "game/tournament/TournamentInfoPageCouple.h"

#include <algorithm>
#include <cmath>

void TournamentConnectLine::Fields(FieldList& f) {
    f("rectTransform", rectTransform);
    f("targetHeight", targetHeight);
    f("fromHeight", fromHeight);
    f("parts", parts);
}

void TournamentConnectLine::Init(float deltaY) {
    rectTransform->SetActive(true);
    const float way = targetHeight->WorldRectangle().Center().y - fromHeight->WorldRectangle().Center().y;
    // World units become the line's own through its scale, then deltaY comes off: 300 apart at
    // scale 2 with a deltaY of 20 gives 130.
    const float height = std::abs(way / rectTransform->WorldScale().y) - deltaY;
    // Tables nearer than deltaY would give a negative height.
    rectTransform->SetSize({rectTransform->Size().x, std::max(height, 0.0f)});
}

void TournamentConnectLine::ShowWayOf(std::string_view playerId) {
    const auto plays = [=](const Ref<SceneObject>& table) {
        return table->Get<TournamentInfoPageCouple>()->Has(playerId);
    };
    const Color color = Color::Named(plays(fromHeight) && plays(targetHeight) ? "brass" : "plateLine");
    for (const Ref<Image>& part : parts) part->color = color;
}
