/*
 * Switches each listed object on or off by comparing its language with the current one, or with
 * English where that fallback applies.
 */
using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>Shows those of the objects below it that belong to the current language.</summary>
public sealed class LocalizedSceneObject : LanguageFollower
{
    public sealed record Item(string Langugage, SceneObject GameObj);

    public IReadOnlyList<Item> Items { get; init; } = [];

    /// <summary>Shows the English ones in languages that have none.</summary>
    public bool UseEnAsDefault { get; init; } = true;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!BuildFlags.IsDebugBuild) return;
        foreach (var item in Items)
        {
            // Only reports a misplaced object, and only in debug builds; ShowLanguage still
            // switches it.
            if (item.GameObj.Transform.IsWithin(Transform)) continue;
            LogUtil.LogError("Only use this component on its children, otherwise it could be a bit dangerous"
                + " to disable/enable stuff in random places in hierarchy");
        }
    }

    protected override void ShowLanguage()
    {
        string language = Translator.Instance.CurrentLanguage;
        // With items for "en" and "de", a third language shows the English ones; with the fallback
        // off, it hides all items.
        if (UseEnAsDefault && !Items.Any(item => item.Langugage == language)) language = SupportedLanguages.English;
        // Several items may share a language, and all of them are shown together.
        foreach (var item in Items) item.GameObj.Active = item.Langugage == language;
    }
}
