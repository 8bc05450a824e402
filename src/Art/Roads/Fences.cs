namespace Art;

static class Fences
{
    public static readonly Model[] Rows = [];
}
