uniform sampler2D source;

// Copies the depths of static models to where a moving model has covered them.
void main()
{
    gl_FragDepth = texelFetch(source, ivec2(gl_FragCoord.xy), 0).r;
}
