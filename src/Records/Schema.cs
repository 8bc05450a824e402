using System.Text.RegularExpressions;

namespace Records;

/// <summary>The four families of records: they share accessors and JSON, and differ in text and list operations.</summary>
public enum Dialect { GameData, PlayerState, Protocol, Tuning }

/// <summary>A mistake in a schema, at its line (from 0).</summary>
public sealed class SchemaError(string file, int line, string message)
{
    public string File { get; } = file;
    public int Line { get; } = line;
    public string Message { get; } = message;
}

public sealed class FieldSchema
{
    public string Name = "", Type = "", Key = "";
    public bool IsList, Nullable, NullableElements, Secret, Signed, Redeclared;

    /// <summary>The record class that the field holds; null for plain values.</summary>
    public ClassSchema? Record;

    public string Stem => string.Concat(Name.Split('_').Where(p => p != "").Select(p => char.ToUpperInvariant(p[0]) + p.Substring(1)));
}

public sealed class ClassSchema
{
    public string File = "", Namespace = "", Name = "", BaseName = "";
    public int Line;
    public Dialect Dialect;
    public HashSet<string> Marks = [];
    public List<FieldSchema> Fields = [];
    public ClassSchema? Base;

    public string FullName => Namespace + "." + Name;
    public IEnumerable<ClassSchema> Ancestors => Base == null ? [] : Base.Ancestors.Append(Base);
    public IEnumerable<FieldSchema> AllFields => Ancestors.SelectMany(a => a.Fields).Concat(Fields);

    /// <summary>The bases' fields that no own field hides.</summary>
    public IEnumerable<FieldSchema> Inherited => Ancestors.SelectMany(a => a.Fields).Where(f => Fields.All(own => own.Name != f.Name));
}

/// <summary>All schema files, read and checked.</summary>
public sealed class Schema
{
    static readonly HashSet<string> plainTypes = ["string", "i32", "i64", "u8", "bool", "f32", "f64"];
    static readonly Regex fieldForm = new(
        @"^(?<name>[A-Za-z_]\w*):(?<list>\[)?(?<type>[\w.]+)(?<element>\?)?(?(list)\](?:@(?<key>\w+))?(?<null>\?)?)"
        + @"(?<secret>!)?(?<signed>±)?$");
    static readonly Regex headForm = new(@"^(?<name>[A-Za-z_]\w*)(?: \((?<marks>[\w ]+)\))?(?: < (?<base>[\w.]+))?(?: (?<fields>.+))?$");

    static readonly Regex namespaceForm = new(@"^namespace (?<name>[A-Za-z_]\w*(?:\.[A-Za-z_]\w*)*)$");

    readonly Dictionary<string, List<ClassSchema>> byName = [];

    public List<ClassSchema> Classes { get; } = [];
    public List<SchemaError> Errors { get; } = [];

    public static Schema Read(IEnumerable<(string Path, string Text)> files)
    {
        var schema = new Schema();
        foreach (var (path, text) in files.OrderBy(f => f.Path, StringComparer.Ordinal))
            schema.ReadFile(path, text);
        schema.Resolve();
        if (schema.Errors.Count == 0)
            schema.Check();
        return schema;
    }

    void ReadFile(string path, string text)
    {
        var folder = Path.GetFileName(Path.GetDirectoryName(path));
        if (!Enum.TryParse<Dialect>(folder, out var dialect))
        {
            Errors.Add(new(path, 0, $"A schema stands in a folder named after its dialect, not in \"{folder}\""));
            return;
        }
        var space = "";
        foreach (var (line, words) in Statements(text))
        {
            var named = namespaceForm.Match(words);
            if ((space == "") != named.Success)
                Errors.Add(new(path, line, "The first line, and no other, names the namespace"));
            else if (space == "")
                space = named.Groups["name"].Value;
            else
                ReadClass(path, line, words, space, dialect);
        }
    }

    /// <summary>Lines without comments, with their continuations joined and single blanks.</summary>
    static IEnumerable<(int Line, string Words)> Statements(string text)
    {
        var start = 0;
        var words = "";
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var line = Regex.Replace(Regex.Replace(lines[i], @"(^|\s)#.*", ""), @"\s+", " ").TrimEnd();
            if (line == "")
                continue;
            if (line[0] == ' ')
            {
                words += line;
                continue;
            }
            if (words != "")
                yield return (start, words);
            (start, words) = (i, line);
        }
        if (words != "")
            yield return (start, words);
    }

    void ReadClass(string path, int line, string words, string space, Dialect dialect)
    {
        var head = headForm.Match(words);
        if (!head.Success)
        {
            Errors.Add(new(path, line, $"Not a class: \"{words}\""));
            return;
        }
        var made = new ClassSchema
        {
            File = path, Line = line, Namespace = space, Dialect = dialect,
            Name = head.Groups["name"].Value, BaseName = head.Groups["base"].Value,
            Marks = [.. head.Groups["marks"].Value.Split([' '], StringSplitOptions.RemoveEmptyEntries)],
        };
        var redeclared = false;
        foreach (var word in head.Groups["fields"].Value.Split([' '], StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "new")
            {
                redeclared = true;
                continue;
            }
            var field = fieldForm.Match(word);
            if (field.Success)
                made.Fields.Add(MakeField(field, redeclared));
            else
                Errors.Add(new(path, line, $"Not a field: \"{word}\""));
            redeclared = false;
        }
        Classes.Add(made);
        if (!byName.TryGetValue(made.Name, out var same))
            byName[made.Name] = same = [];
        if (same.Any(c => c.Namespace == space))
            Errors.Add(new(path, line, $"{made.Name} stands twice in {space}"));
        same.Add(made);
    }

    static FieldSchema MakeField(Match field, bool redeclared)
    {
        var list = field.Groups["list"].Success;
        return new()
        {
            Name = field.Groups["name"].Value, Type = field.Groups["type"].Value, Key = field.Groups["key"].Value,
            IsList = list, Redeclared = redeclared, Secret = field.Groups["secret"].Success,
            Signed = field.Groups["signed"].Success,
            NullableElements = list && field.Groups["element"].Success,
            Nullable = list ? field.Groups["null"].Success : field.Groups["element"].Success,
        };
    }

    void Resolve()
    {
        foreach (var made in Classes)
        {
            if (made.BaseName != "")
                made.Base = Find(made, made.BaseName);
            foreach (var field in made.Fields.Where(f => !plainTypes.Contains(f.Type)))
                field.Record = Find(made, field.Type);
        }
    }

    /// <summary>A class by its simple name, in the same namespace first; or by its full name.</summary>
    ClassSchema? Find(ClassSchema from, string name)
    {
        var simple = name.Substring(name.LastIndexOf('.') + 1);
        byName.TryGetValue(simple, out var all);
        var fits = (all ?? []).Where(c => simple == name || c.FullName == name).ToList();
        var found = fits.Count == 1 ? fits[0] : fits.FirstOrDefault(c => c.Namespace == from.Namespace);
        if (found == null)
            Errors.Add(new(from.File, from.Line,
                fits.Count == 0 ? $"Unknown class {name}" : $"{name} stands in several namespaces: write the full name"));
        return found;
    }

    void Check()
    {
        Errors.AddRange(
            Classes.Where(DerivesFromItself).Select(made => new SchemaError(made.File, made.Line, $"{made.Name}: derives from itself")));
        if (Errors.Count > 0)
            return;
        foreach (var made in Classes)
        {
            void Error(string message) => Errors.Add(new(made.File, made.Line, $"{made.Name}: {message}"));

            for (var i = 1; i < made.Fields.Count; i++)
                if (string.CompareOrdinal(made.Fields[i - 1].Name, made.Fields[i].Name) >= 0)
                    Error($"{made.Fields[i].Name} stands behind {made.Fields[i - 1].Name}; fields stand in byte order, once each");
            foreach (var field in made.Fields)
            {
                var inherited = made.Ancestors.Any(a => a.Fields.Any(f => f.Name == field.Name));
                if (inherited != field.Redeclared)
                    Error(inherited ? $"{field.Name} stands in a base already; mark it with \"new\""
                        : $"{field.Name} is marked \"new\" but stands in no base");
                if (field.Key != ""
                    && field.Record?.AllFields.Any(f => f.Name == field.Key && !f.IsList && f.Type is "string" or "i32" or "i64") != true)
                    Error($"{field.Name} is looked up by {field.Key}, which its elements lack");
                if (field.Type == "u8" && !field.IsList)
                    Error($"{field.Name}: u8 is for lists only");
                if (field.Secret && (field.Type != "string" || field.IsList))
                    Error($"{field.Name}: only a text can be secret");
                if (field.Signed && (field.Type is not ("i32" or "i64") || field.IsList))
                    Error($"{field.Name}: only a whole number can be below zero");
            }
            foreach (var mark in made.Marks.Where(m => m is not ("alone" or "mute")))
                Error($"unknown mark ({mark})");
            if (HoldsItself(made, []))
                Error("a fresh one would hold fresh ones without end");
            CheckPartner(made, Error);
        }
    }

    static bool DerivesFromItself(ClassSchema made)
    {
        var bases = new HashSet<ClassSchema>();
        for (var up = made.Base; up != null && bases.Add(up);)
            up = up.Base;
        return bases.Contains(made);
    }

    static bool HoldsItself(ClassSchema made, HashSet<ClassSchema> above) =>
        !above.Add(made)
        || made.AllFields.Any(f => f.Record != null && !f.IsList && HoldsItself(f.Record, [.. above]));

    void CheckPartner(ClassSchema made, Action<string> error)
    {
        if (made.Dialect != Dialect.GameData || made.Marks.Contains("alone"))
            return;
        var partner = Partner(made);
        if (partner == null)
            error("has no state partner; write one or mark it (alone)");
        else if (partner.Base != (made.Base == null ? null : Partner(made.Base)))
            error("its state partner has another base");
    }

    ClassSchema? Partner(ClassSchema made)
    {
        var name = made.FullName.Replace("GameData", "PlayerState");
        return Classes.FirstOrDefault(c => c.FullName == name);
    }
}
