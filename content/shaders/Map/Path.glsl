// The route of a march: arrows that move towards the target. The part behind the march is faint.
uniform sampler2D _MainTex;
uniform float percent; // how much of the route the march has covered

void main() {
    const float arrowsPerSecond = 0.7, faint = 0.22, edge = 0.004;
    // The line's vertex colour goes from 0 to 1 along the route.
    float ahead = smoothstep(percent - edge, percent + edge, color.a);
    result = texture(_MainTex, uv - vec2(_Time * arrowsPerSecond, 0.0)) * mix(faint, 1.0, ahead);
}
