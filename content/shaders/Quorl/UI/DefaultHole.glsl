// A cover with a hole in it, in parts of the picture's width and height.
uniform sampler2D _MainTex;
uniform bool UI_CIRCLEORRECT;   // on: _Circle is middle, radius, height / width; off: two rectangles from corner to corner
uniform vec4 _Circle;
uniform vec4 _Circle1;

// How dark it is round a rectangle: light falls out of it over so many pixels.
const float Glow = 36.0;
float outside(vec4 box) {
    if (box.z <= box.x) return 1.0;
    return smoothstep(0.0, Glow, length(max(max(box.xy - uv, uv - box.zw), 0.0) / max(fwidth(uv), vec2(1e-6))));
}

void main() {
    float cover;
    if (UI_CIRCLEORRECT) {
        // The radius counts in the longer side's part of a tall picture's width, or of a wide picture's height.
        vec2 away = (uv - _Circle.xy) * (_Circle.w >= 1.0 ? vec2(1, _Circle.w) : vec2(1.0 / max(_Circle.w, 0.0001), 1));
        cover = smoothstep(_Circle.z - 0.004, _Circle.z + 0.004, length(away));
    } else cover = min(outside(_Circle), outside(_Circle1));
    result = texture(_MainTex, uv) * color * cover;
}
