uniform sampler2D source;
uniform vec2 size;          // of the target, in pixels
out vec4 result;

void main()
{
    result = texture(source, gl_FragCoord.xy / size);
}
