using Engine;

namespace Externals;

/// <summary>Knows which tagged elements may show: a switch for whole features that needs no change of a screen.</summary>
public sealed class TagAllower
{
    private static bool dirtyForConfigReload;
    private HashSet<Tag> allowedTags = [];

    public enum Tag { DiceCollectionElement = 1, BoardCollectionElement = 2 }

    /// <summary>The next question reads the configuration anew.</summary>
    public static void MarkDirtyForConfigReload() => dirtyForConfigReload = true;

    [Inject]
    public void LoadConfig()
    {
        dirtyForConfigReload = false;
        allowedTags = Resources.Load<TagAllowerConfig>(nameof(TagAllowerConfig))?.AllowedTags ?? [];
    }

    public bool IsAllowed(Tag tag)
    {
        if (dirtyForConfigReload) LoadConfig();
        bool isAllowed = allowedTags.Contains(tag);
        LogUtil.Log("{0} -- {1}", args: [tag, isAllowed]);
        return isAllowed;
    }
}
