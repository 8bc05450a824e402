uniform sampler2D source;

// Copies the depths of static things to where a moving thing has covered them.
void main()
{
    gl_FragDepth = texelFetch(source, ivec2(gl_FragCoord.xy), 0).r;
}
