// Fog over what nobody has explored, and shade over what nobody watches. Each pixel of the mask is a tile.
uniform sampler2D _WarFog_Mask; // red: fog, green: shade
uniform sampler2D _MainTex;     // clouds
uniform float _Seconds = 0;

void main() {
    vec2 at = uv / 64.0;
    // A smooth curve between the tiles, and a border as ragged as clouds are.
    vec2 drift = vec2(_Time * 0.006, _Time * 0.003);
    float cloud = texture(_MainTex, uv / 9.0 + drift).g, fine = texture(_MainTex, uv / 4.0 - drift * 1.7).r;
    vec2 stray = (vec2(cloud, fine) - 0.5) * (1.6 / 64.0);
    vec4 mask = (texture(_WarFog_Mask, at + stray) * 2.0 + texture(_WarFog_Mask, at + vec2(0.5, 0.5) / 64.0) + texture(_WarFog_Mask, at - vec2(0.5, 0.5) / 64.0)) / 4.0;
    float fog = smoothstep(0.12, 0.85, mask.r + (cloud - 0.5) * 0.5 * mask.r);
    vec3 tone = mix(vec3(0.50, 0.56, 0.66), vec3(0.83, 0.87, 0.92), clamp(cloud * 0.9 + fine * 0.45 - 0.2, 0.0, 1.0));
    float shade = mask.g * (1.0 - fog);
    result = vec4(tone * fog, fog + shade);
}
