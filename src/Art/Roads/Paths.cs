namespace Art;

static class Paths
{
    public static readonly Model[] Rows = [];
}
