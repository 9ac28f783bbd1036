using System.Text;
using Microsoft.AspNetCore.WebUtilities;

namespace LocalServer;

/// <summary>One request over HTTP.</summary>
public sealed class WebCall(byte[] body, Dictionary<string, string> values, string? address = null)
{
    /// <inheritdoc cref="Connection.Address"/>
    public string? Address => address;

    public byte[] Body => body;

    /// <summary>
    /// A {name} of the route or a value of the query; empty when there is none. It is the caller's text: make no path of it.
    /// </summary>
    public string this[string name] => values.GetValueOrDefault(name, "");
}

public sealed record WebAnswer(int Status, byte[] Held, string ContentType = "text/plain; charset=utf-8", string? Location = null)
{
    public const string AnyContent = "application/octet-stream";

    /// <summary>A file in the place of <see cref="Held"/>, which is read only as it is sent.</summary>
    private FileInfo? Source { get; init; }

    public long Length => Source?.Length ?? Held.Length;

    public byte[] Body => Source is null ? Held : System.IO.File.ReadAllBytes(Source.FullName);

    /// <summary>Slow work, to be done beside the loop. The function that it returns is run on the loop again, and gives the answer.</summary>
    internal Func<Func<WebAnswer>>? Beside { get; private init; }

    public static WebAnswer NotFound { get; } = Text("There is nothing here.", 404);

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

    /// <summary>Its owner may delete the file while somebody still reads it.</summary>
    internal Stream Open() =>
        Source is null ? new MemoryStream(Held) : new FileStream(Source.FullName, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
}

/// <summary>
/// What the server answers over HTTP: <c>web.Get("/pictures/{name}", call => …)</c>. Handlers run on the loop like all others;
/// a <see cref="Refusal"/> is answered with 400.
/// </summary>
public sealed class WebRoutes
{
    private readonly List<(string Method, string[] Segments, Func<WebCall, WebAnswer> Answer)> routes = [];

    /// <summary>Also answers HEAD.</summary>
    public void Get(string route, Func<WebCall, WebAnswer> answer) => routes.Add(("GET", route.Split('/'), answer));

    public void Post(string route, Func<WebCall, WebAnswer> answer) => routes.Add(("POST", route.Split('/'), answer));

    public void Put(string route, Func<WebCall, WebAnswer> answer) => routes.Add(("PUT", route.Split('/'), answer));

    internal WebAnswer Answer(string method, string pathAndQuery, byte[] body, string? address)
    {
        string[] halves = pathAndQuery.Split('?', 2), asked = halves[0].Split('/');
        foreach (var (routeMethod, segments, answer) in routes)
        {
            if (routeMethod != (method == "HEAD" ? "GET" : method) || segments.Length != asked.Length) continue;
            var pairs = segments.Zip(asked).ToList();
            if (!pairs.TrueForAll(pair => pair.First.StartsWith('{') || pair.First == pair.Second)) continue;

            var values =
                QueryHelpers.ParseQuery(halves.ElementAtOrDefault(1)).ToDictionary(pair => pair.Key, pair => pair.Value.ToString());
            foreach (var (name, value) in pairs.Where(pair => pair.First.StartsWith('{')))
                values[name[1..^1]] = Uri.UnescapeDataString(value);
            return answer(new WebCall(body, values, address));
        }
        return WebAnswer.NotFound;
    }
}
