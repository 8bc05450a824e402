layout(location = 0) in vec2 at;        // in clip coordinates
layout(location = 1) in vec2 place;     // in the texture of the atlas
layout(location = 2) in vec2 window;    // in the visible area of the panel, from -1 to 1
layout(location = 3) in vec4 tint;
layout(location = 4) in float grayness; // 0 for full color, 1 for none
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
