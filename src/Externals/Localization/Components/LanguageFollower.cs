using Externals;

namespace Zuvo.Localization;

/// <summary>A component that shows something of the current language, from its creation to its end.</summary>
public abstract class LanguageFollower : ZuvoBehaviour
{
    protected override void OnCreated() => Translator.Instance.OnLanguageChanged += Follow;

    protected override void OnDestroyed() => Translator.Instance.OnLanguageChanged -= Follow;

    /// <summary>Called at the beginning and after every change.</summary>
    protected abstract void ShowLanguage();

    /// <summary>The control to work on; a screen without it was built wrongly.</summary>
    protected T Require<T>() where T : class =>
        GetComponent<T>() ?? throw new InvalidOperationException($"{Name} has no {typeof(T).Name} for its {GetType().Name}.");

    private void Follow()
    {
        // Another follower may have destroyed this one during the same change.
        if (!IsDestroyed) ShowLanguage();
    }
}
