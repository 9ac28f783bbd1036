using Engine;
using Externals;

namespace Game;

/// <summary>Translates what players write. Without a source language it finds that by itself.</summary>
public interface ITranslator
{
    bool IsCached(string? sourceLanguage, string? targetLanguage, string? message);

    /// <summary>Answers in a later frame.</summary>
    void Translate(
        string? sourceLanguage, string? targetLanguage, string? message, Action<string>? onComplete, Action? onFailed, EngineObject target);
}

/// <summary>Asks the server, and remembers its answers while the program runs.</summary>
public sealed class MainServerTranslatorCached(MainServerConnection mainServer) : ITranslator
{
    private const int MAX_TRANSLATIONS = 500;

    private readonly OrderedDictionary<TranslationCacheElement, string> translations = new(MAX_TRANSLATIONS);

    public bool IsCached(string? sourceLanguage, string? targetLanguage, string? message) =>
        translations.ContainsKey(new(message, targetLanguage, sourceLanguage));

    public void Translate(
        string? sourceLanguage, string? targetLanguage, string? message, Action<string>? onComplete, Action? onFailed, EngineObject target)
    {
        var key = new TranslationCacheElement(message, targetLanguage, sourceLanguage);
        if (translations.TryGetValue(key, out string? known))
        {
            Run.NextFrame(() => onComplete?.Invoke(known));
            return;
        }
        mainServer.PrivateChatService
            .TranslateMessage(new() { SourceLanguage = sourceLanguage, TargetLanguage = targetLanguage, Text = message }).SetTarget(target)
            .OnComplete(answer =>
            {
                if (translations.Count >= MAX_TRANSLATIONS) translations.RemoveAt(0);
                translations[key] = answer.TextTranslated ?? "";
                onComplete?.Invoke(translations[key]);
            })
            .OnFailed(() =>
            {
                LogUtil.LogWarning("Translate call failed.");
                onFailed?.Invoke();
            });
        Analytics.Event("TranslateMessage", new() { ["SourceLanguage"] = sourceLanguage ?? "", ["TargetLanguage"] = targetLanguage ?? "" });
    }

    private readonly record struct TranslationCacheElement(string? SourceMessage, string? TargetLanguage, string? SourceLanguage);
}
