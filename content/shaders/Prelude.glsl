// Prepended to every shader. Textures and results use premultiplied alpha, so a colour with alpha 0 adds light.
in vec2 uv;                     // coordinates in the main texture, from the lower left corner
in vec4 color;                  // vertex colour
#ifdef USES_UV2
in vec2 uv2;                    // second coordinates, for masks
#endif
#ifdef USES_PLACE
in vec3 place;                  // position in the world, relative to _Eye
#endif
out vec4 result;

uniform vec3 _Eye;              // position of the camera
uniform float _Time;            // seconds of game time

float grey(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

// Draws unknown land and sea as on old paper, with the light of the painted world.
vec3 paperLand(float light) { return mix(vec3(0.30, 0.22, 0.14), vec3(0.78, 0.67, 0.48), smoothstep(0.08, 0.72, light)); }
vec3 paperSea(float light) { return mix(vec3(0.38, 0.42, 0.38), vec3(0.62, 0.62, 0.50), smoothstep(0.1, 0.45, light)); }
// The sea around the world keeps its colour even if it is unexplored. Lakes don't.
float openSea(vec2 ofWorld) { vec2 way = abs(ofWorld - 0.5); return smoothstep(0.34, 0.42, max(way.x, way.y)); }

#ifdef PIECES
// Splits a main texture that exceeds the height limit of weak graphics cards. uv refers to this piece.
flat in float piece;
vec4 pieced(sampler2D picture, vec2 at) { return texture(picture, at); }
vec4 pieced(sampler2DArray picture, vec2 at) { return texture(picture, vec3(at, piece)); }
#define texture pieced
#endif

#ifdef SOFTWARE
// Pictures that are squeezed in one direction only would blur in the other, too. So choose the mipmap by the other one, as graphics cards do themselves.
vec4 sharp(sampler2D picture, vec2 at) {
    vec2 size = vec2(textureSize(picture, 0)), x = dFdx(at) * size, y = dFdy(at) * size;
    return textureLod(picture, at, 0.5 * log2(max(min(dot(x, x), dot(y, y)), 0.000001)));
}
#ifdef PIECES
vec4 sharp(sampler2DArray picture, vec2 at) {
    vec2 size = vec2(textureSize(picture, 0).xy), x = dFdx(at) * size, y = dFdy(at) * size;
    return textureLod(picture, vec3(at, piece), 0.5 * log2(max(min(dot(x, x), dot(y, y)), 0.000001)));
}
#endif
#else
#define sharp texture
#endif
