/*
 * Numbers the kinds of content and declares the lookup of their header text.
 */
#pragma once

#include "base/core/Enumeration.h"

#include <string_view>

namespace tolvex {

// The thousands tell the family: 1000 for application, 2000 text, 3000 image, 4000 audio, 5000
// model, 6000 engine and 7000 font, so image_gif = 3003 is the fourth image type. A new value also
// needs a row in the table of ContentTypeOf(), or its text is empty.
ENUMERATION(MimeType, std::int32_t, unknown = 0, application_octetStream = 1000, application_json = 1001,
            application_javascript = 1002, application_pdf = 1003, application_x_rar_compressed = 1004,
            application_x_tar = 1005, application_xml = 1006, application_zip = 1007, application_vnd_sqlite3 = 1008,
            text_plain = 2000, text_css = 2001, text_csv = 2002, text_yaml = 2003, text_csharp = 2004,
            text_python = 2005, image_png = 3000, image_bmp = 3001, image_jpeg = 3002, image_gif = 3003,
            image_vnd_adobe_photoshop = 3004, image_x_tga = 3005, image_tiff = 3006, audio_x_wav = 4000,
            audio_mid = 4001, audio_ogg = 4002, audio_flac = 4003, audio_mpeg = 4004, model_blend = 5000,
            model_fbx = 5001, engine_shader = 6000, engine_template = 6001, engine_audio_mixer = 6002, font_ttf = 7000);

// The text for a Content-Type header; empty for an unknown type.
std::string_view ContentTypeOf(MimeType type);

}
