using System.Text.Json;
using Engine;
using Externals;

namespace Game;

/// <summary>Hears what an attribution service knows: how the program was come by, and which link opened it. Data are JSON texts.</summary>
public interface IAttributionListener
{
    void onConversionDataSuccess(string conversionData);

    void onConversionDataFail(string error);

    void onAppOpenAttribution(string attributionData);

    void onAppOpenAttributionFailure(string error);
}

/// <summary>Hands the values of an attribution link on as a link. All else that the service tells is only logged.</summary>
public sealed class AppsFlyerIntegration : Component, IAttributionListener
{
    [Inject] private readonly PhoneLinks phoneLinks = null!;
    [Inject] private readonly DeepLinkManager deepLinkManager = null!;

    public void onConversionDataSuccess(string conversionData) => Log("didReceiveConversionData", Read(conversionData));

    public void onConversionDataFail(string error) => Log("didReceiveConversionDataWithError", error);

    public void onAppOpenAttribution(string attributionData)
    {
        var values = Read(attributionData);
        Log("onAppOpenAttribution", values);
        if (values is not null) deepLinkManager.TryHandleAppsflyerLink(values);
    }

    public void onAppOpenAttributionFailure(string error) => Log("onAppOpenAttributionFailure", error);

    protected override void OnStarted() => phoneLinks.StartAttribution(this);

    /// <summary>Null for anything but a JSON object.</summary>
    private static Dictionary<string, object?>? Read(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json)?
                .ToDictionary(static pair => pair.Key, static object? (pair) => pair.Value.ToString());
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static void Log(string tag, Dictionary<string, object?>? values) => LogUtil.Log($"{tag}: " + (values is null
        ? "the data can't be read"
        : JsonSerializer.Serialize(LoginCodes.LeftOutOf(values.ToDictionary(static pair => pair.Key, static pair => $"{pair.Value}")))));

    private static void Log(string tag, string error) => LogUtil.Log($"{tag}: {LoginCodes.LeftOutOf(error)}");
}
