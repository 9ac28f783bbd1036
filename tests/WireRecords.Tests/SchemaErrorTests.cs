/*
 * Runs WireGenerator in memory on small schemas and looks at the errors that it reports. Run wraps
 * each text as an additional file, hands over the one build property through Options, and returns
 * the generator's own result. The C# that comes out is not compiled here, so these tests speak
 * only for the checks on the schema.
 */
using Generators;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace WireRecords.Tests;

/// <summary>A fault in the schema stops the build at its line, instead of travelling to the servers.</summary>
public class SchemaErrorTests
{
    private const string Kinds = "enum Kind { A = 1, B }\n";

    /// <summary>
    /// The number is the line within the schema text, counted from 1. Names that differ only in the
    /// case of their first letter clash, as tier and Tier do, and 3000000000 is refused because an
    /// i32 ends at 2,147,483,647. A default must be written in the form of its type, so neither "1"
    /// nor an enum's bare number will do.
    /// </summary>
    [Theory]
    [InlineData("struct X { 1: i32 A, 1: i32 B }", 1, "Field id 1 is taken twice in 'X'")]
    [InlineData("struct X { 1: i32 tier, 2: i32 Tier }", 1, "'Tier' stands in the struct twice")]
    [InlineData("struct X {\n  1: list<Y> A\n}", 2, "Unknown type 'list<Y>': is its file included?")]
    [InlineData("struct X { 1: Other.Y A }", 1, "Unknown type 'Other.Y': is its file included?")]
    [InlineData("struct X { 1: i32 A = 3000000000 }", 1, "'3000000000' is no i32")]
    [InlineData("struct X { 1: i32 A = \"1\" }", 1, "'1' is no i32")]
    [InlineData("struct X { 1: bool A = 1 }", 1, "'1' is no bool")]
    [InlineData("struct X { 1: string A = [] }", 1, "'[]' is no string")]
    [InlineData(Kinds + "struct X { 1: Kind A = Kind.C }", 2, "'Kind.C' is no Kind")]
    [InlineData(Kinds + "struct X { 1: Kind A = 1 }", 2, "'1' is no Kind")]
    [InlineData("struct X { 1: Y A = {} }\nstruct Y {}", 1, "'Y' must be defined before a struct that starts with a new one")]
    [InlineData("struct X { 1: string A (secert) }", 1, "'secert' has no meaning here")]
    [InlineData("struct X { 1: string A (secret) ", 1, "Expected a field's id, found 'the end of the file'")]
    [InlineData("struct X {}\nstruct X {}", 2, "'X' is defined twice")]
    [InlineData("union X {}", 1, "'union' is no definition that the schema may use")]
    [InlineData("struct X {}\nservice S {\n  X A(1: X r) (id = \"5\")\n  X B(1: X r) (id = \"5\")\n}", 4, "Message id 5 already belongs to S.A")]
    [InlineData("struct X {}\nservice S {\n  X A(1: X r)\n}", 3, "'A' needs one message id")]
    [InlineData("struct X {}\nservice S {\n  X A(1: X r) (event = \"5\")\n}", 3, "'A': only a call has an answer")]
    [InlineData("struct X {}\nservice S {\n  X A(1: i32 r) (id = \"5\")\n}", 3, "'i32' is no struct")]
    [InlineData("struct X {} (notification = \"Lottery\")", 1, "'Lottery' is no kind of notification")]
    [InlineData("struct X {} (channel = \"a\")\nstruct Y {} (channel = \"a\")", 2, "Channel 'a' already carries another record")]
    public void A_fault_is_an_error_at_its_line(string schema, int line, string message)
    {
        // Exactly one error is allowed, so a fault must not bring others after it.
        var error = Assert.Single(Run(("Test.thrift", "namespace netstd DataTest\n" + schema)).Diagnostics);
        Assert.StartsWith(message, error.GetMessage());
        Assert.Equal(DiagnosticSeverity.Error, error.Severity);
        Assert.Equal(("Test.thrift", line), (error.Location.GetLineSpan().Path, error.Location.GetLineSpan().StartLinePosition.Line));
    }

    [Fact]
    public void Services_of_two_servers_may_share_ids()
    {
        // Both files use id 5 and the name X, which would be errors within one namespace. Here the
        // namespaces differ, so both must pass.
        const string Service = "\nstruct X {}\nservice S { X A(1: X r) (id = \"5\") }";
        var result = Run(("One.thrift", "namespace netstd DataOne" + Service), ("Two.thrift", "namespace netstd DataTwo" + Service));
        Assert.Empty(result.Diagnostics);
        Assert.Contains(result.GeneratedTrees, tree => tree.FilePath.EndsWith("Two.g.cs"));
    }

    /// <summary>
    /// The compilation has no source and no references, so the schema files are all that the
    /// generator gets to work on.
    /// </summary>
    private static GeneratorDriverRunResult Run(params (string Path, string Text)[] files) => CSharpGeneratorDriver
        .Create([new WireGenerator().AsSourceGenerator()], files.Select(file => new SchemaFile(file.Path, file.Text)), optionsProvider: new Options())
        .RunGenerators(CSharpCompilation.Create("Test"))
        .GetRunResult();

    private sealed class SchemaFile(string path, string text) : AdditionalText
    {
        public override string Path => path;

        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }

    /// <summary>
    /// Gives the same options for every file and syntax tree, as the setting belongs to the whole
    /// build.
    /// </summary>
    private sealed class Options : AnalyzerConfigOptionsProvider
    {
        public override AnalyzerConfigOptions GlobalOptions { get; } = new WireOutput();

        public override AnalyzerConfigOptions GetOptions(SyntaxTree tree) => GlobalOptions;

        public override AnalyzerConfigOptions GetOptions(AdditionalText textFile) => GlobalOptions;
    }

    private sealed class WireOutput : AnalyzerConfigOptions
    {
        public override bool TryGetValue(string key, out string value)
        {
            // An out parameter must be set on every path, so the value is there for any key, and
            // only the returned bool tells whether the key exists. The prefix build_property is
            // how Roslyn passes MSBuild properties to generators.
            value = "Records";
            return key == "build_property.WireOutput";
        }
    }
}
