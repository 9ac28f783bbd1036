/*
 * Holds one incoming address with its decoded parameters, the time it was first seen and whether a
 * feature has taken it. DeepLinkManager uses the age together with MightItBeTheSameLink to drop
 * repeats, while parsers read values through the parameter methods. Links come from an address
 * here, or straight from the constructor when attribution data bring the parameters without a
 * query.
 */
using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Text.Json;
using Externals;

namespace Game;

public sealed partial class DeepLinkManager
{
    /// <summary>An address by which the player came, and its parameters. As a text it is fit for the log.</summary>
    public sealed class Link(Uri url, IReadOnlyDictionary<string, string> parameters)
    {
        private static readonly TimeSpan FreshFor = TimeSpan.FromSeconds(10);

        public Uri Url => url;

        public IReadOnlyDictionary<string, string> Parameters => parameters;

        public DateTime FirstSeenTimeUtc { get; } = TimeGetter.UtcNow;

        /// <summary>
        /// Set through DeepLinkManager.ConsumeLink; from then on UnconsumedLinks leaves the link
        /// out.
        /// </summary>
        public bool Consumed { get; internal set; }

        /// <summary>
        /// A link first seen at 12:00:00 is fresh up to, but not at, 12:00:10. After that the same
        /// address counts as new again.
        /// </summary>
        public bool IsFresh => FirstSeenTimeUtc + FreshFor > TimeGetter.UtcNow;

        public string? DeepLinkValue => GetParameter("deep_link_value", null);

        public string? DeepLinkSub1 => GetParameter("deep_link_sub1", null);

        public string? DeepLinkSub2 => GetParameter("deep_link_sub2", null);

        /// <summary>
        /// Null, empty and relative texts give false as well, so callers may pass on an address
        /// without checking it.
        /// </summary>
        public static bool TryCreateFromUrl(string? url, [NotNullWhen(true)] out Link? link)
        {
            // A bare path would pass as the address of a file.
            link = Uri.TryCreate(url, UriKind.Absolute, out var address) && !address.IsFile ? CreateFromUri(address) : null;
            return link is not null;
        }

        /// <summary>
        /// The query "?a=1&amp;a=2&amp;b&amp;c=x=y" gives a as "1,2", b as an empty text and c as
        /// "x=y". Grouping by the decoded name is needed because ToDictionary throws on a repeated
        /// key. Names stay case-sensitive.
        /// </summary>
        public static Link CreateFromUri(Uri url) => new(url, url.Query.TrimStart('?')
            .Split('&', StringSplitOptions.RemoveEmptyEntries)
            .Select(static pair => pair.Split('=', 2))
            .GroupBy(static pair => WebUtility.UrlDecode(pair[0]), static pair => WebUtility.UrlDecode(pair.ElementAtOrDefault(1) ?? ""))
            .ToDictionary(static values => values.Key, static values => string.Join(',', values)));

        public bool TryGetParameter(string parameterName, [NotNullWhen(true)] out string? value) =>
            parameters.TryGetValue(parameterName, out value);

        public string? GetParameter(string key, string? defaultValue) => TryGetParameter(key, out var value) ? value : defaultValue;

        public bool HasParameter(string key) => parameters.ContainsKey(key);

        /// <summary>Sources add parameters of their own to a link, so a single shared one is enough.</summary>
        public bool MightItBeTheSameLink(Link rhs) => parameters.Count + rhs.Parameters.Count == 0
            ? url == rhs.Url
            : parameters.Any(mine => rhs.TryGetParameter(mine.Key, out var theirs) && mine.Value.Trim() == theirs.Trim());

        public override string ToString() =>
            $"Link {LoginCodes.LeftOutOf(url.AbsoluteUri)}: {JsonSerializer.Serialize(LoginCodes.LeftOutOf(parameters))}";
    }
}
