using System.Collections.Immutable;
using System.Diagnostics.CodeAnalysis;

namespace Game;

/// <summary>What a link can carry.</summary>
public static class DeepLinkParsers
{
    public static readonly DeepLinkManager.LinkParser
        PromoCode = new DeepLinkManager.LinkParser().WithParamName("promocode").WithAppsflyer("promocode1", "code"),
        FriendInvite = new DeepLinkManager.LinkParser().WithParamName("invitationid").WithAppsflyer("friendinvite1", "id"),
        EmailLoginCode = new DeepLinkManager.LinkParser().WithParamName("logincode").WithParamName("emaillogincode");
}

public sealed partial class DeepLinkManager
{
    /// <summary>Reads one value out of a link, whether it came as a plain parameter or with attribution data.</summary>
    public sealed record LinkParser
    {
        private ImmutableList<string> ParamNames { get; init; } = [];

        private ImmutableList<AppsflyerParam> AppsflyerParams { get; init; } = [];

        public LinkParser WithParamName(string parameterName) => this with { ParamNames = ParamNames.Add(parameterName) };

        public LinkParser WithAppsflyer(string deepLinkValue, string parameterName) =>
            this with { AppsflyerParams = AppsflyerParams.Add(new(deepLinkValue, parameterName)) };

        /// <summary>The first name that the link has wins, even with an empty value.</summary>
        public bool TryParseValue(Link link, [NotNullWhen(true)] out string? parsedValue)
        {
            var attributed = AppsflyerParams.Where(pair => pair.DeepLinkValue == link.DeepLinkValue).Select(pair => pair.ParameterName);
            parsedValue = ParamNames.Concat(attributed).FirstOrDefault(link.HasParameter) is { } name ? link.Parameters[name] : null;
            return parsedValue is not null;
        }

        public bool CanParse(Link link) => TryParseValue(link, out _);

        private readonly record struct AppsflyerParam(string DeepLinkValue, string ParameterName);
    }
}
