uniform sampler2D source;   // 1 where the things are, grey where something stands before them
uniform vec4 color;
uniform float width;        // pixels
uniform float grey;
out vec4 result;

// As strong as the nearest silhouette on two rings around the point, and nothing on the things themselves.
void main()
{
    vec2 pixel = 1.0 / vec2(textureSize(source, 0)), at = gl_FragCoord.xy * pixel;
    float around = 0.0;
    for (int i = 0; i < 12; i++)
    {
        float turn = float(i) * 0.5236;
        vec2 way = vec2(cos(turn), sin(turn)) * width * pixel;
        around = max(around, max(texture(source, at + way).r, texture(source, at + way * 0.5).r));
    }
    float line = around * (1.0 - min(texture(source, at).r / grey, 1.0)) * color.a;
    result = vec4(color.rgb * line, line);
}
