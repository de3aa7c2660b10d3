// Signs of the land that nobody knows: as brown as the paper they are drawn on.
uniform sampler2D _MainTex;

void main() {
    vec4 c = texture(_MainTex, uv) * color;
    result = vec4(paperLand(grey(c.rgb / max(c.a, 0.01))) * c.a, c.a);
}
