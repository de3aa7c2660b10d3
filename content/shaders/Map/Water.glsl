// The open sea. Ground explains the vertex data.
uniform sampler2D _MainTex;
uniform sampler2D _Variation;

float swell(vec2 p) {
    float t = _Time * 0.035;
    return texture(_Variation, p / 9.0 + vec2(t, t * 0.4)).g + texture(_Variation, p.yx / 5.7 + vec2(-t * 0.8, t * 1.1)).g * 0.6 + texture(_Variation, p / 14.0 - vec2(t * 0.5, t * 0.3)).r;
}

void main() {
    float here = swell(uv), step = 0.12;
    // The sun is at the upper left, and the map is rotated by 45 degrees.
    float slope = (here - swell(uv + vec2(-step, 0.0))) + 0.5 * (here - swell(uv + vec2(0.0, step)));
    float wide = texture(_Variation, uv / 32.0).b;
    vec3 deep = mix(vec3(0.075, 0.245, 0.37), vec3(0.11, 0.345, 0.455), clamp(wide * 0.6 + (here - 1.3) * 0.45, 0.0, 1.0));
    vec3 water = deep * (1.0 + clamp(slope, -0.2, 0.3) * 0.62);
    float crest = smoothstep(0.15, 0.36, slope) * smoothstep(1.3, 1.7, here) * 0.7;
    result = vec4(water + crest * vec3(0.16, 0.2, 0.2), 1.0);
}
