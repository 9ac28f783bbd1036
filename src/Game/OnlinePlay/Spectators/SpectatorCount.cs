/*
 * Turns each spectator count event from the game server into the number on a button, and fades the
 * button's group in above zero and out at zero. The button opens the spectator list dialog. The
 * server event is held from start until destruction.
 */
using DataGameServer;
using DataMainServer;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>How many watch the table; a press says who. It is seen only while somebody does.</summary>
public sealed class SpectatorCount : Component
{
    private const float FadeSeconds = 0.5f;

    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public required FadeInOut Group { get; init; }

    public required GlazedButton SpectatorListButton { get; init; }

    protected override void OnStarted()
    {
        SpectatorListButton.Clicked += () => dialogManager.CreateDialog(GameSpectatorListDialog.Path);
        gameServer.GameService.OnSpectatorCountChanged += Show;
    }

    protected override void OnDestroyed() => gameServer.GameService.OnSpectatorCountChanged -= Show;

    private void Show(SpectatorCountChangedEvt change)
    {
        // The newcomer's record serves the log alone; if it is missing or can't be read, the count
        // below is still shown.
        if (change.NewSpectatorUserRep is { } bytes && NetworkUtil.TryDeserializeThrift<UserRep>(bytes) is { } newcomer)
            LogUtil.Log($"NEW spectator: {newcomer.Name}");
        SpectatorListButton.Text = change.Count.ToString();
        if (change.Count > 0) Group.FadeIn(FadeSeconds);
        else Group.FadeOut(FadeSeconds);
    }
}
