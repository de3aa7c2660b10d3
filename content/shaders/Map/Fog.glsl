// Clouds over unexplored land, and shade over land out of sight. Each pixel of the mask is a tile.
uniform sampler2D _WarFog_Mask; // red: fog, green: shade
uniform sampler2D _MainTex;     // clouds
uniform bool _Closed = false;   // only fog, so no borders need to be computed

// The map is rotated and seen at an angle. Compensate for this, so that clouds have the same width and height on screen.
vec2 seen(vec2 p) { return vec2(p.x + p.y, (p.y - p.x) * 0.5) * 0.7; }

float billow(vec2 p) {
    float t = _Time * 0.004;
    float wide = texture(_MainTex, p / 23.0 + vec2(t, t * 0.4)).b, middle = texture(_MainTex, p / 19.0 - vec2(t * 1.3, 0.0)).g, fine = texture(_MainTex, p / 7.3 + vec2(t * 2.1, -t)).g;
    return wide * 0.55 + (1.0 - abs(middle * 2.0 - 1.0)) * 0.35 + fine * 0.22;
}

void main() {
    vec2 at = uv / 64.0, p = seen(uv);
    float here = billow(p), lit = here - billow(p + vec2(0.28, -0.34));
    vec4 mask = vec4(1.0, 0.0, 0.0, 0.0);
    if (!_Closed) {
        // Smooth transitions between the tiles, with a ragged border like that of clouds.
        vec2 stray = (vec2(here, billow(p + 11.0)) - 0.55) * (2.4 / 64.0);
        mask = (texture(_WarFog_Mask, at + stray) * 2.0 + texture(_WarFog_Mask, at + vec2(0.5, 0.5) / 64.0) + texture(_WarFog_Mask, at - vec2(0.5, 0.5) / 64.0)) / 4.0;
    }
    float fog = smoothstep(0.12, 0.85, mask.r + (here - 0.55) * 0.7 * mask.r);
    vec3 tone = mix(vec3(0.66, 0.72, 0.80), vec3(0.93, 0.95, 0.97), clamp(here * 1.15 - 0.28 + lit * 2.6, 0.0, 1.0));
    float shade = mask.g * (1.0 - fog);
    result = vec4(tone * fog, fog + shade);
}
