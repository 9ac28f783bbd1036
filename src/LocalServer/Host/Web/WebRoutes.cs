using System.Text;
using Microsoft.AspNetCore.WebUtilities;

namespace LocalServer;

/// <summary>One request over HTTP.</summary>
public sealed class WebCall(byte[] body, Dictionary<string, string> values, string? place = null)
{
    /// <inheritdoc cref="Connection.Place"/>
    public string? Place => place;

    public byte[] Body => body;

    /// <summary>
    /// A {name} of the route or a value of the query; empty when there is none. It is the caller's text: make no path of it.
    /// </summary>
    public string this[string name] => values.GetValueOrDefault(name, "");
}

public sealed record WebAnswer(int Status, byte[] Held, string ContentType = "text/plain; charset=utf-8", string? Location = null)
{
    public const string AnyContent = "application/octet-stream";

    /// <summary>Stands in place of what is held, and is read only as it is sent.</summary>
    private FileInfo? Source { get; init; }

    public long Length => Source?.Length ?? Held.Length;

    public byte[] Body => Source is null ? Held : System.IO.File.ReadAllBytes(Source.FullName);

    /// <summary>Work that would hold up the loop. What it gives is done on the loop again, and answers.</summary>
    internal Func<Func<WebAnswer>>? Beside { get; private init; }

    /// <summary>The account that has asked, where the request proves one.</summary>
    internal string? Asker { get; init; }

    public static WebAnswer NotFound { get; } = Text("There is nothing here.", 404);

    /// <summary>The body of this request may come.</summary>
    public static WebAnswer Continue { get; } = new(100, []);

    public static WebAnswer Text(string text, int status = 200) => new(status, Encoding.UTF8.GetBytes(text));

    public static WebAnswer Page(string html) => File(Encoding.UTF8.GetBytes(html), "text/html; charset=utf-8");

    public static WebAnswer File(byte[] content, string contentType = AnyContent) => new(200, content, contentType);

    public static WebAnswer File(FileInfo source, string contentType = AnyContent) => new(200, [], contentType) { Source = source };

    /// <summary>
    /// For what takes more than a few milliseconds: <c>WebAnswer.After(() => HashOf(password), hash => Check(hash))</c>. The first touches
    /// nothing of the server's.
    /// </summary>
    public static WebAnswer After<T>(Func<T> work, Func<T, WebAnswer> answer) => new(500, [])
    {
        Beside = () =>
        {
            var result = work();
            return () => answer(result);
        },
    };

    public static WebAnswer Redirect(string address) => new(302, [], Location: address);

    /// <summary>No file stays open between two pieces: thousands may read slowly, and its owner may delete it.</summary>
    internal int Read(long from, Span<byte> piece)
    {
        if (Source is null)
        {
            var rest = Held.AsSpan((int)from);
            rest = rest[..Math.Min(rest.Length, piece.Length)];
            rest.CopyTo(piece);
            return rest.Length;
        }
        using var file = System.IO.File.OpenHandle(Source.FullName, share: FileShare.Read | FileShare.Delete);
        return RandomAccess.Read(file, piece, from);
    }
}

/// <summary>
/// What the server answers over HTTP: <c>web.Get("/pictures/{name}", call => …)</c>. Handlers run on the loop like all others;
/// a <see cref="Refusal"/> is answered with 400.
/// </summary>
public sealed class WebRoutes
{
    /// <summary>No request's body is longer.</summary>
    public const int MostBytes = 1_200_000;

    /// <summary>Anybody may send so many: a token or a purchase, with room. What is read on the loop must be short, whatever stands in it.</summary>
    public const int ShortBytes = 2 * 1024;

    private readonly List<(string Method, string[] Segments, Func<WebCall, WebAnswer> Answer, Func<WebCall, long, WebAnswer>? Expect)> routes = [];

    /// <summary>Also answers HEAD.</summary>
    public void Get(string route, Func<WebCall, WebAnswer> answer) => routes.Add(("GET", route.Split('/'), answer, null));

    /// <summary>
    /// A body beyond <see cref="ShortBytes"/> is read only when "expect", which gets its length, answers <see cref="WebAnswer.Continue"/>; with
    /// the <see cref="WebAnswer.Asker"/> where he is known: all others of a place wait for one another.
    /// </summary>
    public void Post(string route, Func<WebCall, WebAnswer> answer, Func<WebCall, long, WebAnswer>? expect = null) =>
        routes.Add(("POST", route.Split('/'), answer, expect));

    /// <inheritdoc cref="Post"/>
    public void Put(string route, Func<WebCall, WebAnswer> answer, Func<WebCall, long, WebAnswer>? expect = null) =>
        routes.Add(("PUT", route.Split('/'), answer, expect));

    internal WebAnswer Answer(string method, string pathAndQuery, byte[] body, string? place) =>
        Find(method, pathAndQuery, body, place) is var (call, answer, _) ? answer(call) : WebAnswer.NotFound;

    internal WebAnswer Expect(string method, string pathAndQuery, long length, string? place) =>
        Find(method, pathAndQuery, [], place) is not var (call, _, expect) ? WebAnswer.NotFound
        : expect?.Invoke(call, length) ?? WebAnswer.Text("The request is too long.", 413);

    private (WebCall Call, Func<WebCall, WebAnswer> Answer, Func<WebCall, long, WebAnswer>? Expect)? Find(
        string method, string pathAndQuery, byte[] body, string? place)
    {
        string[] halves = pathAndQuery.Split('?', 2), asked = halves[0].Split('/');
        foreach (var (routeMethod, segments, answer, expect) in routes)
        {
            if (routeMethod != (method == "HEAD" ? "GET" : method) || segments.Length != asked.Length) continue;
            var pairs = segments.Zip(asked).ToList();
            if (!pairs.TrueForAll(pair => pair.First.StartsWith('{') || pair.First == pair.Second)) continue;

            var values =
                QueryHelpers.ParseQuery(halves.ElementAtOrDefault(1)).ToDictionary(pair => pair.Key, pair => pair.Value.ToString());
            foreach (var (name, value) in pairs.Where(pair => pair.First.StartsWith('{')))
                values[name[1..^1]] = Uri.UnescapeDataString(value);
            return (new WebCall(body, values, place), answer, expect);
        }
        return null;
    }
}
