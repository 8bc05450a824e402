uniform sampler2D atlas;
noperspective in vec2 uv, positionInPanel;  // the latter is in the visible area of the panel, from -1 to 1
noperspective in vec4 color;
noperspective in float gray;
out vec4 result;

// Copies pictures pixel by pixel.
#ifdef EXACT
void main() {
    result = texelFetch(atlas, ivec2(uv * textureSize(atlas, 0)), 0) * color;
}
// Scales, clips and greys them.
#else
void main() {
    if (abs(positionInPanel.x) > 1 || abs(positionInPanel.y) > 1) discard;
    result = texture(atlas, uv) * color;
    result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.3, 0.59, 0.11))), gray);
}
#endif
