/*
 * Checks the reader of the schema language in which the record classes are described, and a little
 * of the code that Emitter writes from it. Schema.Read takes pairs of a path and a text and
 * collects mistakes in Errors instead of throwing. One test gives it a broken schema per row and
 * looks for the error at the right line; the other reads a correct schema and inspects fields,
 * accessor names and generated code.
 */
namespace Records.Tests;

public class SchemaTests
{
    /// <summary>The mistake, the schema, the line of the mistake (from 1), and a part of the message.</summary>
    public static TheoryData<string, string, int, string> Mistakes => new()
    {
        { "no namespace",         "A (alone)",                                              1, "names the namespace" },
        { "broken namespace",     "namespace a[.b\nA (alone)",                              1, "names the namespace" },
        { "comment in a name",    "namespace n\nA#B (alone)",                               2, "Not a class" },
        { "a number as a name",   "namespace n\nA (alone) 1a:i32",                          2, "Not a field: \"1a:i32\"" },
        { "no class",             "namespace n\n= 5",                                       2, "Not a class" },
        { "no field",             "namespace n\nA (alone)\n    a:i32 b;i32",                2, "Not a field: \"b;i32\"" },
        { "unknown mark",         "namespace n\nA (lonely alone)",                          2, "unknown mark (lonely)" },
        { "unknown base",         "namespace n\n\nA (alone) < B",                           3, "Unknown class B" },
        { "unknown element",      "namespace n\nA (alone) a:[B]",                           2, "Unknown class B" },
        { "unknown key",          "namespace n\nA (alone) a:[B]@id\nB (alone) name:string", 2, "looked up by id" },
        { "class twice",          "namespace n\nA (alone)\nA (alone)",                      3, "stands twice" },
        { "field order",          "namespace n\nA (alone) a_b:i32 aB:i32",                  2, "aB stands behind a_b" },
        { "field twice",          "namespace n\nA (alone) a:i32 a:i32",                     2, "once each" },
        { "field of a base",      "namespace n\nA (alone) a:i32\nB (alone) < A a:i32",      3, "mark it with \"new\"" },
        { "new without a base",   "namespace n\nA (alone) new a:i32",                       2, "stands in no base" },
        { "a secret number",      "namespace n\nA (alone) a:i32!",                          2, "only a text can be secret" },
        { "a text below zero",   "namespace n\nA (alone) a:string±",                        2, "only a whole number" },
        { "derived from itself",  "namespace n\nA (alone) < B\nB (alone) < A",              2, "derives from itself" },
        { "a circle of bases",    "namespace n\nA (alone) < B\nB (alone) < C\nC (alone) < B", 3, "derives from itself" },
        { "endless fresh record", "namespace n\nA (alone) b:B\nB (alone) a:A",              2, "without end" },
        { "no state partner",     "namespace GameData\nAGameData",                          2, "no state partner" },
        { "partner's base",       "namespace GameData\nAGameData\nBGameData < AGameData",   3, "another base" },
    };

    [Theory]
    [MemberData(nameof(Mistakes))]
    public void Names_the_line_of_a_mistake(string what, string text, int line, string message)
    {
        // The second schema supplies the save classes that game data classes are paired with.
        // BPlayerState is there for each row, while APlayerState is added for one: there BGameData
        // derives from AGameData but BPlayerState has no base, which is the mistake to be found.
        var errors = Schema.Read([
            ("Model/GameData/Test.schema", text),
            ("Model/PlayerState/Test.schema", "namespace PlayerState\nBPlayerState" + (what == "partner's base" ? "\nAPlayerState" : "")),
        ]).Errors;

        // Line counts from 0, the table from 1. Further errors are allowed, but those of the
        // second schema don't count, as its path lacks "GameData".
        Assert.Contains(errors, e => e.File.Contains("GameData") && e.Line + 1 == line && e.Message.Contains(message));
    }

    [Fact]
    public void Reads_every_form_of_a_field()
    {
        // An indented line continues the class above it, and a class may name a base that is
        // declared further down, as Card does.
        var schema = Schema.Read([("Protocol/Test.schema", """
            # what follows is a class over two lines
            namespace a.b
            Box  b_pos_x:i32  cooldownLater:i64
                from:Card?  items:[Card?]@id?  token:string!
            Card < Base  new id:string
            Base  id:string
            """)]);

        Assert.Empty(schema.Errors);
        Assert.Equal(["BPosX", "CooldownLater", "From", "Items", "Token"], schema.Classes[0].Fields.Select(f => f.AccessorName));
        // Card declares id anew, and the inherited field stays in the list beside it, so the name
        // stands there twice.
        Assert.Equal(["id", "id"], schema.Classes[1].AllFields.Select(f => f.Name));
        var code = Emitter.WriteClasses(schema.Classes);
        Assert.Contains("protected List<global::a.b.Card?>? @items = new();", code);
        // The type of the key comes from the field named behind the @, here the text id of Card.
        Assert.Contains("public global::a.b.Card? getOneOfItems(string key)", code);
        // The exclamation mark behind the type of token becomes the true, which marks the field as
        // secret.
        Assert.Contains("new(\"token\", true)", code);
    }
}
