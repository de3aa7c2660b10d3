uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform bool _GRAY;
uniform float _Gray = 0;        // 0: full colour, 1: grey

void main() {
    vec4 c = texture(_MainTex, uv) * color * vec4(_Color.rgb * _Color.a, _Color.a);
    result = vec4(mix(c.rgb, vec3(grey(c.rgb)), _GRAY ? _Gray : 0.0), c.a);
}
