using Engine;
using Externals;

namespace Game;

/// <summary>A look of dice, with the sounds and effects that come with it.</summary>
public sealed record Dice : Collectable
{
    public DeferredAssetAlwaysProxy<Picture>? MaskSpriteProxy { get; init; }

    public DeferredAssetAlwaysProxy<Picture>? OutlineSpriteProxy { get; init; }

    public DeferredAssetAlwaysProxy<Picture>? GlowSpriteProxy { get; init; }

    /// <summary>In place of the usual effect of a double.</summary>
    public DeferredAssetAlwaysProxy<Template>? DoublesEffectTemplateProxy { get; init; }

    /// <summary>Comes with every throw.</summary>
    public DeferredAssetAlwaysProxy<Template>? BoardEffectTemplateProxy { get; init; }

    public DeferredAssetAlwaysProxy<AudioClip>? RollSoundProxy { get; init; }

    /// <summary>Heard from the throw until the dice are taken off the board.</summary>
    public DeferredAssetAlwaysProxy<AudioClip>? LoopingSoundProxy { get; init; }

    /// <summary>Seconds after the throw begins.</summary>
    public float RollSoundDelay { get; init; }

    /// <summary>The board effect is mirrored for who moves forward.</summary>
    public bool FlipBoardEffectAsMirror { get; init; }

    /// <summary>A double has one effect between the dice, not one on each.</summary>
    public bool SingleDoublesEffect { get; init; }

    public Picture? MaskSprite => MaskSpriteProxy?.Load();

    public Picture? OutlineSprite => OutlineSpriteProxy?.Load();

    public Picture? GlowSprite => GlowSpriteProxy?.Load();

    public Template? DoublesEffectTemplate => DoublesEffectTemplateProxy?.Load();

    public Template? BoardEffectTemplate => BoardEffectTemplateProxy?.Load();

    public AudioClip? RollSound => RollSoundProxy?.Load();

    public AudioClip? LoopingSound => LoopingSoundProxy?.Load();
}
