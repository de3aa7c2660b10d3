// The painted world, with its provinces in the colours of their states.
uniform sampler2D _MainTex;     // a piece: province in red and green, distance to the next province in blue, to the next region in alpha
uniform sampler2D _AreaMapTex;  // each province's own colour
uniform sampler2D _StateTex;    // the colour of the province's state. With alpha 0, it can't be chosen; with a high alpha, it is selected
uniform sampler2D _World;
uniform sampler2D _Land;        // 0.5 is the coast
uniform vec4 _SuperSide;        // colour of the borders between regions
uniform vec4 _Piece;            // corner and size in the whole map

const float chosenAlpha = 0.7;
const float tiles = 255.0 / 16.0 * 4.0;  // distances are stored in sixteenths of a pixel, and a pixel is four tiles wide

int province(vec4 texel) { return int(texel.r * 255.0 + 0.5) + 256 * int(texel.g * 255.0 + 0.5); }
vec4 known(sampler2D table, int id) { return texelFetch(table, ivec2(id % 256, id / 256), 0); }

// The distance to a border, negative on the other side.
float across(vec4 ways, bvec4 same, vec2 f) {
    vec4 w = mix(-ways, ways, vec4(same));
    return mix(mix(w.x, w.y, f.x), mix(w.z, w.w, f.x), f.y);
}

void main() {
    vec2 size = vec2(textureSize(_MainTex, 0) - 2), at = uv * size + 0.5;
    ivec2 t = ivec2(floor(at));
    vec2 f = at - floor(at);
    vec4 a = texelFetch(_MainTex, t, 0), b = texelFetch(_MainTex, t + ivec2(1, 0), 0);
    vec4 c = texelFetch(_MainTex, t + ivec2(0, 1), 0), d = texelFetch(_MainTex, t + ivec2(1, 1), 0);
    ivec4 ids = ivec4(province(a), province(b), province(c), province(d));
    int home = f.y < 0.5 ? (f.x < 0.5 ? ids.x : ids.y) : (f.x < 0.5 ? ids.z : ids.w);
    int away = ids.x != home ? ids.x : ids.y != home ? ids.y : ids.z != home ? ids.z : ids.w;
    float way = across(vec4(a.b, b.b, c.b, d.b), equal(ids, ivec4(home)), f) * tiles;
    float far = abs(across(vec4(a.a, b.a, c.a, d.a), equal(ids / 1000, ivec4(home / 1000)), f)) * tiles;
    float inside = smoothstep(-0.9, 0.9, way);
    vec4 tint = mix(known(_StateTex, away), known(_StateTex, home), inside);
    vec3 own = known(_AreaMapTex, way < 0.0 ? away : home).rgb;
    way = abs(way);

    vec2 w = fract(_Piece.xy) + uv * _Piece.zw;
    vec3 ground = texture(_World, w).rgb;
    float land = smoothstep(0.47, 0.53, texture(_Land, w).r);
    float light = grey(ground);

    float choice = smoothstep(0.1, 0.4, tint.a), chosen = smoothstep(chosenAlpha - 0.1, chosenAlpha + 0.05, tint.a);
    // Draw land that can't be chosen as on paper.
    vec3 dusk = paperLand(light);
    vec3 open = mix(ground, ground * (own * 0.5 + 0.75), 0.4);
    // The state's colour is strong along the border and transparent in the middle.
    float breath = 0.5 + 0.5 * sin(_Time * 3.0);
    float cover = tint.a * (0.24 + 0.8 * exp(-way / 16.0)) + chosen * 0.14 * breath;
    open = mix(open, tint.rgb * (0.35 + 0.95 * light), clamp(cover, 0.0, 0.92));
    vec3 seen = mix(dusk, open, choice);

    // Lines are at least a pixel wide. Where provinces are that small, only draw the borders of regions.
    float pixel = length(fwidth(uv)) * size.x * 4.0, wide = max(1.0, pixel / 9.0);
    // Where a border bends, the distance changes at another rate. Without this correction, the line would get thicker there.
    way /= clamp(length(vec2(dFdx(way), dFdy(way))) / pixel * 2.0, 0.6, 1.6);
    far /= clamp(length(vec2(dFdx(far), dFdy(far))) / pixel * 2.0, 0.6, 1.6);
    seen = mix(seen, vec3(0.10, 0.09, 0.08), (1.0 - smoothstep(1.2, 3.2, way / wide)) * 0.6 * (1.0 - smoothstep(8.0, 16.0, pixel)));
    seen = mix(seen, mix(vec3(0.95, 0.84, 0.58), _SuperSide.rgb, 0.06), (1.0 - smoothstep(3.0, 5.2, far / wide)) * 0.9);
    seen = mix(seen, vec3(1.0, 0.93, 0.70), chosen * (1.0 - smoothstep(3.4, 6.0 + 3.0 * breath, way)) * 0.95);
    // Provinces end at the coast. Lakes of closed provinces keep their colour, because an open one may lie on the other shore.
    vec3 sea = mix(paperSea(light), ground * 0.9, max(smoothstep(0.0, 0.1, tint.a), openSea(w)));
    result = vec4(mix(sea, seen, land), 1) * color;
}
