uniform sampler2D _MainTex;

void main() {
    vec4 c = texture(_MainTex, uv) * color;
    result = vec4(c.rgb, 0);
}
