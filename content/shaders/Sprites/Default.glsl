uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);

void main() {
    result = texture(_MainTex, uv) * color * vec4(_Color.rgb * _Color.a, _Color.a);
}
