using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>For who watches: who offers a double, and what comes of it.</summary>
public sealed class SpectatorDoubleResultDialog : DoublingDialog
{
    public const string Path = "UI/SpectatorDoubleResultDialog";

    [Inject] private readonly NetworkGameDataProvider networkGameDataProvider = null!;

    public required Button CloseButton { get; init; }

    public void Set(int requesterSeatId)
    {
        string name = networkGameDataProvider.Data.UserAt(requesterSeatId).GetLocalizationFixedName();
        View.ShowOffer(DoublingManager.RequestedDouble, Translator.T(LocKey.SPECTATOR_GAMEREQUESTEDDOUBLE, name));
        CloseButton.Clicked += Close;
        // If the player who has offered the double stays away, no result comes.
        GameServer.GameService.OnSeatDisconnected += gone =>
        {
            if (gone.SeatId == requesterSeatId) Close();
        };
    }

    protected override void OnDoublingResponse(int requestedDoubling, bool accepted) =>
        ShowAnswer(accepted ? AcceptedText : LocText.SPECTATOR_DOUBLE_REJECTED, accepted);
}
