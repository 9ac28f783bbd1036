using Engine;
using Externals;

namespace Game;

/// <summary>A board that a player may bring to the table.</summary>
public sealed record SelectableBoard : Collectable
{
    /// <summary>Of its <see cref="BoardViewPreset"/>; empty for whichever board the room has.</summary>
    public string BoardTexturePathInResources { get; init; } = "";

    /// <summary>The group of rooms whose own board this is, or -1.</summary>
    public int BoundGroupId { get; init; } = -1;

    public bool HasBoundGroupId => BoundGroupId >= 0;
}

/// <summary>A face to send in a chat. One that doesn't move is shown as its icon.</summary>
public sealed record CollectableEmote : Collectable
{
    public DeferredAssetAlwaysProxy<AudioClip>? SingleUseSound { get; init; }

    /// <summary>Seconds after it appears.</summary>
    public float SingleUseSoundDelay { get; init; }

    /// <summary>Plays once.</summary>
    public DeferredAssetAlwaysProxy<Template>? SingleUseEmoteTemplate { get; init; }

    public DeferredAssetAlwaysProxy<Template>? LoopedEmoteTemplate { get; init; }

    public bool HasSingleUseSound => SingleUseSound is { HasAnything: true };

    public bool HasSingleUseTemplate => SingleUseEmoteTemplate is { HasAnything: true };

    public bool HasLoopedEmoteTemplate => LoopedEmoteTemplate is { HasAnything: true };

    public AudioClip? SingleUseSound_Loaded => SingleUseSound?.Load();

    public Template? SingleUseEmoteTemplate_Loaded => SingleUseEmoteTemplate?.Load();

    public Template? LoopedEmoteTemplate_Loaded => LoopedEmoteTemplate?.Load();
}

/// <summary>Goes round a player's picture.</summary>
public sealed record SelectableAvatarFrame : Collectable;
