// Stands before every shader. Colours are multiplied by their alpha, in textures and in the result: alpha 0 adds light.
in vec2 uv;                     // place in the main texture, 0, 0 is the lower left corner
in vec4 color;                  // of the corner points
#ifdef USES_UV2
in vec2 uv2;                    // a second place, for masks
#endif
#ifdef USES_PLACE
in vec3 place;                  // in the world, counted from _Eye
#endif
out vec4 result;

uniform vec3 _Eye;              // where the camera stands
uniform float _Time;            // seconds of game time
uniform float _Pass;            // see Draw.Copy

float grey(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

// Land and sea that nobody knows are only drawn on old paper: by the light of the painted world.
vec3 paperLand(float light) { return mix(vec3(0.30, 0.22, 0.14), vec3(0.78, 0.67, 0.48), smoothstep(0.08, 0.72, light)); }
vec3 paperSea(float light) { return mix(vec3(0.38, 0.42, 0.38), vec3(0.62, 0.62, 0.50), smoothstep(0.1, 0.45, light)); }
// The sea round the world keeps its colour, though nobody explored it. Lakes don't.
float openSea(vec2 ofWorld) { vec2 way = abs(ofWorld - 0.5); return smoothstep(0.34, 0.42, max(way.x, way.y)); }

#ifdef PIECES
// A main texture that is too high for weak cards lies there in pieces: uv is the place in this one.
flat in float piece;
vec4 pieced(sampler2D picture, vec2 at) { return texture(picture, at); }
vec4 pieced(sampler2DArray picture, vec2 at) { return texture(picture, vec3(at, piece)); }
#define texture pieced
#endif

#ifdef SOFTWARE
// Frames are squeezed along one side only, and smear along the other one too unless that side chooses the copy. Cards see to it.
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
