uniform sampler2D _MainTex;
uniform sampler2D _MaskTex;     // only its alpha is used, at the coordinates uv2
uniform bool _GRAY;
uniform float _Gray = 0;

void main() {
    vec4 c = texture(_MainTex, uv) * color * texture(_MaskTex, uv2).a;
    result = vec4(mix(c.rgb, vec3(grey(c.rgb)), _GRAY ? _Gray : 0.0), c.a);
}
