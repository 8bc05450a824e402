uniform sampler2D atlas;
noperspective in vec2 uv, clip; // clip is the position in the visible area of the panel, from -1 to 1
noperspective in vec4 color;
noperspective in float gray;
out vec4 seen;

// Copies pictures pixel by pixel.
#ifdef EXACT
void main() {
    seen = texelFetch(atlas, ivec2(uv * textureSize(atlas, 0)), 0) * color;
}
// Scales, clips and greys them.
#else
void main() {
    if (abs(clip.x) > 1 || abs(clip.y) > 1) discard;
    seen = texture(atlas, uv) * color;
    seen.rgb = mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.3, 0.59, 0.11))), gray);
}
#endif
