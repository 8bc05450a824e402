layout(location = 0) in vec2 at;
layout(location = 1) in vec2 place;
layout(location = 2) in vec2 window;
layout(location = 3) in vec4 tint;
layout(location = 4) in float grayness;
noperspective out vec2 uv, clip;
noperspective out vec4 color;
noperspective out float gray;

void main() {
    gl_Position = vec4(at, 0, 1);
    uv = place;
    clip = window;
    color = vec4(tint.rgb * tint.a, tint.a);
    gray = grayness;
}
