using Engine;
using Externals;

namespace Game;

/// <summary>What games over the network load by path: their dialogs, emotes, faces and sounds.</summary>
public static class OnlinePlayResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        OnlineSoundRecipes.Register();
        FakeProfileWithCdnPictureUrlList.RegisterPictures();
        foreach (var (id, emote) in LemonEmotes.All.Index()) emote.Register(id);
        AddDialog(MatchMakingDialog.Path, MatchMakingDialog.Build);
        AddDialog(GameReconnectDialog.Path, GameReconnectDialog.Build);
        AddDialog(WaitForOpponentDialog.Path, WaitForOpponentDialog.Build);
        AddDialog(DoubleRequestDialog.Path, DoublingLook.Request);
        AddDialog(DoubleOrNothingDialog.Path, DoublingLook.Answer);
        AddDialog(SpectatorDoubleResultDialog.Path, DoublingLook.Watching);
        AddDialog(GameSpectatorListDialog.Path, GameSpectatorListDialog.Build);
        AddDialog(GameEndRematchDialog.Path, MatchEndLook.WithRematch);
        AddDialog(GameEndDialog.Path, MatchEndLook.InCompetition);
        AddDialog(SpectatorWinDialog.Path, MatchEndLook.Watched);
    }

    private static void AddDialog(string path, Func<SceneObject> build) => Resources.Register(path, () => new Template<IDialog>(build));
}
