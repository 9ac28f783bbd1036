/*
 * Builds an IdlFile from schema text by recursive descent: each Parse method takes its tokens from
 * the front of the list and leaves index on the first one it didn't use. Parse runs
 * ParseDefinition until the End token. The first thing that can't be read throws
 * UnreadableException, which Parse turns into an entry in the file's Errors, beside those that the
 * lexer left there. Names of types are kept as written and aren't looked up here.
 */
using System.Globalization;

namespace Generators;

/// <summary>
/// Reads the part of the Thrift language that the schema uses: one namespace, includes, constants, enumerations,
/// structs and services with annotations. Anything else is an error, so that no line is quietly without effect.
/// </summary>
internal sealed class IdlParser
{
    private readonly IdlFile file;
    private readonly List<IdlToken> tokens;
    private int index;

    private IdlParser(IdlFile file, string text)
    {
        this.file = file;
        // The whole text is cut before parsing starts, so the lexer's errors come first in the
        // list.
        tokens = IdlLexer.Cut(file.Path, text, file.Errors);
    }

    private IdlToken Current => tokens[index];

    /// <summary>
    /// Returns a file in any case, so the caller has to look at Errors. After an error the rest is
    /// not read, but the definitions completed before it are kept.
    /// </summary>
    public static IdlFile Parse(string path, string text)
    {
        var file = new IdlFile(path);
        var parser = new IdlParser(file, text);
        try
        {
            while (parser.Current.Kind != IdlTokenKind.End)
                parser.ParseDefinition();
        }
        catch (UnreadableException unreadable)
        {
            file.Errors.Add(unreadable.Error);
        }
        return file;
    }

    private void ParseDefinition()
    {
        var keyword = TakeName("a definition");
        switch (keyword.Text)
        {
            case "namespace":
                // Any token will do for the scope, because * is a symbol and not a name.
                // Namespaces for other languages are read and then passed over.
                var scope = Take();
                var name = TakeName("a namespace");
                if (scope.Text is "netstd" or "*")
                    file.Namespace = name.Text;
                break;
            case "include":
                var included = TakeText("the file to include");
                // Reduced to the bare name, to match IdlFile.Name: "shared/Auth.thrift" becomes
                // Auth.
                file.Includes.Add(new IdlInclude(System.IO.Path.GetFileNameWithoutExtension(included.Text), included.Place));
                break;
            case "const":
                ParseConst();
                break;
            case "enum":
                ParseEnum();
                break;
            case "struct":
                ParseStruct();
                break;
            case "service":
                ParseService();
                break;
            default:
                throw Unreadable(keyword, $"'{keyword.Text}' is no definition that the schema may use");
        }
        SkipSeparator();
    }

    private void ParseConst()
    {
        var type = ParseType();
        var name = TakeName("the constant's name");
        Expect("=");
        file.Constants.Add(new IdlConst(name.Text, name.Place, type, ParseValue()));
    }

    private void ParseEnum()
    {
        var name = TakeName("the enumeration's name");
        var parsed = new IdlEnum(name.Text, name.Place);
        // A member without a number gets the one after its predecessor's: { First, Second = 5,
        // Third } gives 0, 5 and 6.
        var next = 0;
        Expect("{");
        // If the brace is missing, the loop still ends: at the End token TakeName throws. The
        // loops over fields, methods and annotations end likewise.
        while (!TryTake("}"))
        {
            var memberName = TakeName("a member");
            if (TryTake("="))
                next = ParseInteger(int.MinValue, int.MaxValue);
            var member = new IdlEnumMember(memberName.Text, memberName.Place, next++);
            ParseAnnotations(member);
            parsed.Members.Add(member);
            SkipSeparator();
        }
        ParseAnnotations(parsed);
        // Added only when complete, as structs and services are too, so an error halfway leaves no
        // partial definition in the file.
        file.Enums.Add(parsed);
    }

    private void ParseStruct()
    {
        var name = TakeName("the struct's name");
        var parsed = new IdlStruct(name.Text, name.Place);
        Expect("{");
        while (!TryTake("}"))
        {
            parsed.Fields.Add(ParseField());
            SkipSeparator();
        }
        ParseAnnotations(parsed);
        file.Structs.Add(parsed);
    }

    private IdlField ParseField()
    {
        // Tested here so that the message can speak of a field's id; ParseInteger would only ask
        // for a whole number.
        if (Current.Kind != IdlTokenKind.Integer)
            throw Unreadable(Current, $"Expected a field's id, found '{Current.Text}'");
        // The limits given make sure that the cast loses nothing.
        var id = (short)ParseInteger(short.MinValue, short.MaxValue);
        Expect(":");
        // Either word is accepted, but IdlField doesn't record which one stood there.
        if (!TryTake("optional"))
            TryTake("required");
        var type = ParseType();
        var name = TakeName("the field's name");
        // The default comes before the annotations, so the two can't be read in the other order.
        var defaultValue = TryTake("=") ? ParseValue() : null;
        var field = new IdlField(name.Text, name.Place, id, type, defaultValue);
        ParseAnnotations(field);
        return field;
    }

    private void ParseService()
    {
        var name = TakeName("the service's name");
        var parsed = new IdlService(name.Text, name.Place);
        Expect("{");
        while (!TryTake("}"))
        {
            parsed.Methods.Add(ParseMethod());
            SkipSeparator();
        }
        ParseAnnotations(parsed);
        file.Services.Add(parsed);
    }

    private IdlMethod ParseMethod()
    {
        IdlType? returnType = null;
        // A one-way method must say void and gets no return type; null is what sets it apart from
        // the others.
        if (TryTake("oneway"))
            Expect("void");
        else
            returnType = ParseType();
        var name = TakeName("the method's name");

        Expect("(");
        // Arguments are written like fields, as in (1: LoginRequest request). Only the type of the
        // single one is kept; its id and name are dropped.
        var arguments = new List<IdlField>();
        while (!TryTake(")"))
        {
            arguments.Add(ParseField());
            SkipSeparator();
        }
        if (arguments.Count != 1)
            throw Unreadable(name, $"'{name.Text}' must take exactly one record");
        var method = new IdlMethod(name.Text, name.Place, returnType, arguments[0].Type);
        ParseAnnotations(method);
        return method;
    }

    /// <summary>
    /// Annotations may be missing altogether. One without a value gets an empty text: (old, note =
    /// "x") gives old an empty text and note the text x.
    /// </summary>
    private void ParseAnnotations(IdlNamed target)
    {
        if (!TryTake("("))
            return;
        while (!TryTake(")"))
        {
            var key = TakeName("an annotation");
            var value = TryTake("=") ? TakeText("the annotation's value").Text : "";
            // Checked first, because Add would throw an exception of another type, which Parse
            // doesn't catch.
            if (target.Annotations.ContainsKey(key.Text))
                throw Unreadable(key, $"'{key.Text}' stands here twice");
            target.Annotations.Add(key.Text, new IdlAnnotation(value, key.Place));
            SkipSeparator();
        }
    }

    /// <summary>
    /// Calls itself for the parts, so containers may be nested: map&lt;string, list&lt;i32&gt;&gt;
    /// gives a map of string and a list that holds i32. The lexer cuts symbols one by one, so
    /// &gt;&gt; closes two of them.
    /// </summary>
    private IdlType ParseType()
    {
        var name = TakeName("a type");
        switch (name.Text)
        {
            case "list":
                Expect("<");
                var element = ParseType();
                Expect(">");
                return new IdlType("list", name.Place, element);
            case "map":
                Expect("<");
                var key = ParseType();
                Expect(",");
                var value = ParseType();
                Expect(">");
                return new IdlType("map", name.Place, key, value);
            case "byte":
                // The older name is replaced at once, so later steps meet only i8.
                return new IdlType("i8", name.Place);
            default:
                return new IdlType(name.Text, name.Place);
        }
    }

    /// <summary>
    /// Numbers stay as text here, without a check of their range or against the type.
    /// </summary>
    private IdlValue ParseValue()
    {
        var token = Take();
        switch (token.Kind)
        {
            case IdlTokenKind.Integer:
                return new IdlValue(IdlValueKind.Integer, token.Text, token.Place);
            case IdlTokenKind.Double:
                return new IdlValue(IdlValueKind.Double, token.Text, token.Place);
            case IdlTokenKind.Text:
                return new IdlValue(IdlValueKind.Text, token.Text, token.Place);
            case IdlTokenKind.Name:
                return new IdlValue(IdlValueKind.Name, token.Text, token.Place);
        }
        // Only symbols get this far, as the kinds above have returned and Take throws at the end;
        // a quoted "[" can't be meant.
        if (token.Text == "[" && TryTake("]"))
            return new IdlValue(IdlValueKind.EmptyList, "[]", token.Place);
        if (token.Text == "{" && TryTake("}"))
            return new IdlValue(IdlValueKind.EmptyMap, "{}", token.Place);
        throw Unreadable(token, "A container or record can only default to an empty one: [] or {}");
    }

    /// <summary>
    /// Reads into a long first, so that a number too large for the target is told its limits. For
    /// the same reason 0xFFFFFFFF is 4294967295 and is refused for an int, instead of turning into
    /// -1.
    /// </summary>
    private int ParseInteger(int smallest, int largest)
    {
        var token = Take();
        var isHex = token.Text.StartsWith("0x");
        // The hex style takes no prefix, so 0x10 is parsed as 10 and gives 16.
        var digits = isHex ? token.Text.Substring(2) : token.Text;
        var style = isHex ? NumberStyles.AllowHexSpecifier : NumberStyles.AllowLeadingSign;
        if (!long.TryParse(digits, style, CultureInfo.InvariantCulture, out var value))
            throw Unreadable(token, $"Expected a whole number, found '{token.Text}'");
        if (value < smallest || value > largest)
            throw Unreadable(token, $"{token.Text} is not between {smallest} and {largest}");
        return (int)value;
    }

    /// <summary>
    /// Refuses to go past the End token, and TryTake can't match it either, so index stays within
    /// the list and Current can be read at any time.
    /// </summary>
    private IdlToken Take() => Current.Kind == IdlTokenKind.End ? throw Unreadable(Current, "The file ends in the middle of a definition") : tokens[index++];

    private IdlToken TakeName(string what) =>
        Current.Kind == IdlTokenKind.Name ? Take() : throw Unreadable(Current, $"Expected {what}, found '{Current.Text}'");

    private IdlToken TakeText(string what) =>
        Current.Kind == IdlTokenKind.Text ? Take() : throw Unreadable(Current, $"Expected {what} in quotes, found '{Current.Text}'");

    /// <summary>
    /// Moves on only if the symbol matches, so callers can try one possibility after another.
    /// </summary>
    private bool TryTake(string symbol)
    {
        if (!Current.Is(symbol))
            return false;
        index++;
        return true;
    }

    private void Expect(string symbol)
    {
        if (!TryTake(symbol))
            throw Unreadable(Current, $"Expected '{symbol}', found '{Current.Text}'");
    }

    /// <summary>
    /// Takes one comma or semicolon at most, and none is fine too. A second one is left for the
    /// next step, which refuses it.
    /// </summary>
    private void SkipSeparator()
    {
        if (!TryTake(","))
            TryTake(";");
    }

    private static UnreadableException Unreadable(IdlToken token, string message) => new(new IdlError(token.Place, message));

    /// <summary>
    /// Carries the error with its place from any depth of the descent up to Parse, the only one to
    /// catch it.
    /// </summary>
    private sealed class UnreadableException(IdlError error) : Exception
    {
        public IdlError Error { get; } = error;
    }
}
