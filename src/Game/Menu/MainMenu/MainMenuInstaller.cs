using Engine;
using Externals;

namespace Game;

/// <summary>The services of one stay in the menu.</summary>
public sealed class MainMenuInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<StartSequence>().ToSceneComponent();
        Container.Bind<MainMenuUI>().ToSceneComponent();
        Container.Bind<InitialMainMenuAnim>().ToSceneComponent();
        Container.Bind<UserInfoUI>().ToSceneComponent();
        Container.Bind<ProfileClickPromptView>().ToSceneComponent();
        Container.Bind<ProfileClickPrompt>();
        Container.Bind<MainMenuFakeProfile>();
        Container.Bind<RoomPanel>().ToSceneComponent();
        Container.Bind<TournamentPanel>().ToSceneComponent();
        Container.Bind<ArenaPanel>().ToSceneComponent();
        Container.Bind<LadderEntry>();
        EconomyBinder.BindMenu(Container);
        Container.Bind<MenuMusicManager>().ToSceneComponent();
        Container.Bind<RecordingAudioTransition>().ToSceneComponent();
        Container.Bind<NewRoomsStorage>();
        DeveloperToolsBinder.BindMenu(Container);
        ShopBinder.BindMenu(Container);
        RewardGamesBinder.BindMenu(Container);
        CollectionsBinder.BindMenu(Container);
        GiftboxBinder.BindMenu(Container);
        Container.Bind<IShowQueueContainerSize>().To<ShowQueueContainerSizeRectTransform>().ToSceneComponent();
        Container.BindInterfacesAndSelf<MainMenuUserChangedReloader>().Eager();
        Container.BindInterfaces<EmailLoginCodeMainMenuHandler>();
        SocialBinder.BindMenu(Container);
        OutreachBinder.BindMenu(Container);
        EventsBinder.BindMenu(Container);
        ClubsBinder.BindScene(Container);
    }
}
