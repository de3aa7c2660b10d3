// Moving water. See Ground for what the corner points carry.
uniform sampler2D _MainTex;
uniform sampler2D _Variation;

void main() {
    float t = _Time * 0.05;
    vec3 a = texture(_MainTex, uv / 4.0 + vec2(t, t * 0.6)).rgb;
    vec3 b = texture(_MainTex, uv.yx / 4.0 + vec2(-t * 0.7, t * 0.4)).rgb;
    float swell = texture(_Variation, uv / 16.0 + vec2(t * 0.3, -t * 0.2)).r;
    vec2 ripple = vec2(texture(_Variation, uv / 2.0 + vec2(t * 1.3, t)).g, texture(_Variation, uv / 2.0 - vec2(t, t * 1.1)).g);
    float glint = smoothstep(0.17, 0.02, abs(ripple.x - ripple.y)) * smoothstep(0.45, 0.75, swell);
    vec3 water = (a + b) * 0.5 * (0.8 + 0.4 * swell) + glint * vec3(0.07, 0.09, 0.09);
    result = vec4(water, 1.0);
}
