using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;
using Externals;

namespace Game;

public interface IAdInterstitialShowPredicate
{
    bool ShouldShow();

    void HandleAdShown();
}

/// <summary>Every game adds a share of an advert, by the player's level. One may be shown when a whole one has come together.</summary>
public sealed class AdInterstitialShowCoordinator(
    LocalStatsService localStatsService, MainServerConnection mainServer, UserRepStorage userRepStorage, IPurchaseHistory purchases)
    : IAdInterstitialShowPredicate, IInitializable
{
    private static readonly AdAccLevelStep[] BuiltIn = [new(10, 0.2f, 0), new(20, 0.25f, 0), new(30, 0.5f, 0.4f), new(40, 1, 1)];

    private AdAccLevelStep[]? steps;

    private AdAccLevelStep? CurrentStep => userRepStorage.UserRepData is { Level: var level }
        ? GetAdAccLevelSteps().Where(step => step.Level <= level).MaxBy(static step => step.Level)
        : null;

    public void Initialize() => mainServer.RunAfterAuthentication(() =>
    {
        if (CurrentStep is not { } step) return;
        localStatsService.Modify(stats => stats.ShowAdEventAcc = Math.Max(stats.ShowAdEventAcc, step.AccMin));
        LogUtil.Log_OnlyDebugBuilds("AccMin set to: " + step.AccMin);
    });

    /// <summary>Any purchase removes the adverts.</summary>
    public bool ShouldShow() => purchases.TotalIAPCount == 0 && localStatsService.Stats.ShowAdEventAcc >= 1;

    public void HandleAdShown() => localStatsService.Modify(static stats => stats.ShowAdEventAcc %= 1);

    public void HandleNewGameStarted()
    {
        if (CurrentStep is { } step) localStatsService.Modify(stats => stats.ShowAdEventAcc += step.AdAcc);
    }

    /// <summary>Without any, nobody sees an advert.</summary>
    public IReadOnlyList<AdAccLevelStep> GetAdAccLevelSteps() => steps ??= ReadRemoteSteps() ?? BuiltIn;

    private static AdAccLevelStep[]? ReadRemoteSteps()
    {
        if (FirebaseRemote.String(FirebaseRemoteKeys.AdInterstitialConfig, null) is not { Length: > 0 } json) return null;
        try
        {
            return JsonSerializer.Deserialize<Table>(json, JsonSerializerOptions.Web)?.Steps?.OfType<AdAccLevelStep>().ToArray();
        }
        catch (JsonException exception)
        {
            LogUtil.LogException(exception);
            return null;
        }
    }

    /// <param name="Level">From here on.</param>
    /// <param name="AdAcc">The share of a game.</param>
    /// <param name="AccMin">At least so much at each start of the program.</param>
    public sealed record AdAccLevelStep(int Level, [property: JsonPropertyName("acc")] float AdAcc, float AccMin);

    private sealed record Table(AdAccLevelStep?[]? Steps);
}
