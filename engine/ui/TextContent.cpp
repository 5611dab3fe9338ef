/*
 * Hands a text's content to the field list, the whole style before its single parts.
 */
#include "engine/ui/TextContent.h"

void TextContent::Fields(FieldList& f) {
    f("text", text);
    f("style", style);
    style.Parts(f);
    f("align", align);
    f("vertical", vertical);
    f("wraps", wraps);
    f("isPlain", isPlain);
}
