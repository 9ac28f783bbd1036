/*
 * Runs TextsGenerator on files of texts held in memory and checks the errors it reports and the
 * constants it writes. Run hands the files to a Roslyn driver as additional files, each wrapped in
 * a TextsOf. Other languages are judged against English, so each run includes an English file.
 */
using Generators;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Externals.Tests;

/// <summary>A slip in a file of texts stops the build at its line, instead of costing players a language.</summary>
public sealed class TextErrorTests
{
    private const string English = "/* Two\nlines */\n\"HELLO\" = \"Hello, {0}!\";\n\"BYE\" = \"Bye\";\n";

    [Theory]
    [InlineData("en", "\"NEW\" = \"unfinished;", 5, "A text is written as")]
    [InlineData("en", "\"NEW\" \"no sign between\";", 5, "A text is written as")]
    [InlineData("en", "\n\"NEW\" = \"no end\"", 6, "A text is written as")]
    [InlineData("en", "\"2 WORDS\" = \"x\";", 5, "\"2 WORDS\" is no name for a key")]
    [InlineData("en", "\"BYE\" = \"Again\";", 5, "BYE has a text already")]
    [InlineData("en", "\"NEW\" = \"{0 coins\";", 5, "NEW has a brace without its partner")]
    [InlineData("notifications/en", "\"BYE\" = \"Again\";", 1, "BYE has a text already")]
    [InlineData("el", "/* */ \"BYE\" = Γεια;", 1, "A text is written as")]
    [InlineData("el", "\"BY\" = \"Γεια\";", 1, "English has no BY")]
    [InlineData("el", "\"BYE\" = \"Γεια\";\n\"HELLO\" = \"Γεια σου {1}!\";", 2, "HELLO needs {0}, as in English")]
    [InlineData("el", "\"BYE\" = \"Γεια {0}\";", 1, "BYE needs no placeholders, as in English")]
    public void A_slip_is_an_error_at_its_line(string file, string texts, int line, string message)
    {
        // A slip in the main English file is appended to the good texts. Any other file stands
        // alone beside them, so its lines count from 1.
        var result = file == "en" ? Run(("translations/en.strings", English + texts)) : Run(($"translations/{file}.strings", texts), ("translations/en.strings", English));
        // Exactly one error is expected, even where the Greek file also lacks HELLO: a slip is
        // reported without the missing texts on top.
        var error = Assert.Single(result.Diagnostics);
        Assert.StartsWith(message, error.GetMessage());
        Assert.Equal(DiagnosticSeverity.Error, error.Severity);
        // Roslyn counts lines from 0, the cases count from 1.
        Assert.Equal(($"translations/{file}.strings", line), (error.Location.GetLineSpan().Path, error.Location.GetLineSpan().StartLinePosition.Line + 1));
    }

    [Fact]
    public void A_text_that_a_language_lacks_is_an_error_at_its_English_line()
    {
        var error = Assert.Single(Run(("el.strings", "\"HELLO\" = \"Γεια σου {0}!\";"), ("en.strings", English)).Diagnostics);
        // A missing text has no place in el.strings, so the error points into the English file,
        // which has it.
        Assert.Equal(("el.strings has no BYE", "en.strings"), (error.GetMessage(), error.Location.GetLineSpan().Path));
    }

    [Fact]
    public void Translations_may_order_and_write_placeholders_their_way()
    {
        // Only the names of the placeholders must agree, here 0, 1 and who. Order, spaces and
        // formats such as :00 are free, and {{so}} is plain text in doubled braces, not a
        // placeholder.
        const string Texts = "\"TIME\" = \"{0:00}:{1} for { who }, {{so}}\";", Greek = "\"TIME\" = \"{who}: {1}:{0}\";";
        var result = Run(("el.strings", Greek), ("en.strings", Texts));
        Assert.Empty(result.Diagnostics);
        Assert.Contains("public const string TIME = \"TIME\";", result.GeneratedTrees.Single(tree => tree.FilePath.EndsWith("LocKey.g.cs")).ToString());
    }

    /// <summary>
    /// The compilation is empty, because the generator works from the additional files alone.
    /// </summary>
    private static GeneratorDriverRunResult Run(params (string Path, string Text)[] files) => CSharpGeneratorDriver
        .Create([new TextsGenerator().AsSourceGenerator()], files.Select(file => new TextsOf(file.Path, file.Text)))
        .RunGenerators(CSharpCompilation.Create("Test"))
        .GetRunResult();

    private sealed class TextsOf(string path, string text) : AdditionalText
    {
        public override string Path => path;

        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }
}
