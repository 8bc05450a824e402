uniform sampler2D standing;

// Gives back the depths that a moving thing had covered.
void main()
{
    gl_FragDepth = texelFetch(standing, ivec2(gl_FragCoord.xy), 0).r;
}
