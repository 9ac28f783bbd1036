/*
 * Keeps at most one tree built from a template below itself. A change of language destroys the old
 * tree, then builds the one for the new language or, if allowed, the English one.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>Builds the part of a screen that the current language has of its own.</summary>
public sealed class LocalizedTemplateSpawner : LanguageFollower
{
    private SceneObject? spawnedObj;
    private string? lastKnownLang;

    public sealed record Item(string Langugage, Template ResourceTemplate);

    [Inject] public Container Instantiator { get; set; } = null!;

    public IReadOnlyList<Item> Items { get; init; } = [];

    /// <inheritdoc cref="LocalizedSceneObject.UseEnAsDefault"/>
    public bool UseEnAsDefault { get; init; } = true;

    protected override void ShowLanguage()
    {
        string language = Translator.Instance.CurrentLanguage;
        // A repeated call for the same language keeps the tree that stands, with whatever state it
        // has gained.
        if (language == lastKnownLang) return;
        lastKnownLang = language;
        spawnedObj.OrNull()?.Destroy();
        // Stops at the first condition that holds: a tree was built, no fallback is wanted, or the
        // English one was built. Only when all three fail is the error logged.
        if (TrySpawnForLang(language) || !UseEnAsDefault || TrySpawnForLang(SupportedLanguages.English)) return;
        LogUtil.LogError($"Did not find any for lang {language} and you selected _useEnAsDefault, but there is no en version neither.");
    }

    private bool TrySpawnForLang(string lang)
    {
        if (Items.FirstOrDefault(item => item.Langugage == lang) is not { } found) return false;
        spawnedObj = Instantiator.CreateTree(found.ResourceTemplate, Transform);
        // Anchors at opposite corners and no extra size make the tree as large as its parent.
        var place = spawnedObj.Rect;
        (place.AnchorMin, place.AnchorMax, place.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        return true;
    }
}
