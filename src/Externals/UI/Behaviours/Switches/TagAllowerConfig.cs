namespace Externals;

/// <summary>The resource of this name: the tags that are allowed. Those that it doesn't list are not.</summary>
public sealed class TagAllowerConfig(params IEnumerable<TagAllower.Tag> allowed)
{
    private readonly HashSet<TagAllower.Tag> tagDictionary = [.. allowed];

    public HashSet<TagAllower.Tag> AllowedTags => [.. tagDictionary];

    public void UpdateAllowedTag(TagAllower.Tag tag, bool isAllowed)
    {
        if (isAllowed) tagDictionary.Add(tag);
        else tagDictionary.Remove(tag);
        TagAllower.MarkDirtyForConfigReload();
    }
}
