// A river or a lake on land. Ground explains the vertex data. Green gives the corners that are in the sea, where
// the river ends without a bank.
uniform sampler2D _MainTex;
uniform sampler2D _Variation;

float over(int corners) {
    vec4 on = vec4(corners & 1, corners >> 1 & 1, corners >> 2 & 1, corners >> 3 & 1);
    return mix(mix(on.z, on.w, uv2.x), mix(on.x, on.y, uv2.x), uv2.y);
}

void main() {
    int river = int(color.r * 255.0 + 0.5), sea = int(color.g * 255.0 + 0.5);
    float inside = over(river | sea), open = over(sea);
    float ragged = texture(_Variation, uv / 8.0).g - 0.5;
    float depth = inside + ragged * 0.7 * min(inside, 1.0 - inside) * 2.0;
    if (depth < 0.33) discard;

    float t = _Time * 0.07;
    vec2 ripple = vec2(texture(_Variation, uv / 2.5 + vec2(t, t * 0.8)).g, texture(_Variation, uv / 2.5 - vec2(t * 0.7, t)).g);
    float glint = smoothstep(0.16, 0.02, abs(ripple.x - ripple.y)) * 0.5;
    vec3 water = mix(vec3(0.27, 0.52, 0.52), vec3(0.10, 0.33, 0.44), smoothstep(0.5, 1.0, depth));
    water *= 0.9 + 0.2 * texture(_MainTex, uv / 4.0 + vec2(t * 0.5, t * 0.3)).g;
    water += glint * vec3(0.10, 0.13, 0.13);

    float line = 0.47 + 0.012 * sin(_Time * 1.1 + ragged * 20.0);
    // Pale sand, which suits both grass and snow.
    vec3 bank = mix(vec3(0.66, 0.62, 0.42), vec3(0.50, 0.47, 0.31), smoothstep(0.38, line, depth));
    float wet = smoothstep(line - 0.015, line + 0.015, depth), foam = smoothstep(0.035, 0.0, abs(depth - line - 0.02)) * 0.3;
    float shown = smoothstep(0.34, 0.43, depth) * (1.0 - smoothstep(0.0, 0.9, open));
    vec3 c = mix(bank, water, wet) + foam;
    result = vec4(c * shown, shown);
}
