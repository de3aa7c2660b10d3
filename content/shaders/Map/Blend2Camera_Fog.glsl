// The air over the land, laid over the finished picture.
uniform sampler2D _MainTex;
uniform sampler2D _FogTex;
uniform vec4 _Color = vec4(1.0);

void main() {
    vec4 air = texture(_FogTex, uv) * _Color.a;
    result = vec4(texture(_MainTex, uv).rgb * (1.0 - air.a) + air.rgb * _Color.rgb, 1.0);
}
