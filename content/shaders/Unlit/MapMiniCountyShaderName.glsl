// Drawn over the land of the overview map: the holders of the areas, and the fog over unexplored ones.
uniform sampler2D _MainTex;     // a piece: area in red and green, ground in alpha
uniform sampler2D _AreaMapTex;  // colours of the holders, by area
uniform sampler2D _VillageStateFogTex; // by area: the tint of held land in explored provinces
uniform sampler2D _FogInfoTex;  // by area: white is fog
uniform sampler2D _FogTex;      // clouds
uniform float _Alpha = 0.5;     // opacity of the holders' colours
uniform vec4 _LineColor;
uniform bool _PAPER;            // draws unexplored land as on old paper instead of with fog, for the map of the whole world
uniform sampler2D _World;       // the painted world
uniform vec4 _Piece;            // position and size of the piece in the painted world

ivec4 read(vec4 texel) { return ivec4(texel * 255.0 + 0.5); }
float fog(ivec4 tile) { vec4 known = texelFetch(_FogInfoTex, tile.rg, 0); return known.a * known.g; }
float mixed(vec4 v, vec2 f) { return mix(mix(v.x, v.y, f.x), mix(v.z, v.w, f.x), f.y); }

void main() {
    ivec2 most = textureSize(_MainTex, 0) - 1;
    // Use whole numbers, so that the clouds continue from piece to piece.
    vec2 drift = vec2(_Time * 0.004, 0), cloudAt = uv + drift;
    float cloud = texture(_FogTex, cloudAt).g * 0.7 + texture(_FogTex, uv * 2.0 - drift).g * 0.3;
    // The border of the fog is ragged, the border of held land is straight.
    vec2 at = uv * vec2(most + 1) - 0.5, stray = at + (vec2(cloud, texture(_FogTex, cloudAt.yx).r) - 0.5) * 14.0;
    ivec2 t = ivec2(floor(at)), s = ivec2(floor(stray));
    vec2 f = at - floor(at);
    ivec4 a = read(texelFetch(_MainTex, clamp(t, ivec2(0), most), 0)), b = read(texelFetch(_MainTex, clamp(t + ivec2(1, 0), ivec2(0), most), 0));
    ivec4 c = read(texelFetch(_MainTex, clamp(t + ivec2(0, 1), ivec2(0), most), 0)), d = read(texelFetch(_MainTex, clamp(t + ivec2(1, 1), ivec2(0), most), 0));
    ivec4 home = f.y < 0.5 ? (f.x < 0.5 ? a : b) : (f.x < 0.5 ? c : d);

    float land = home.a > 1 && home.a < 15 ? 1.0 : 0.0;
    vec4 held = texelFetch(_AreaMapTex, home.rg, 0);
    float same = mixed(vec4(equal(ivec4(a.r, b.r, c.r, d.r), ivec4(home.r))), f);
    // On the map of the whole world, all land has the colours of the legend.
    bool named = _PAPER && held.a > 0.0;
    vec4 seen = vec4(mix(vec3(grey(held.rgb)), held.rgb, 0.75), 1) * (named ? 0.55 : held.a * _Alpha * 1.5) * land;
    vec4 village = texelFetch(_VillageStateFogTex, home.rg, 0);
    if (!named) seen = mix(seen, vec4(village.rgb, 1), village.a * _Alpha * land);
    float border = (1.0 - same) * land * 0.5;
    seen = mix(seen, vec4(_LineColor.rgb, 1), border);

    const int reach = 5;
    float cover = (fog(read(texelFetch(_MainTex, clamp(s + ivec2(reach, 0), ivec2(0), most), 0))) + fog(read(texelFetch(_MainTex, clamp(s - ivec2(reach, 0), ivec2(0), most), 0)))
        + fog(read(texelFetch(_MainTex, clamp(s + ivec2(0, reach), ivec2(0), most), 0))) + fog(read(texelFetch(_MainTex, clamp(s - ivec2(0, reach), ivec2(0), most), 0)))) / 4.0;
    if (_PAPER) {
        vec2 w = fract(_Piece.xy) + uv * _Piece.zw;
        float light = grey(texture(_World, w).rgb) + (cloud - 0.5) * 0.12;
        float dry = mixed(vec4(greaterThan(ivec4(a.a, b.a, c.a, d.a), ivec4(1))) * vec4(lessThan(ivec4(a.a, b.a, c.a, d.a), ivec4(15))), f);
        float within = mixed(vec4(equal(ivec4(a.b, b.b, c.b, d.b), ivec4(home.b))), f);
        vec3 paper = mix(paperSea(light), paperLand(light), dry);
        paper = mix(paper, vec3(0.24, 0.17, 0.10), max((1.0 - abs(dry * 2.0 - 1.0)) * 0.6, (1.0 - within) * dry * 0.8));
        result = mix(seen, vec4(paper, 1), smoothstep(0.2, 0.7, cover) * max(dry, 1.0 - openSea(w))) * color;
        return;
    }
    cover *= 0.62 + cloud * 0.25;
    result = mix(seen, vec4(mix(vec3(0.47, 0.53, 0.62), vec3(0.80, 0.84, 0.90), cloud), 1), cover) * color;
}
