using DataMainServer.ClubService;
using Engine;
using Externals;

namespace Game;

/// <summary>Floods the chat of the developer's club.</summary>
public sealed class DEBUG_ChatSpammer : ZuvoBehaviour
{
    /// <summary>On the test servers only.</summary>
    public const string TestPicture = "media?key=test-picture";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ServerAddress server = null!;

    public void Spam(int amount, float baseDelaySec, int shortTextWeight, int longTextWeight, int pictureWeight)
    {
        if (IsRefused()) return;
        string[] pictures = server.Web(TestPicture) is { } picture ? [picture] : [];
        float delay = 0;
        for (int i = 0; i < amount; i++)
        {
            delay += SharedRandom.Range(1, 100) * baseDelaySec;
            SendAfter(delay, RandomClubMessageGenerator.Generate(shortTextWeight, longTextWeight, pictureWeight, pictures));
        }
    }

    public void CountFromZero(int toAmount, float delaySec)
    {
        if (IsRefused()) return;
        for (int i = 0; i < toAmount; i++) SendAfter((i + 1) * delaySec, new() { Id = Guid.NewGuid().ToString(), Text = $"{i}" });
    }

    private static bool IsRefused()
    {
        bool isProduction = MainServerConnection.TargetServerKind == ServerKind.PRODUCTION;
        if (isProduction) EngineLog.Error("DEBUG_ChatSpammer should not be used on production.");
        return isProduction;
    }

    private void SendAfter(float seconds, SendClubChatMessageReq message) =>
        RunAfter(seconds, () => mainServer.ClubService.SendClubChatMessage(message));
}
