/*
 * Builds a view under an inactive object, so that Show has only to move it to its real parent.
 * Once moved, it no longer ends with the bed.
 */
#include "engine/ui/ViewAhead.h"

#include "engine/draw/PicturesAhead.h"
#include "engine/scene/Template.h"

ViewAhead::ViewAhead(Template& view) : bed(&SceneObject::New("ahead")) {
    bed->SetActive(false);
    this->view = &view.Create(bed);
    ReadPicturesAhead(*this->view);
}

ViewAhead::~ViewAhead() {
    if (bed) bed->Destroy();
}

SceneObject& ViewAhead::Show(SceneObject& parent) {
    view->SetParent(&parent, false);
    return *view;
}
