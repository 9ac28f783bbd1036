using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells a player who has never been in a club that there are clubs, and what the first one brings.</summary>
public sealed class ClubIntroductionDialog : Component
{
    public const string Path = "UI/ClubIntroductionDialog", SeenKey = "ClubIntroductionDialogKEY";

    private const int LaunchesUntilAgain = 8;

    private readonly Label bonusText = ClubLook.Words("", At.Left, Theme.Strong(18));
    private readonly GlazedButton
        createButton = new() { Text = LocText.CREATE_BUTTON }, joinButton = new() { Text = LocText.JOIN_A_CLUB, Kind = ButtonKind.Lemon };
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;

    public static bool WasEverSeen => ZuvoPlayerPrefs.GetBool(SeenKey);

    public static bool ShouldShow(Container diContainer, int appLaunchTimes) =>
        (!WasEverSeen || appLaunchTimes % LaunchesUntilAgain == 0)
        && !diContainer.Resolve<ClubInfoRepresentation>().DidEverBelongToClub
        && diContainer.Resolve<UserRepStorage>().UserRepData?.Level >= ClubRights.OpeningLevel;

    public static ScreenObject Build()
    {
        var (introduction, dialog) = (new ClubIntroductionDialog(), new DialogSimple());
        var panel = Notice.Panel(
            "ClubIntroduction", 620,
            Notice.Room("View", 240,
                new ScreenObject("House")
                {
                    Fill = new(-20, -4, -20, 4), Components = [new ClubHouseView { HouseAt = 0.68f, HouseSize = 186 }],
                },
                Pennant(2, 20, 44, 84), Pennant(8, 104, 26, 128), Pennant(1, 228, 48, 84)),
            Notice.Row(Notice.Title(LocText.CLUB_INTRODUCTION_TITLE)),
            Notice.Row(Notice.Text(LocText.JOIN_OR_CREATE_TO_GET_ACCESS)),
            Notice.Room("Bonus", 76, new ScreenObject("Well")
            {
                Fill = new(0, 2), Components = [new Well { Tone = Theme.Lemon }, new ReadingOrder()],
                Children =
                [
                    new ScreenObject("Gift") { Place = (At.Left, 20, 2, 54, 54), Components = [new ThingGraphic { Thing = Things.Gift }] },
                    new ScreenObject("Words") { Fill = new(92, 6, 16, 6), Components = [introduction.bonusText] },
                ],
            }),
            Notice.Buttons(introduction.createButton, introduction.joinButton),
            Notice.Close(dialog));
        panel.AddComponent(introduction);
        return DialogScreen.Around(dialog, panel);

        static ScreenObject Pennant(long emblem, float x, float y, float size) =>
            new("Pennant")
            {
                Box = (x - 20, y, size, size), Components = [new ThingGraphic { Thing = ClubEmblemProvider.GetMainSprite(emblem) }],
            };
    }

    protected override void OnStarted()
    {
        ZuvoPlayerPrefs.SetBool(SeenKey, true);
        bonusText.Text = Translator.T(LocKey.JOIN_BONUS, GameUtil.FormatChips(model.GeneralClubFeatureInfo?.CoinsForFirstJoin ?? 0));
        createButton.Clicked += () => GoOn(toSearch: false);
        joinButton.Clicked += () => GoOn(toSearch: true);
    }

    private void GoOn(bool toSearch)
    {
        if (dialog.CurrentState == DialogState.FADING_OUT) return;
        dialog.CloseDialog();
        startSequence.InsertDialog(0, ClubDialog.Queued(dialogManager, club => club.SetAsClubMemberWannabe(toSearch)));
    }
}
