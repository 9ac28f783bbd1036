/*
 * Looks for a known feature link in an advert's address and leads to the matching dialog of this
 * game. TryHandle queues that dialog and returns true; on false nothing has been queued and the
 * caller must open the address in another way.
 */
using Externals;

namespace Game;

public interface IZuvoInGameFeatureAdHandler
{
    bool CanHandle(string url);

    bool TryHandle(string url);
}

/// <summary>An advert for something in this game leads there, and not into the browser.</summary>
public sealed class ZuvoInGameFeatureAdHandler(SequenceRunner sequenceRunner, DialogManager dialogs) : IZuvoInGameFeatureAdHandler
{
    private static readonly (string Link, string Dialog)[] Features =
    [
        ("feature://collections", CollectionsDialog.Path),
        ("feature://giftboxes", GiftboxChancesDialog.Path),
        ("feature://battlepass", BattlePassInfoDialog.Path),
    ];

    public bool CanHandle(string url) => DialogOf(url) is not null;

    public bool TryHandle(string url)
    {
        if (DialogOf(url) is not { } path) return false;
        sequenceRunner.InsertDialog(0, () => dialogs.CreateDialog(path));
        return true;
    }

    /// <summary>
    /// Without a match Array.Find returns the default tuple, whose Dialog is null, and null means
    /// no feature. The link may stand anywhere in the address.
    /// </summary>
    private static string? DialogOf(string url) =>
        Array.Find(Features, feature => url.Contains(feature.Link, StringComparison.Ordinal)).Dialog;
}
