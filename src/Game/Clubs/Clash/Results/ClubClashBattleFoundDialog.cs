/*
 * Announces a battle that has been found, with both clubs side by side and the score if there is
 * one. Build wires the dialog: the button opens the clash's page, and a tap outside the panel is
 * passed on to that button. Set then fills in the clubs and flags from the notification, but takes
 * the score from the storage.
 */
using DataMainServer.ClubClashService;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Presents the club's new rival. Its button and a tap beside it both lead to the battle.</summary>
public sealed class ClubClashBattleFoundDialog : Component
{
    public const string Path = "UI/ClubClashNewBattleDialog";

    private readonly ClubBasicRepView yourClub = Club(), opponentClub = Club();
    private readonly RegattaView race = new();
    /// <summary>
    /// The general words stay unless Set finds points already scored.
    /// </summary>
    private readonly Label words = Notice.Text(LocText.CLUB_CLASH_INFO_4);
    [Inject] private readonly ClubClashMediumInfoRepStorage storage = null!;

    public static ScreenObject Build()
    {
        // Closing by a click outside is turned off because that click is given to the start button
        // further down.
        var (dialog, found, start) = (
            new DialogSimple { ClickOutsideToClose = false }, new ClubClashBattleFoundDialog(),
            new GlazedButton { Text = LocText.SEE_CLASH_SCORE_BUTTON, Kind = ButtonKind.Lemon });
        // At 140 to either side and 268 wide, the two cards leave a gap of 12 between them.
        var clubs =
            Notice.Room("Clubs", 112, Side(found.yourClub, -140, ClashThings.Own), Side(found.opponentClub, 140, ClashThings.Rival));
        var panel = Notice.Panel(
            "ClubClashNewBattle", 620, ClashRace.Row(found.race, 210),
            Notice.Row(Notice.Title(LocText.NEW_CLASH_STARTED_TITLE)), clubs, Notice.Row(found.words),
            Notice.Buttons(start), Notice.Close(dialog));
        panel.AddComponent(found);
        clubs.AddComponent(new ReadingOrder());
        start.SceneObject.AddComponent(new OpenClubDialogOnClashPageBtn());
        var screen = DialogScreen.Around(dialog, panel);
        // Relies on the first child of the screen being the area around the panel and having a
        // Button; another order in DialogScreen.Around would break this line.
        screen.Children.First().GetComponent<Button>()!.Clicked += start.Click;
        return screen;
    }

    /// <summary>
    /// With unreadable data both clubs are set to null and the emblems to 0, and the dialog can
    /// still be used.
    /// </summary>
    public void Set(PersistentNotification notification)
    {
        var news = NetworkUtil.TryDeserializeThrift<PnData_ClashBattleFound>(notification.Data ?? []);
        yourClub.Set(news?.YourClubInfo);
        opponentClub.Set(news?.OpponentClubInfo);
        // At 0 to 0 there is no score worth telling, so the words stay; a single point on either
        // side is enough to replace them.
        if (storage.ClubClashStateOfClub_MediumInfo?.CurrentClashBattleState is { } battle && battle.ScoreClub1 + battle.ScoreClub2 > 0)
        {
            // Own points come first in the text, whichever number the club has: if the rival is
            // club 1 and the score 5 to 9, it reads 9 and 5.
            var (own, rival) = battle.ClubId1 == news?.YourClubInfo?.Id
                ? (battle.ScoreClub1, battle.ScoreClub2)
                : (battle.ScoreClub2, battle.ScoreClub1);
            words.Text = Translator.T(LocKey.CLASH_SCORE_SO_FAR, own, rival);
        }
        race.Hoist(news?.YourClubInfo?.EmblemData ?? 0, news?.OpponentClubInfo?.EmblemData ?? 0);
    }

    /// <summary>
    /// Makes emblem, flag and name together, which Side counts on when it places them.
    /// </summary>
    private static ClubBasicRepView Club() =>
        new() { Emblem = new ClubEmblemImage(), Flag = ClubLook.Flag(), NameText = ClubLook.Words("", At.Left, Theme.Round(19)) };

    private static ScreenObject Side(ClubBasicRepView club, float x, SkiaSharp.SKColor tone) => new("Club")
    {
        Place = (At.Center, x, 0, 268, 108), Components = [new Well { Tone = tone }, club],
        Children =
        [
            new ScreenObject("Emblem") { Place = (At.Left, 12, 0, 84, 84), Components = [club.Emblem!] },
            new ScreenObject("Flag") { Box = (104, 12, 34, 30), Components = [club.Flag!] },
            new ScreenObject("Name") { Fill = new(106, 42, 8, 10), Components = [club.NameText!] },
        ],
    };
}
