// A cover with a hole, whose position and size are fractions of the picture's width and height.
uniform sampler2D _MainTex;
uniform bool UI_CIRCLEORRECT;   // true: _Circle has the centre, the radius, and height / width. false: two rectangles, given by their corners
uniform vec4 _Circle;
uniform vec4 _Circle1;

// How dark the cover is at this distance from a rectangle. It fades over this many pixels.
const float Glow = 36.0;
float outside(vec4 box) {
    if (box.z <= box.x) return 1.0;
    return smoothstep(0.0, Glow, length(max(max(box.xy - uv, uv - box.zw), 0.0) / max(fwidth(uv), vec2(1e-6))));
}

void main() {
    float cover;
    if (UI_CIRCLEORRECT) {
        // The radius is a fraction of the shorter side: the width of a tall picture, the height of a wide one.
        vec2 away = (uv - _Circle.xy) * (_Circle.w >= 1.0 ? vec2(1, _Circle.w) : vec2(1.0 / max(_Circle.w, 0.0001), 1));
        cover = smoothstep(_Circle.z - 0.004, _Circle.z + 0.004, length(away));
    } else cover = min(outside(_Circle), outside(_Circle1));
    result = texture(_MainTex, uv) * color * cover;
}
