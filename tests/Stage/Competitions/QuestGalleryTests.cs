/*
 * Leads the quests through their screens and saves a picture of each, with checks that what should
 * be on it is there. The logbook is reached from a stage that QuestJourneyTests has prepared, the
 * pause menu from a running game, and the icons are laid out on a canvas made for the purpose.
 */
using DataMainServer.Quests;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Tests.Stage.Menu;
using Zuvo.Localization;
using static DataMainServer.Quests.QuestType;

namespace Tests.Stage;

public sealed class QuestGalleryTests
{
    [Fact]
    public async Task The_logbook_and_the_way_to_it()
    {
        await MenuArt.Prepare();
        // Each quest is given as its kind, how far it is and how far it has to go. Only the first,
        // 3 of 3, is complete, so it is the one claimed below, while the third is swapped.
        using var stage = QuestJourneyTests.Holding(claims: 9, (WIN_GAMES, 3, 3), (INVITE_FRIEND_TO_INSTALL, 0, 1), (HIT_CHECKERS, 5, 8));
        stage.Settle();
        stage.Save("gallery/competitions/quests-tip");
        QuestJourneyTests.Open(stage);
        Assert.InRange(stage.World.Find<QuestsDialog>()!.SceneObject.GetComponentsInChildren<RecentClaimUserItem>().Count(), 5, 6);
        stage.Save("gallery/competitions/quests");
        stage.Tap("Swap3");
        stage.Tap("Claim1");
        stage.Await<QuestBonusDialog>();
        stage.Save("gallery/competitions/quests-choice");
        stage.Tap(LocText.DAILY_BONUS_DOUBLE_TEXT_4);
        stage.RunUntil(() => stage.See("Refill1") is not null, "empty slot");
        stage.Settle();
        stage.Save("gallery/competitions/quests-claimed");
    }

    /// <summary>
    /// One level on each side of the border. Below it no quests are dealt, and the menu must name
    /// the level needed; from it on that text must be missing.
    /// </summary>
    [Theory]
    [InlineData(11)]
    [InlineData(12)]
    public void The_pause_menu(int level)
    {
        using var stage = new OnlineStage(level, coins: 50_000, prepare: (server, me) =>
        {
            if (level >= MainMenuUI.QuestsLevel) server.DealQuests(me.Id, (BLOCK_OPPONENT, 2, 4), (ROLL_66, 2, 2));
        });
        OnlineGame.Begin(stage, TestGames.AboutToWin()).RunUntilRunning();
        stage.Press(Key.Escape);
        stage.Settle();
        string locked = Translator.T(LocKey.CHALLENGES_REQUIRED_LEVEL_DIALOG_TEXT, 12);
        Assert.Equal(level < MainMenuUI.QuestsLevel, stage.See(locked) is not null);
        stage.Save($"gallery/competitions/quests-pause-{level}");
    }

    [Fact]
    public void Every_kind_has_a_picture_and_words_of_its_own()
    {
        // 99 stands beside the named kinds as one that the enum doesn't name, and its icon must
        // differ from all of theirs.
        var icons = Enum.GetValues<QuestType>().Append((QuestType)99).Select(QuestIcons.GetIcon).ToList();
        Assert.Distinct(icons);
        using var stage = new Stage();
        // Names of kinds such as WIN_GAMES contain an underscore, so one in the text means that a
        // bare name has got through.
        Assert.All(Enum.GetValues<QuestType>(), static kind => Assert.DoesNotContain("_", QuestDescription.Get(new Quest { QuestType = kind })));
        new ScreenObject("Icons")
        {
            // Six niches to a row, 204 apart across and 228 down: the eighth icon, with i at 7,
            // goes to column 1 of row 1, at 244 and 258.
            Components = [new ScreenCanvas()],
            Children =
            [
                .. icons.Select(static (icon, i) => new ScreenObject("Niche")
                {
                    Box = (40 + (i % 6 * 204), 30 + (i / 6 * 228), 176, 204), Components = [new Niche()],
                    Children =
                    [
                        new ScreenObject("Icon") { Place = (At.Center, 0, -8, 134, 134), Components = [new ThingGraphic { Thing = icon }] },
                    ],
                }),
            ],
        }.Transform.SetParent(stage.World.Root.Transform, keepWorldPlace: false);
        stage.Frames(2);
        stage.Save("gallery/competitions/quest-icons");
    }
}
