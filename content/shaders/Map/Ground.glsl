// One kind of ground on a tile. Red gives the corners that it covers: 1 upper left, 2 upper right, 4 lower left, 8 lower right.
// Green gives the corners that are in the sea.
// uv is the position on the map in tiles, uv2 the position within the tile.
uniform sampler2D _MainTex;
uniform sampler2D _Variation;   // variation of the land, see its recipe
uniform float _Soft = 0.3;      // softness of the ground's edge
uniform float _Ragged = 0.9;
const float beach = 0.24;       // the part of a coast tile that is sand
const float tiles = 4.0;        // how many tiles the picture covers

void main() {
    int corners = int(color.r * 255.0 + 0.5);
    vec3 wide = texture(_Variation, uv / 32.0).rgb;
    float edge = 1.0;
    if (corners != 15) {
        vec4 on = vec4(corners & 1, corners >> 1 & 1, corners >> 2 & 1, corners >> 3 & 1);
        float inside = mix(mix(on.z, on.w, uv2.x), mix(on.x, on.y, uv2.x), uv2.y);
        float ragged = texture(_Variation, uv / 8.0).g - 0.5;
        float line = color.g > 0.0 ? 0.5 + beach : 0.5;
        edge = clamp((inside - line + ragged * _Ragged * min(inside, 1.0 - inside) * 2.0) / _Soft + 0.5, 0.0, 1.0);
        if (edge <= 0.0) discard;
    }
    vec3 own = texture(_MainTex, uv / tiles).rgb;
    float light = 0.5 + 0.92 * wide.r;
    // Don't brighten snow and sand.
    float pale = smoothstep(0.68, 0.92, grey(own));
    vec3 ground = own * mix(light, 0.93 + (light - 1.0) * 0.4, pale) * mix(vec3(0.94, 0.98, 1.05) + vec3(0.13, 0.04, -0.16) * wide.b, vec3(1), pale * 0.7);
    result = vec4(ground * edge, edge);
}
