// The way of a march: arrows that run towards its end. What lies behind the march is faint.
uniform sampler2D _MainTex;
uniform float percent; // of the way that is done

void main() {
    const float arrowsPerSecond = 0.7, faint = 0.22, edge = 0.004;
    // The line's colours grow from 0 to 1 along its way.
    float ahead = smoothstep(percent - edge, percent + edge, color.a);
    result = texture(_MainTex, uv - vec2(_Time * arrowsPerSecond, 0.0)) * mix(faint, 1.0, ahead);
}
