layout(location = 0) in vec2 position;          // in clip coordinates
layout(location = 1) in vec2 vertexUv;          // in the texture of the atlas
layout(location = 2) in vec2 vertexInPanel;     // in the visible area of the panel, from -1 to 1
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in float vertexGray;       // 0 for full color, 1 for none
noperspective out vec2 uv, positionInPanel;
noperspective out vec4 color;
noperspective out float gray;

void main() {
    gl_Position = vec4(position, 0, 1);
    uv = vertexUv;
    positionInPanel = vertexInPanel;
    color = vec4(vertexColor.rgb * vertexColor.a, vertexColor.a);
    gray = vertexGray;
}
