// The blurred silhouette of a picture, as a glow or shadow behind a person.
uniform sampler2D _MainTex;
uniform float _Size = 0.11;     // radius of the blur, as a fraction of the picture

void main() {
    // A much smaller copy is blurred already. A few samples smooth out its steps.
    const int looks = 12;
    const float copy = 4.0;
    float sum = 0.0, all = 0.0;
    for (int i = 0; i < looks; i++) {
        float far = (float(i) + 0.5) / float(looks), turn = 2.39996 * float(i), weight = exp(-2.5 * far);
        vec2 at = uv + _Size * sqrt(far) * vec2(cos(turn), sin(turn));
        // Treat the picture as if it continued below its lower edge.
        sum += weight * textureLod(_MainTex, at, copy).a * step(0.0, at.x) * step(at.x, 1.0) * step(at.y, 1.0);
        all += weight;
    }
    result = color * sum / all;
}
