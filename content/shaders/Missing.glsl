// Drawn where a shader is missing or broken.
void main() {
    result = vec4(1, 0, 1, 1);
}
