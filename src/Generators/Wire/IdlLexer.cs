/*
 * Splits the text of a schema file into a list of tokens for IdlParser. Cut calls Next until the
 * end is reached; Next skips blanks and comments, then lets Take read one token and notes where it
 * stood. The lexer's position only moves forward, and Step keeps line and lineStart in pace with
 * it. Lines and columns count from 0.
 */
using System.Text;

namespace Generators;

internal enum IdlTokenKind
{
    End,
    Name,
    Integer,
    Double,
    Text,
    Symbol,
}

internal readonly record struct IdlToken(IdlTokenKind Kind, string Text, IdlPlace Place)
{
    /// <summary>
    /// The kind is checked too, so a quoted "}" isn't mistaken for the closing brace. Names are
    /// allowed because keywords such as "optional" are tested in the same way.
    /// </summary>
    public bool Is(string symbol) => Kind is IdlTokenKind.Symbol or IdlTokenKind.Name && Text == symbol;
}

/// <summary>Cuts a schema file into names, numbers, texts and symbols, each with its place.</summary>
internal sealed class IdlLexer
{
    private readonly string path;
    private readonly string text;
    private readonly List<IdlError> errors;
    private int position;
    private int line;
    private int lineStart;

    private IdlLexer(string path, string text, List<IdlError> errors)
    {
        this.path = path;
        this.text = text;
        this.errors = errors;
    }

    /// <summary>
    /// The list ends with exactly one End token, even for an empty text; the parser relies on it to
    /// know where to stop.
    /// </summary>
    public static List<IdlToken> Cut(string path, string text, List<IdlError> errors)
    {
        var lexer = new IdlLexer(path, text, errors);
        var tokens = new List<IdlToken>();
        do
            tokens.Add(lexer.Next());
        while (tokens[tokens.Count - 1].Kind != IdlTokenKind.End);
        return tokens;
    }

    private IdlToken Next()
    {
        SkipBlanksAndComments();
        // Noted before Take moves the position. For a quoted text the length includes the quotes,
        // though the content doesn't.
        var start = position;
        var startLine = line;
        var startColumn = position - lineStart;
        var (kind, content) = Take();
        return new IdlToken(kind, content, new IdlPlace(path, start, position - start, startLine, startColumn));
    }

    private (IdlTokenKind, string) Take()
    {
        // The wording is meant for messages of the form "Expected ..., found '...'".
        if (position == text.Length)
            return (IdlTokenKind.End, "the end of the file");

        var first = text[position];
        if (first is '"' or '\'')
            return (IdlTokenKind.Text, TakeText(first));
        // Dots belong to a name, so DataMainServer.Auth is one token.
        if (char.IsLetter(first) || first == '_')
            return (IdlTokenKind.Name, TakeWhile(c => char.IsLetterOrDigit(c) || c is '_' or '.'));
        if (char.IsDigit(first) || first is '-' or '+')
        {
            // Takes letters and signs along, so 1e-5 stays whole and 12ab becomes one bad number
            // instead of a number and a name.
            var number = TakeWhile(c => char.IsLetterOrDigit(c) || c is '.' or '-' or '+');
            // In a hexadecimal number e is a digit: 0x1E is an integer, 1e5 a double.
            var isDouble = !number.StartsWith("0x") && number.IndexOfAny(['.', 'e', 'E']) >= 0;
            return (isDouble ? IdlTokenKind.Double : IdlTokenKind.Integer, number);
        }
        position++;
        return (IdlTokenKind.Symbol, first.ToString());
    }

    /// <summary>
    /// Takes the first character untested, as the caller has judged it already; there must be one
    /// left.
    /// </summary>
    private string TakeWhile(System.Func<char, bool> belongs)
    {
        var start = position;
        do
            position++;
        while (position < text.Length && belongs(text[position]));
        return text.Substring(start, position - start);
    }

    private string TakeText(char quote)
    {
        var content = new StringBuilder();
        var start = position++;
        while (position < text.Length && text[position] != quote && text[position] != '\n')
        {
            // Drops the backslash and takes the next character as it stands, so an escaped quote
            // doesn't end the text.
            if (text[position] == '\\' && position + 1 < text.Length)
                position++;
            content.Append(text[position++]);
        }
        if (position < text.Length && text[position] == quote)
            position++;
        else
            errors.Add(new IdlError(new IdlPlace(path, start, position - start, line, start - lineStart), "This text has no closing quote"));
        return content.ToString();
    }

    private void SkipBlanksAndComments()
    {
        while (position < text.Length)
        {
            if (char.IsWhiteSpace(text[position]))
                Step();
            else if (text[position] == '#' || StartsWith("//"))
                while (position < text.Length && text[position] != '\n')
                    position++;
            else if (StartsWith("/*"))
            {
                // Passes the opening first, so that its star can't serve for the closing as well.
                position += 2;
                while (position < text.Length && !StartsWith("*/"))
                    Step();
                // In a comment that isn't closed, two more would go past the end, and Take would
                // miss its test for it.
                position = System.Math.Min(position + 2, text.Length);
            }
            else
                return;
        }
    }

    private void Step()
    {
        if (text[position++] != '\n')
            return;
        line++;
        // With a line end at position 9 the next line starts at 10, and a token there has column
        // 0.
        lineStart = position;
    }

    /// <summary>
    /// Near the end fewer characters are left to compare, which counts as unequal and doesn't
    /// throw.
    /// </summary>
    private bool StartsWith(string symbol) => string.CompareOrdinal(text, position, symbol, 0, symbol.Length) == 0;
}
