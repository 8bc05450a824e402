in vec4 dark;
out vec4 result;

void main()
{
    float strength = dark.a * dark.a;
    result = vec4(dark.rgb * strength, strength);
}
