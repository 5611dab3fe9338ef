/*
 * Sets the drawing quality and the frame rate together, at construction: either quality 0 with 30
 * frames a second, or the highest quality with 60.
 */
#include "game/data/Graphics.h"

#include "engine/App.h"
#include "engine/draw/Device.h"
#include "engine/services/IPhone.h"
#include "game/services/Services.h"

namespace {

constexpr int enoughMemory = 600; // megabytes

}

Graphics::Graphics() {
    if (IsLowQuality()) {
        SetGraphicQualityLow();
    } else {
        SetGraphicQualityHeight();
    }
}

bool Graphics::IsLowQuality() {
    const Ref<IPhone> phone = Services::Get<IPhone>();
    // Without a phone service the answer is no, as it is from 600 megabytes on, and the
    // constructor then takes the highest quality.
    return phone && phone->Memory() < enoughMemory && Device::Quality() != 0;
}

void Graphics::SetGraphicQualityLow() {
    Device::SetQuality(0);
    App::SetFrameRate(30);
}

void Graphics::SetGraphicQualityHeight() {
    Device::SetQuality(Device::highestQuality);
    App::SetFrameRate(60);
}
