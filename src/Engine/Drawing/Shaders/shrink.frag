uniform sampler2D source;
uniform vec2 size;          // of the smaller picture
uniform float finer;        // so many by so many points become one
out vec4 result;

// Draws it upside down: it is read from the lowest row up.
void main()
{
    int many = int(finer);
    ivec2 corner = ivec2(gl_FragCoord.x, size.y - gl_FragCoord.y) * many;
    vec4 sum = vec4(0.0);
    for (int y = 0; y < many; y++)
        for (int x = 0; x < many; x++) sum += texelFetch(source, corner + ivec2(x, y), 0);
    result = sum / (finer * finer);
}
