// Land, water and province borders of the overview map.
uniform sampler2D _MainTex;     // a piece: area in red and green, province in blue, ground in alpha
uniform sampler2D _AreaMapTex;  // colours of the alliances, by area
uniform float _Alpha = 0.3;     // opacity of these colours
uniform vec4 _RiverColor;
uniform vec4 _OceanColor;
uniform vec4 _OceanLineColor;
uniform vec4 _ProvinceLineColor;
uniform vec4 _ProvinceBack;
uniform bool _PAPER;            // draws the piece as a part of the painted world, with its light and colours
uniform sampler2D _World;
uniform sampler2D _Land;        // 0.5 is the coast in the painted world, which is coarser than in the pieces
uniform vec4 _Piece;            // position and size of the piece in the painted world

const int river = 15;
const vec3 grounds[14] = vec3[](
    vec3(0), vec3(0), vec3(0.80, 0.71, 0.50), vec3(0.49, 0.57, 0.30), vec3(0.40, 0.47, 0.32), vec3(0.80, 0.66, 0.42), vec3(0.71, 0.58, 0.38),
    vec3(0.84, 0.72, 0.48), vec3(0.57, 0.63, 0.35), vec3(0.52, 0.50, 0.33), vec3(0.47, 0.42, 0.36), vec3(0.86, 0.88, 0.90), vec3(0.70, 0.73, 0.78), vec3(0.27, 0.40, 0.23));

ivec4 read(vec4 texel) { return ivec4(texel * 255.0 + 0.5); }
vec4 ground(ivec4 tile) {
    // Like the water of the large map, through which the ground is visible.
    if (tile.a <= 1 || tile.a == river) return vec4(mix(tile.a == 0 ? _OceanColor.rgb : _RiverColor.rgb, vec3(0.27, 0.50, 0.58), tile.a == 0 ? 0.5 : 0.65), 0);
    return vec4(mix(_ProvinceBack.rgb, grounds[min(tile.a, 13)], 0.8), 1);
}
float mixed(vec4 v, vec2 f) { return mix(mix(v.x, v.y, f.x), mix(v.z, v.w, f.x), f.y); }

void main() {
    ivec2 most = textureSize(_MainTex, 0) - 1;
    vec2 at = uv * vec2(most + 1) - 0.5;
    ivec2 t = ivec2(floor(at));
    vec2 f = at - floor(at);
    ivec4 a = read(texelFetch(_MainTex, clamp(t, ivec2(0), most), 0)), b = read(texelFetch(_MainTex, clamp(t + ivec2(1, 0), ivec2(0), most), 0));
    ivec4 c = read(texelFetch(_MainTex, clamp(t + ivec2(0, 1), ivec2(0), most), 0)), d = read(texelFetch(_MainTex, clamp(t + ivec2(1, 1), ivec2(0), most), 0));
    vec4 ga = ground(a), gb = ground(b), gc = ground(c), gd = ground(d);
    vec4 seen = mix(mix(ga, gb, f.x), mix(gc, gd, f.x), f.y);
    if (_PAPER) {
        vec2 w = fract(_Piece.xy) + uv * _Piece.zw;
        vec3 painted = texture(_World, w).rgb, shallow = mix(seen.rgb, vec3(0.28, 0.49, 0.54), openSea(w));
        vec3 water = mix(painted * 0.9, shallow, smoothstep(0.3, 0.5, texture(_Land, w).r));
        seen.rgb = mix(water, mix(seen.rgb * (0.55 + 0.9 * grey(painted)), painted, 0.5), seen.a);
    }

    ivec4 home = f.y < 0.5 ? (f.x < 0.5 ? a : b) : (f.x < 0.5 ? c : d);
    vec4 held = texelFetch(_AreaMapTex, home.rg, 0);
    seen.rgb = mix(seen.rgb, held.rgb, held.a * _Alpha * seen.a);

    float coast = 1.0 - abs(seen.a * 2.0 - 1.0);
    seen.rgb = mix(seen.rgb, _OceanLineColor.rgb, coast * 0.35);
    float same = mixed(vec4(equal(ivec4(a.b, b.b, c.b, d.b), ivec4(home.b))), f);
    seen.rgb = mix(seen.rgb, _ProvinceLineColor.rgb, (1.0 - same) * 1.3 * seen.a * _ProvinceLineColor.a);
    result = vec4(seen.rgb, 1) * color;
}
