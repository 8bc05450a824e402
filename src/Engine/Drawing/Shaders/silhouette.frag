uniform float brightness;   // 1 for the outlined models, less for those that may stand in front of them
out vec4 result;

void main()
{
    result = vec4(brightness);
}
