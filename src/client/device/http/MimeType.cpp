/*
 * Maps each kind of content to the text that an HTTP Content-Type header carries, by searching one
 * constant table.
 */
#include "client/device/http/MimeType.h"

#include <algorithm>
#include <array>
#include <utility>

namespace tolvex {

// The view points at a string literal, so it stays valid for the whole run and the caller owns
// nothing. MimeType::unknown has a row of its own and gets the same text as
// application_octetStream, so an empty view only comes back for a number that has no row.
std::string_view ContentTypeOf(MimeType type) {
    // std::to_array counts the rows itself, so a new type needs just a row here and a value in the
    // enumeration. A type without a row still compiles.
    static constexpr auto texts = std::to_array<std::pair<MimeType, std::string_view>>({
        {MimeType::unknown, "application/octetStream"},
        {MimeType::application_octetStream, "application/octetStream"},
        {MimeType::application_json, "application/json"},
        {MimeType::application_javascript, "application/javascript"},
        {MimeType::application_pdf, "application/pdf"},
        {MimeType::application_x_rar_compressed, "application/x-rar-compressed"},
        {MimeType::application_x_tar, "application/x_tar"},
        {MimeType::application_xml, "application/xml"},
        {MimeType::application_zip, "application/zip"},
        {MimeType::application_vnd_sqlite3, "application/vnd-sqlite3"},
        {MimeType::text_plain, "text/plain"},
        {MimeType::text_css, "text/css"},
        {MimeType::text_csv, "text/csv"},
        {MimeType::text_yaml, "text/yaml"},
        {MimeType::text_csharp, "text/csharp"},
        {MimeType::text_python, "text/python"},
        {MimeType::image_png, "image/png"},
        {MimeType::image_bmp, "image/bmp"},
        {MimeType::image_jpeg, "image/jpeg"},
        {MimeType::image_gif, "image/gif"},
        {MimeType::image_vnd_adobe_photoshop, "image/vnd-adobe-photoshop"},
        {MimeType::image_x_tga, "image/x-tga"},
        {MimeType::image_tiff, "image/tiff"},
        {MimeType::audio_x_wav, "audio/x-wav"},
        {MimeType::audio_mid, "audio/mid"},
        {MimeType::audio_ogg, "audio/ogg"},
        {MimeType::audio_flac, "audio/flac"},
        {MimeType::audio_mpeg, "audio/mpeg"},
        {MimeType::model_blend, "model/blend"},
        {MimeType::model_fbx, "model/fbx"},
        {MimeType::engine_shader, "engine/shader"},
        {MimeType::engine_template, "engine/template"},
        {MimeType::engine_audio_mixer, "engine/audio-mixer"},
        {MimeType::font_ttf, "font/ttf"},
    });
    // The projection compares just the first half of each pair, so the order of the rows doesn't
    // matter; with a duplicate, the first row would win.
    const auto found = std::ranges::find(texts, type, &std::pair<MimeType, std::string_view>::first);
    return found == texts.end() ? std::string_view() : found->second;
}

}
