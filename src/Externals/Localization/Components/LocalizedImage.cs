/*
 * Swaps the image's picture with the language and returns to the one it had at creation where no
 * entry matches.
 */
using Engine;

namespace Zuvo.Localization;

public sealed record LocalizedSprite(string Language, Picture Sprite);

/// <summary>Shows another picture in some languages.</summary>
public sealed class LocalizedImage : LanguageFollower
{
    private Image image = null!;
    private Picture? originalPicture;

    public IReadOnlyList<LocalizedSprite> LocalizedSprites { get; init; } = [];

    protected override void OnCreated()
    {
        image = Require<Image>();
        originalPicture = image.Picture;
        // Comes last because the base subscribes to language changes, and ShowLanguage needs both
        // fields set.
        base.OnCreated();
    }

    protected override void ShowLanguage() => image.Picture = GetSpriteForLanguage(Translator.Instance.CurrentLanguage) ?? originalPicture;

    private Picture? GetSpriteForLanguage(string language) => LocalizedSprites.FirstOrDefault(sprite => sprite.Language == language)?.Sprite;
}
