// Symbols for unknown land, in the brown of the paper on which they are drawn.
uniform sampler2D _MainTex;

void main() {
    vec4 c = texture(_MainTex, uv) * color;
    result = vec4(paperLand(grey(c.rgb / max(c.a, 0.01))) * c.a, c.a);
}
