using System.Text.RegularExpressions;

namespace Records;

/// <summary>The four families of records. They share accessors and JSON, but differ in their log texts and list methods.</summary>
public enum Dialect { GameData, PlayerState, Protocol, Tuning }

/// <summary>A mistake in a schema file.</summary>
/// <param name="file">The path of the schema file.</param>
/// <param name="line">The line in the file, counted from 0.</param>
public sealed class SchemaError(string file, int line, string message)
{
    public string File { get; } = file;
    public int Line { get; } = line;
    public string Message { get; } = message;
}

/// <summary>A field of a record class, as its schema describes it.</summary>
public sealed class FieldSchema
{
    public string Name = "";
    /// <summary>As the schema writes it: "i32", for example, or the name of a record class. For a list, the type of its elements.</summary>
    public string Type = "";
    /// <summary>The field by which a list's elements are found; empty for none.</summary>
    public string Key = "";
    public bool IsList;
    public bool IsNullable;
    /// <summary>True for a list that may contain null.</summary>
    public bool HasNullableElements;
    /// <summary>True for a text that logs mask.</summary>
    public bool IsSecret;
    /// <summary>True for a number that may be negative.</summary>
    public bool IsSigned;
    /// <summary>True if the field hides one with the same name in a base class.</summary>
    public bool IsRedeclared;

    /// <summary>The record class that the field holds; null for plain values.</summary>
    public ClassSchema? Record;

    /// <summary>The name in its get and set methods: "RequiredLevel" for "required_level".</summary>
    public string AccessorName =>
        string.Concat(Name.Split('_').Where(p => p != "").Select(p => char.ToUpperInvariant(p[0]) + p.Substring(1)));
}

/// <summary>A record class, as its schema describes it.</summary>
public sealed class ClassSchema
{
    /// <summary>The path of the schema file.</summary>
    public string File = "";
    /// <summary>The line in the schema file, counted from 0.</summary>
    public int Line;
    public string Namespace = "";
    public string Name = "";
    /// <summary>The name of the base class as the schema writes it; empty if there is none.</summary>
    public string BaseName = "";
    public Dialect Dialect;
    /// <summary>"alone" for game data without a class in the save, and "mute" if texts show only the class name.</summary>
    public HashSet<string> Marks = [];
    /// <summary>The fields that the class itself declares.</summary>
    public List<FieldSchema> Fields = [];
    public ClassSchema? Base;

    public string FullName => Namespace + "." + Name;
    /// <summary>All base classes. The one without a base class of its own comes first.</summary>
    public IEnumerable<ClassSchema> Ancestors => Base == null ? [] : Base.Ancestors.Append(Base);
    /// <summary>The fields of all base classes, then those of this class. A redeclared field appears twice.</summary>
    public IEnumerable<FieldSchema> AllFields => Ancestors.SelectMany(a => a.Fields).Concat(Fields);

    /// <summary>The inherited fields, without those that this class declares again.</summary>
    public IEnumerable<FieldSchema> Inherited => Ancestors.SelectMany(a => a.Fields).Where(f => Fields.All(own => own.Name != f.Name));
}

/// <summary>Reads all schema files and checks them.</summary>
public sealed class Schema
{
    /// <summary>The types of fields that are no records, as a schema writes them.</summary>
    static readonly HashSet<string> plainTypes = ["string", "i32", "i64", "u8", "bool", "f32", "f64"];
    /// <summary>Matches a field, such as "amount:i32", "change:i32±", "token:string!", "card:Card?" or "cards:[Card?]@id?".</summary>
    static readonly Regex fieldPattern = new(
        @"^(?<name>[A-Za-z_]\w*):(?<list>\[)?(?<type>[\w.]+)(?<element>\?)?(?(list)\](?:@(?<key>\w+))?(?<null>\?)?)"
        + @"(?<secret>!)?(?<signed>±)?$");
    /// <summary>Matches a class with its marks, base class and fields, such as "Card (alone) &lt; Item name:string".</summary>
    static readonly Regex classPattern =
        new(@"^(?<name>[A-Za-z_]\w*)(?: \((?<marks>[\w ]+)\))?(?: < (?<base>[\w.]+))?(?: (?<fields>.+))?$");

    static readonly Regex namespacePattern = new(@"^namespace (?<name>[A-Za-z_]\w*(?:\.[A-Za-z_]\w*)*)$");

    /// <summary>The classes by their names without namespace. Several namespaces can have one of the same name.</summary>
    readonly Dictionary<string, List<ClassSchema>> classesByName = [];

    /// <summary>The classes of all files. Code can only be written for them if there are no errors.</summary>
    public List<ClassSchema> Classes { get; } = [];
    public List<SchemaError> Errors { get; } = [];

    /// <summary>Reads and checks all schema files. Mistakes do not stop it: they are in <see cref="Errors"/>.</summary>
    public static Schema Read(IEnumerable<(string Path, string Text)> files)
    {
        var schema = new Schema();
        foreach (var (path, text) in files.OrderBy(f => f.Path, StringComparer.Ordinal))
            schema.ReadFile(path, text);
        schema.ResolveReferences();
        if (schema.Errors.Count == 0)
            schema.CheckClasses();
        return schema;
    }

    /// <summary>Adds the classes of one file. Its folder says to which family they belong.</summary>
    void ReadFile(string path, string text)
    {
        var folder = Path.GetFileName(Path.GetDirectoryName(path));
        if (!Enum.TryParse<Dialect>(folder, out var dialect))
        {
            Errors.Add(new(path, 0, $"A schema stands in a folder named after its dialect, not in \"{folder}\""));
            return;
        }
        var namespaceName = "";
        foreach (var (line, statement) in ReadStatements(text))
        {
            var named = namespacePattern.Match(statement);
            if ((namespaceName == "") != named.Success)
                Errors.Add(new(path, line, "The first line, and no other, names the namespace"));
            else if (namespaceName == "")
                namespaceName = named.Groups["name"].Value;
            else
                ReadClass(path, line, statement, namespaceName, dialect);
        }
    }

    /// <summary>
    /// The statements of a schema, with the line on which each begins (from 0). Continued lines are joined, comments are left out, and all
    /// white space is a single blank.
    /// </summary>
    static IEnumerable<(int Line, string Statement)> ReadStatements(string text)
    {
        var start = 0;
        var statement = "";
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var line = Regex.Replace(Regex.Replace(lines[i], @"(^|\s)#.*", ""), @"\s+", " ").TrimEnd();
            if (line == "")
                continue;
            if (line[0] == ' ')
            {
                statement += line;
                continue;
            }
            if (statement != "")
                yield return (start, statement);
            (start, statement) = (i, line);
        }
        if (statement != "")
            yield return (start, statement);
    }

    /// <summary>Adds the class that a statement describes, or an error.</summary>
    void ReadClass(string path, int line, string statement, string namespaceName, Dialect dialect)
    {
        var head = classPattern.Match(statement);
        if (!head.Success)
        {
            Errors.Add(new(path, line, $"Not a class: \"{statement}\""));
            return;
        }
        var recordClass = new ClassSchema
        {
            File = path, Line = line, Namespace = namespaceName, Dialect = dialect,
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
            var field = fieldPattern.Match(word);
            if (field.Success)
                recordClass.Fields.Add(CreateField(field, redeclared));
            else
                Errors.Add(new(path, line, $"Not a field: \"{word}\""));
            redeclared = false;
        }
        Classes.Add(recordClass);
        if (!classesByName.TryGetValue(recordClass.Name, out var same))
            classesByName[recordClass.Name] = same = [];
        if (same.Any(c => c.Namespace == namespaceName))
            Errors.Add(new(path, line, $"{recordClass.Name} stands twice in {namespaceName}"));
        same.Add(recordClass);
    }

    /// <summary>Creates a field from its parts in the schema.</summary>
    static FieldSchema CreateField(Match field, bool redeclared)
    {
        var list = field.Groups["list"].Success;
        return new()
        {
            Name = field.Groups["name"].Value, Type = field.Groups["type"].Value, Key = field.Groups["key"].Value,
            IsList = list, IsRedeclared = redeclared, IsSecret = field.Groups["secret"].Success,
            IsSigned = field.Groups["signed"].Success,
            HasNullableElements = list && field.Groups["element"].Success,
            IsNullable = list ? field.Groups["null"].Success : field.Groups["element"].Success,
        };
    }

    /// <summary>Finds the classes that are named as base classes and as types of fields.</summary>
    void ResolveReferences()
    {
        foreach (var recordClass in Classes)
        {
            if (recordClass.BaseName != "")
                recordClass.Base = FindClass(recordClass, recordClass.BaseName);
            foreach (var field in recordClass.Fields.Where(f => !plainTypes.Contains(f.Type)))
                field.Record = FindClass(recordClass, field.Type);
        }
    }

    /// <summary>
    /// Finds a class by its simple name, preferring the referrer's namespace, or by its full name. Reports an error if there is none.
    /// </summary>
    ClassSchema? FindClass(ClassSchema referrer, string name)
    {
        var simple = name.Substring(name.LastIndexOf('.') + 1);
        classesByName.TryGetValue(simple, out var all);
        var candidates = (all ?? []).Where(c => simple == name || c.FullName == name).ToList();
        var found = candidates.Count == 1 ? candidates[0] : candidates.FirstOrDefault(c => c.Namespace == referrer.Namespace);
        if (found == null)
            Errors.Add(new(referrer.File, referrer.Line,
                candidates.Count == 0 ? $"Unknown class {name}" : $"{name} stands in several namespaces: write the full name"));
        return found;
    }

    /// <summary>Checks the order of fields, their marks, and how classes depend on each other. Adds an error for each mistake.</summary>
    void CheckClasses()
    {
        foreach (var recordClass in Classes.Where(DerivesFromItself))
            Errors.Add(new(recordClass.File, recordClass.Line, $"{recordClass.Name}: derives from itself"));
        if (Errors.Count > 0)
            return;
        foreach (var recordClass in Classes)
        {
            void Error(string message) => Errors.Add(new(recordClass.File, recordClass.Line, $"{recordClass.Name}: {message}"));

            foreach (var (previous, next) in recordClass.Fields.Zip(recordClass.Fields.Skip(1), (previous, next) => (previous, next)))
                if (string.CompareOrdinal(previous.Name, next.Name) >= 0)
                    Error($"{next.Name} stands behind {previous.Name}; fields stand in byte order, once each");
            foreach (var field in recordClass.Fields)
            {
                var inherited = recordClass.Ancestors.Any(a => a.Fields.Any(f => f.Name == field.Name));
                if (inherited != field.IsRedeclared)
                    Error(inherited ? $"{field.Name} stands in a base already; mark it with \"new\""
                        : $"{field.Name} is marked \"new\" but stands in no base");
                if (field.Key != ""
                    && field.Record?.AllFields.Any(f => f.Name == field.Key && !f.IsList && f.Type is "string" or "i32" or "i64") != true)
                    Error($"{field.Name} is looked up by {field.Key}, which its elements lack");
                if (field.Type == "u8" && !field.IsList)
                    Error($"{field.Name}: u8 is for lists only");
                if (field.IsSecret && (field.Type != "string" || field.IsList))
                    Error($"{field.Name}: only a text can be secret");
                if (field.IsSigned && (field.Type is not ("i32" or "i64") || field.IsList))
                    Error($"{field.Name}: only a whole number can be below zero");
            }
            foreach (var mark in recordClass.Marks.Where(m => m is not ("alone" or "mute")))
                Error($"unknown mark ({mark})");
            if (HoldsItself(recordClass, []))
                Error("a fresh one would hold fresh ones without end");
            CheckPartner(recordClass, Error);
        }
    }

    /// <summary>True if the class is one of its own base classes.</summary>
    static bool DerivesFromItself(ClassSchema recordClass)
    {
        var bases = new HashSet<ClassSchema>();
        for (var ancestor = recordClass.Base; ancestor != null && bases.Add(ancestor);)
            ancestor = ancestor.Base;
        return bases.Contains(recordClass);
    }

    /// <summary>True if a new record would contain another of its class, that one the next, and so on.</summary>
    /// <param name="containing">The classes of the records around this one. The class is added.</param>
    static bool HoldsItself(ClassSchema recordClass, HashSet<ClassSchema> containing) =>
        !containing.Add(recordClass)
        || recordClass.AllFields.Any(f => f.Record != null && !f.IsList && HoldsItself(f.Record, [.. containing]));

    /// <summary>Reports an error if a class of the game data has no class in the save, or one with another base class.</summary>
    void CheckPartner(ClassSchema recordClass, Action<string> error)
    {
        if (recordClass.Dialect != Dialect.GameData || recordClass.Marks.Contains("alone"))
            return;
        var partner = FindPartner(recordClass);
        if (partner == null)
            error("has no state partner; write one or mark it (alone)");
        else if (partner.Base != (recordClass.Base == null ? null : FindPartner(recordClass.Base)))
            error("its state partner has another base");
    }

    /// <summary>The class in the save that belongs to a class of the game data. Null when there is none.</summary>
    ClassSchema? FindPartner(ClassSchema recordClass)
    {
        var name = recordClass.FullName.Replace("GameData", "PlayerState");
        return Classes.FirstOrDefault(c => c.FullName == name);
    }
}
