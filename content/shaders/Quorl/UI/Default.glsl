uniform sampler2D _MainTex;
uniform sampler2D _AlphaTex;    // with _SPLITALPHA, its red channel is the alpha
uniform bool _SPLITALPHA;
uniform bool _HORIZONTAL;       // colours in the left half of the texture, alpha in the right half
uniform bool _VERTICAL;         // colours in the upper half, alpha in the lower half
uniform bool _GRAY;
uniform float _Gray = 0;

void main() {
    vec4 c;
    if (_SPLITALPHA) c = vec4(texture(_MainTex, uv).rgb, 1) * texture(_AlphaTex, uv).r;
    else if (_HORIZONTAL) c = vec4(texture(_MainTex, vec2(uv.x * 0.5, uv.y)).rgb, 1) * texture(_MainTex, vec2(uv.x * 0.5 + 0.5, uv.y)).r;
    else if (_VERTICAL) c = vec4(texture(_MainTex, vec2(uv.x, uv.y * 0.5 + 0.5)).rgb, 1) * texture(_MainTex, vec2(uv.x, uv.y * 0.5)).r;
    else c = sharp(_MainTex, uv);
    c *= color;
    result = vec4(mix(c.rgb, vec3(grey(c.rgb)), _GRAY ? _Gray : 0.0), c.a);
}
