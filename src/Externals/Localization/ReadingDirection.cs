using Engine;

namespace Zuvo.Localization;

/// <summary>Lets screens run the way in which the current language is read.</summary>
public sealed class ReadingDirection(World world) : IInitializable, IDisposable
{
    public void Initialize() => Translator.Instance.OnLanguageChanged += Follow;

    public void Dispose() => Translator.Instance.OnLanguageChanged -= Follow;

    private void Follow() => world.Input.ReadsFromRight = Translator.Instance.ReadsFromRight;
}
