/*
 * Connects the menu to the rest of the game in four steps: resources by path, the scene by name,
 * services for the whole project, and services for the menu alone. The split between the two
 * containers decides how long something lives.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The menu, with its rooms and what it shows at the start.</summary>
public sealed class MenuWing : Wing
{
    public override void Register()
    {
        MenuMusic.Register();
        Resources.Register(MenuSounds.RoomUnlocked, MenuSounds.MakeRoomUnlocked);
        Resources.Register(RoomGroupUnlockedDialog.Path, static () => new Template<RoomGroupUnlockedDialog>(RoomGroupUnlockedDialog.Build));
        Resources.Register(ModeUnlockedDialog.Path, static () => new Template<ModeUnlockedDialog>(ModeUnlockedDialog.Build));
        Resources.Register(SeveralUnlockedDialog.Path, static () => new Template<SeveralUnlockedDialog>(SeveralUnlockedDialog.Build));
        // Group 4 with bet 2, the last of the 15, is filed as MenuBetRoomsUI/BetRoom3_Page4: the
        // bet is counted from one in the path, the group from zero.
        for (int group = 0; group < BetRoomButton.Groups; group++)
        {
            for (int bet = 0; bet < BetRoomButton.RoomsOfGroup; bet++) AddRoom(group, bet);
        }
    }

    /// <summary>
    /// Passes the builder itself, so the tree is made by the loader and not at registration.
    /// </summary>
    public override void RegisterScenes(SceneLoader scenes) => scenes.Register(MainMenuLook.SceneName, MainMenuLook.Build);

    /// <summary>
    /// PostAdStoreOpen must outlast the menu, as it has to remember the store while the player
    /// passes through the login screen. It is eager because it has to hear of a lost sign-in before
    /// anyone asks for it.
    /// </summary>
    public override void Bind(Container project)
    {
        project.Bind<MenuVisits>();
        project.BindInterfacesAndSelf<PostAdStoreOpen>().Eager();
    }

    /// <summary>
    /// What is bound to a scene component is taken from the scene and not constructed, so the
    /// scene's builder must have put it there. The reloader works only through an event, hence
    /// eager: nothing need ask for it.
    /// </summary>
    public override void BindMenu(Container menu)
    {
        menu.Bind<StartSequence>().ToSceneComponent();
        menu.Bind<MainMenuUI>().ToSceneComponent();
        menu.Bind<InitialMainMenuAnim>().ToSceneComponent();
        menu.Bind<UserInfoUI>().ToSceneComponent();
        menu.Bind<ProfileClickPromptView>().ToSceneComponent();
        menu.Bind<ProfileClickPrompt>();
        menu.Bind<MainMenuFakeProfile>();
        menu.Bind<RoomPanel>().ToSceneComponent();
        menu.Bind<MenuMusicManager>().ToSceneComponent();
        menu.Bind<RecordingAudioTransition>().ToSceneComponent();
        menu.Bind<NewRoomsStorage>();
        menu.BindInterfacesAndSelf<MainMenuUserChangedReloader>().Eager();
    }

    /// <summary>
    /// The parameters belong to one call, so each template keeps its own group and bet after the
    /// loop has moved on.
    /// </summary>
    private static void AddRoom(int groupId, int betId) =>
        Resources.Register(
            BetRoomButton.PathOf(groupId, betId), () => new Template<BetRoomButton>(() => BetRoomButton.Build(groupId, betId)));
}
