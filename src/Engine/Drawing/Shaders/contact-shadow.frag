in vec4 shadowColor;
out vec4 result;

void main()
{
    float strength = shadowColor.a * shadowColor.a;
    result = vec4(shadowColor.rgb * strength, strength);
}
