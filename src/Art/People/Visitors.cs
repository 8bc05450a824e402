namespace Art;

static class Visitors
{
    public static readonly Model[] Rows =
    [
        new("Visitor_Man", Budget.Person, () => new Person().Build()) { Moves = PersonMoves.Graph },
    ];
}
