// Draws the user interface: images, glyphs, and the shapes of panels and buttons. Colors have premultiplied alpha.
// Software rendering runs all branches for each pixel, so large images and plain areas have their own versions.

#ifdef VERTEX

in vec4 vertex;
in vec4 colour;
in vec2 uv0;
in vec4 uv1;
in vec4 uv2;
in vec4 uv3;

uniform mat4 viewproj_matrix;
uniform vec4 viewport_size;

out vec2 place;
out vec4 tint;
out vec2 uv;
flat out vec4 shape;     // half the size, the size of cut corners, and the line width
flat out vec4 lineTint;
flat out vec2 fill;      // the kind of fill, and which corners are cut

void main() {
    place = vertex.xy;
    tint = vec4(colour.rgb * colour.a, colour.a);
    uv = uv0;
    shape = uv1;
    lineTint = vec4(uv2.rgb * uv2.a, uv2.a);
    fill = uv3.xy;
    gl_Position = viewproj_matrix * vec4(vertex.xy, -vertex.z, 1.0);
    if (uv3.y > 15.5) {
        vec2 pixels = viewport_size.xy * 0.5 / gl_Position.w;
        gl_Position.xy = (floor(gl_Position.xy * pixels + pixels * gl_Position.w + 0.5) - pixels * gl_Position.w) / pixels;
    }
}

#else

in vec2 place;
in vec4 tint;
in vec2 uv;
flat in vec4 shape;
flat in vec4 lineTint;
flat in vec2 fill;

uniform sampler2D picture;
uniform sampler2D glyphs;
uniform vec4 object0; // edges of the clip area: left, bottom, right, top
uniform vec4 object1; // softness of the clip edges

out vec4 fragment;

float Clipped() {
    vec2 inside = min(place - object0.xy, object0.zw - place);
    vec2 soft = max(object1.xy, fwidth(place) * 0.5);
    vec2 part = clamp(inside / soft, 0.0, 1.0);
    return part.x * part.y;
}

// The distance outside the shape, in units.
float Outside() {
    vec2 edges = abs(uv) - shape.xy;
    float distance = max(edges.x, edges.y);
    int corners = int(fill.y + 0.5);
    int corner = uv.y > 0.0 ? (uv.x < 0.0 ? 1 : 2) : (uv.x > 0.0 ? 4 : 8);
    if ((corners & corner) != 0) distance = max(distance, (edges.x + edges.y + shape.z) * 0.70711);
    return distance;
}

vec4 Shape() {
    float outside = Outside();
    float pixel = max(length(vec2(dFdx(uv.x), dFdy(uv.x))), 1e-5);
    vec4 color = tint;
    if (shape.w > 0.0) {
        // The line covers the background and is a whole number of pixels wide.
        float width = max(floor(shape.w / pixel + 0.25), 1.0);
        float onLine = clamp(outside / pixel + width + 0.5, 0.0, 1.0);
        color = mix(color, lineTint + color * (1.0 - lineTint.a), onLine);
    }
    return color * clamp(0.5 - outside / pixel, 0.0, 1.0);
}

vec4 Emoji() {
    vec2 next = vec2(0.0, shape.y);
    return vec4(texture(glyphs, uv).r, texture(glyphs, uv + next).r, texture(glyphs, uv + next * 2.0).r,
                texture(glyphs, uv + next * 3.0).r);
}

void main() {
#if defined(FLAT)
    fragment = tint;
#elif defined(PICTURE)
    fragment = texture(picture, uv) * tint;
#else
    vec4 color;
#ifdef WITHOUT_TEXT
    color = fill.x < 0.5 ? texture(picture, uv) * tint : Shape();
#else
    if (fill.x < 0.5)
        color = texture(picture, uv) * tint;
    else if (fill.x < 1.5)
        color = tint * texture(glyphs, uv).r;
    else if (fill.x < 2.5)
        color = Shape();
    else
        color = Emoji() * tint.a;
#endif
    fragment = color * Clipped();
#endif
}

#endif
