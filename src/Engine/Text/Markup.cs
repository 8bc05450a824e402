using System.Text.RegularExpressions;

namespace Engine;

/// <summary>How a stretch of text is shown: its own colour, whether it ignores the label's tint, and the link behind it.</summary>
readonly record struct Ink(Color Color, bool Untinted = false, string? Link = null)
{
    public static readonly Ink Plain = new(Color.White);
}

/// <summary>Reads the marks of a text. One that is not closed, not opened or not known stays text.</summary>
static class Markup
{
    sealed record Kind(Regex Marks, Func<Ink, string, Ink> Apply);

    /// <summary>The first group of each pattern is what an opening mark says; a closing one has none.</summary>
    static readonly Kind[] kinds =
    [
        new(new(@"\[([0-9A-Fa-f]{6})\]|\[-\]"), (ink, hex) => ink with { Color = hex }),
        new(new(@"\[(c)\]|\[/c\]"), (ink, _) => ink with { Untinted = true }),
        new(new(@"\[url=([^\]]*)\]|\[/url\]"), (ink, id) => ink with { Link = id }),
    ];

    readonly record struct Pair(Match Open, Match Close, Kind Kind)
    {
        public bool Covers(int at) => Open.Index < at && at < Close.Index;
        public Ink Apply(Ink ink) => Kind.Apply(ink, Open.Groups[1].Value);
    }

    /// <summary>The stretches of text between the marks.</summary>
    public static IEnumerable<(Range Part, Ink Ink)> Read(string text)
    {
        var pairs = kinds.SelectMany(kind => Pairs(text, kind)).OrderBy(pair => pair.Open.Index).ToList();
        var from = 0;
        foreach (var mark in pairs.SelectMany(pair => new[] { pair.Open, pair.Close }).OrderBy(mark => mark.Index))
        {
            if (mark.Index > from) yield return (from..mark.Index, InkAt(from));
            from = mark.Index + mark.Length;
        }
        if (from < text.Length) yield return (from..text.Length, InkAt(from));

        Ink InkAt(int at) => pairs.Where(pair => pair.Covers(at)).Aggregate(Ink.Plain, (ink, pair) => pair.Apply(ink));
    }

    static IEnumerable<Pair> Pairs(string text, Kind kind)
    {
        var open = new Stack<Match>();
        foreach (Match mark in kind.Marks.Matches(text))
            if (mark.Groups[1].Success) open.Push(mark);
            else if (open.TryPop(out var start)) yield return new(start, mark, kind);
    }
}
