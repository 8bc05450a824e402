uniform sampler2D source;

// Gives back the depths that a moving thing had covered.
void main()
{
    gl_FragDepth = texelFetch(source, ivec2(gl_FragCoord.xy), 0).r;
}
