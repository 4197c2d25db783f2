/*
 * Reads PNG and JPEG files from memory into RGBA pixels, and writes such pixels as either format.
 * The PNG signature alone selects the reader: anything else goes to the JPEG decoder, which
 * rejects other formats. PngImage and JpegImage read the header when constructed, so that
 * CheckSize can refuse a huge picture before its pixels are allocated, and they release the
 * library's memory when destroyed. Reading errors from both libraries become std::runtime_error.
 */
#include "base/engine/backend/PictureFiles.h"

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <jpeglib.h>
#include <memory>
#include <png.h>
#include <stdexcept>

namespace tolvex {

namespace {

constexpr int largestSide = 16384;

// 64-bit parameters take the libraries' unsigned sizes without turning negative. Both limits
// matter: 16384 by 4096 has exactly 1 << 26 pixels and passes, while 16384 by 16384 keeps to the
// side limit but has four times as many.
void CheckSize(std::int64_t width, std::int64_t height) {
    if (width < 1 || height < 1 || width > largestSide || height > largestSide || width * height > 1 << 26)
        throw std::runtime_error("The picture is " + std::to_string(width) + " by " + std::to_string(height) +
                                 " pixels.");
}

bool IsPng(std::span<const std::uint8_t> file) {
    return file.size() > 8 && png_sig_cmp(file.data(), 0, 8) == 0;
}

struct PngImage {
    // A base with its own destructor: it is complete before the body of PngImage's constructor
    // runs, so libpng's memory is freed even if that body throws.
    struct Image : png_image {
        Image() : png_image() {}
        ~Image() { png_image_free(this); }
    } image;

    explicit PngImage(std::span<const std::uint8_t> file) {
        image.version = PNG_IMAGE_VERSION;
        Check(png_image_begin_read_from_memory(&image, file.data(), file.size()));
        CheckSize(image.width, image.height);
    }

    void Check(int done) const {
        if (!done) throw std::runtime_error(std::string("The PNG file cannot be read: ") + image.message);
    }
    PictureSize Size() const { return {static_cast<int>(image.width), static_cast<int>(image.height)}; }
};

// The library reports errors through a function that must not return.
struct JpegError {
    // Must stay the first member: error_exit gets a pointer to it and casts that to JpegError.
    jpeg_error_mgr manager;
    std::jmp_buf back;
    char message[JMSG_LENGTH_MAX];
};

struct JpegImage {
    struct Decoder : jpeg_decompress_struct {
        // Zeroed, so that the destructor finds nothing to free if creating the decoder fails.
        Decoder() : jpeg_decompress_struct() {}
        ~Decoder() { jpeg_destroy_decompress(this); }
    } decoder;
    JpegError error{};

    explicit JpegImage(std::span<const std::uint8_t> file) {
        // Creating the decoder may already report errors, so this comes first. jpeg_std_error
        // fills in every handler; the two below replace its own and have to follow it.
        decoder.err = jpeg_std_error(&error.manager);
        error.manager.output_message = [](j_common_ptr) {};
        error.manager.error_exit = [](j_common_ptr failed) {
            auto* own = reinterpret_cast<JpegError*>(failed->err);
            failed->err->format_message(failed, own->message);
            std::longjmp(own->back, 1);
        };
        // After an error, longjmp returns here with 1, and the exception starts from this function
        // instead of passing through the library's C frames.
        if (setjmp(error.back)) Fail();
        jpeg_create_decompress(&decoder);
        jpeg_mem_src(&decoder, file.data(), file.size());
        jpeg_read_header(&decoder, TRUE);
        // jpeg_read_header sets a default here, so this has to follow it.
        decoder.out_color_space = JCS_EXT_RGBA;
    }

    [[noreturn]] void Fail() { throw std::runtime_error(std::string("The picture cannot be read: ") + error.message); }
    void ReadInto(Pixels& pixels) {
        // Needs a jump target of its own: the constructor's became invalid when the constructor
        // returned.
        if (setjmp(error.back)) Fail();
        jpeg_start_decompress(&decoder);
        // The library writes each row straight into the picture and advances output_scanline
        // itself.
        while (decoder.output_scanline < decoder.output_height) {
            JSAMPROW row = pixels.At(0, static_cast<int>(decoder.output_scanline));
            jpeg_read_scanlines(&decoder, &row, 1);
        }
        jpeg_finish_decompress(&decoder);
    }
    PictureSize Size() const { return {static_cast<int>(decoder.image_width), static_cast<int>(decoder.image_height)}; }
};

}

PictureSize ReadPictureSize(std::span<const std::uint8_t> file) {
    if (IsPng(file)) return PngImage(file).Size();
    // Unlike PngImage, JpegImage leaves the size check to its users.
    const PictureSize size = JpegImage(file).Size();
    CheckSize(size.width, size.height);
    return size;
}

Pixels ReadPicture(std::span<const std::uint8_t> file) {
    if (IsPng(file)) {
        PngImage png(file);
        // Has to be set between the two reading steps; libpng then converts palettes, grey and
        // 16-bit channels to it. The row stride of 0 below means rows without gaps.
        png.image.format = PNG_FORMAT_RGBA;
        Pixels pixels(png.Size().width, png.Size().height);
        png.Check(png_image_finish_read(&png.image, nullptr, pixels.bytes.data(), 0, nullptr));
        return pixels;
    }
    JpegImage jpeg(file);
    CheckSize(jpeg.Size().width, jpeg.Size().height);
    Pixels pixels(jpeg.Size().width, jpeg.Size().height);
    jpeg.ReadInto(pixels);
    return pixels;
}

std::string WritePng(const Pixels& pixels, PngEffort effort) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(pixels.width);
    image.height = static_cast<png_uint_32>(pixels.height);
    image.format = PNG_FORMAT_RGBA;
    if (effort == PngEffort::Fast) image.flags = PNG_IMAGE_FLAG_FAST;
    // An upper bound for the file, so one call is enough: `size` goes in as the capacity and comes
    // out as the length written.
    std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = file.size();
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.bytes.data(), 0, nullptr))
        throw std::runtime_error(std::string("The PNG file cannot be written: ") + image.message);
    file.resize(size);
    return file;
}

std::string WriteJpeg(const Pixels& pixels) {
    constexpr int quality = 88;
    jpeg_error_mgr error;
    jpeg_compress_struct encoder{};
    encoder.err = jpeg_std_error(&error);
    jpeg_create_compress(&encoder);
    // jpeg_mem_dest allocates and enlarges this buffer. The pointer and size are final only after
    // jpeg_finish_compress, and the memory is ours to free.
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&encoder, &bytes, &size);
    encoder.image_width = static_cast<JDIMENSION>(pixels.width);
    encoder.image_height = static_cast<JDIMENSION>(pixels.height);
    encoder.input_components = 4;
    encoder.in_color_space = JCS_EXT_RGBA;
    // Reads the colour space set above and resets quality and coding, so it stays between them.
    jpeg_set_defaults(&encoder);
    jpeg_set_quality(&encoder, quality, TRUE);
    encoder.optimize_coding = TRUE;
    jpeg_start_compress(&encoder, TRUE);
    while (encoder.next_scanline < encoder.image_height) {
        auto* row = const_cast<JSAMPROW>(pixels.At(0, static_cast<int>(encoder.next_scanline)));
        jpeg_write_scanlines(&encoder, &row, 1);
    }
    jpeg_finish_compress(&encoder);
    std::string file(reinterpret_cast<const char*>(bytes), size);
    jpeg_destroy_compress(&encoder);
    std::free(bytes);
    return file;
}

}
