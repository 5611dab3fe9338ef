/*
 * Gathers the phone's model, three facts about its graphics chip and a True or False for two
 * texture formats into one text, which goes both to a file in the data folder and to the log.
 */
#include "game/shelf/diagnostics/scene/RenderTextureTypes.h"

#include "engine/draw/GraphicsChip.h"
#include "engine/services/IPhone.h"
#include "engine/store/Files.h"
#include "game/services/Services.h"

void RenderTextureTypes::Started() {
    std::string text = fmt::format("{}\n{}\n{}\n{}\n\n", Services::Get<IPhone>()->Model(),
                                   GraphicsChip::Vendor(), GraphicsChip::Interface(), GraphicsChip::Name());
    for (const Texture::Format format : {Texture::Format::Colors, Texture::Format::Shades}) {
        text += fmt::format("{}: \t\t\t{}\n", EnumNames<Texture::Format>::Of(format),
                            GraphicsChip::CanDrawInto(format) ? "True" : "False");
    }
    Files::Write(Files::DataFolder() / "rendertextures.txt", text);
    // The text is passed as an argument, so braces in a chip's name aren't taken for placeholders.
    Log::Info("{}", text);
}
