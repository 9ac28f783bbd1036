using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells the server of a change of language. One that it misses comes with the next sign-in.</summary>
public sealed class SetUserLanguageCodeToServer(MainServerConnection mainServer) : IInitializable, IDisposable
{
    public void Initialize() => Translator.Instance.OnLanguageChanged += Update;

    public void Dispose() => Translator.Instance.OnLanguageChanged -= Update;

    private void Update()
    {
        if (!mainServer.IsConnected || !mainServer.IsAuthenticated) return;
        string code = Translator.Instance.CurrentLanguage;
        mainServer.UserService.SetUserLanguage(new() { LanguageCode = code }).NotSettingTargetOnPurpose()
            .OnComplete(_ => LogUtil.Log("Set language code to server: " + code))
            .OnFailed(() => LogUtil.LogError("Setting language code to server failed."));
    }
}
