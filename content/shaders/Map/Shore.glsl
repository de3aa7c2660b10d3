// A beach: dry sand, wet sand, foam and shallow water. Ground explains the vertex data.
uniform sampler2D _MainTex;
uniform sampler2D _Variation;

void main() {
    int corners = int(color.r * 255.0 + 0.5);
    float wide = 0.5 + 0.92 * texture(_Variation, uv / 32.0).r;
    vec3 sand = texture(_MainTex, uv / 4.0).rgb * wide;
    if (corners == 15) {
        result = vec4(sand, 1.0);
        return;
    }
    vec4 on = vec4(corners & 1, corners >> 1 & 1, corners >> 2 & 1, corners >> 3 & 1);
    float inside = mix(mix(on.z, on.w, uv2.x), mix(on.x, on.y, uv2.x), uv2.y);
    float ragged = texture(_Variation, uv / 8.0).g - 0.5;
    float land = inside + ragged * 0.9 * min(inside, 1.0 - inside) * 2.0;

    float wave = sin(_Time * 0.9 + texture(_Variation, uv / 16.0).b * 12.0);
    float line = 0.46 + 0.035 * wave;                           // the current edge of the water
    float shallow = smoothstep(0.0, line, land) * 0.72;
    vec4 c = vec4(mix(vec3(0.13, 0.46, 0.54), vec3(0.42, 0.74, 0.70), smoothstep(0.1, line, land)), shallow);
    float foam = smoothstep(0.055, 0.0, abs(land - line)) * (0.55 + 0.3 * wave) + smoothstep(0.03, 0.0, abs(land - line + 0.14 - 0.03 * wave)) * 0.25;
    float dry = smoothstep(line, line + 0.03, land);
    sand *= mix(0.72, 1.0, smoothstep(line, 0.62, land));
    c = mix(c, vec4(sand, 1.0), dry);
    c = mix(c, vec4(0.95, 0.98, 0.97, 1.0), clamp(foam, 0.0, 1.0));
    result = vec4(c.rgb * c.a, c.a);
}
