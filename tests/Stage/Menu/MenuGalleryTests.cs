/*
 * Saves pictures of the menu under gallery/menu: its pages, a beginner's view with two dialogs,
 * other window sizes and languages, and the motions of opening and turning. Each test first awaits
 * MenuArt.Prepare and then opens its stage; still pictures go through Save, which lets the stage
 * settle before it takes them. Nothing here compares the pictures, so a test that uses Save fails
 * when the stage has collected errors, not when the menu looks different.
 */
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage.Menu;

public sealed class MenuGalleryTests
{
    [Fact]
    public async Task Every_page()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 99, coins: 128_450);
        MenuSamples.Fill(stage);
        for (int page = 0; page < stage.Get<RoomPanel>().RoomPages.Count; page++)
        {
            stage.Get<RoomPanel>().SetPage(page, instant: true);
            Save(stage, $"page{page}");
        }
    }

    [Fact]
    public async Task A_beginner_and_the_dialogs_that_he_will_meet()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage();
        stage.Get<RoomPanel>().RoomPages[1].Rooms.First().MarkAsNew();
        Save(stage, "beginner");
        stage.Get<RoomPanel>().SetPage(0, instant: true);
        Save(stage, "beginner-page0");

        var dialogs = stage.Get<DialogManager>();
        var group = dialogs.CreateDialog<RoomGroupUnlockedDialog>(RoomGroupUnlockedDialog.Path)!;
        group.Announce(3);
        Save(stage, "group-unlocked");
        // Closed first, so that the next picture holds the second dialog without this one.
        group.CloseBtn();
        dialogs.CreateDialog<ModeUnlockedDialog>(ModeUnlockedDialog.Path)!
            .SetDialog(LocText.LEADERBOARDS_UNLOCKED_TITLE, LocText.LEADERBOARDS_UNLOCKED_TEXT, BandTile.Podium);
        Save(stage, "mode-unlocked");
    }

    [Theory]
    [InlineData(1024, 768, SupportedLanguages.English)]
    [InlineData(2560, 1080, SupportedLanguages.English)]
    [InlineData(1280, 720, SupportedLanguages.Arabic)]
    [InlineData(640, 716, SupportedLanguages.English)]
    [InlineData(640, 716, SupportedLanguages.German)]
    [InlineData(480, 800, SupportedLanguages.Arabic)]
    [InlineData(480, 800, SupportedLanguages.English)]
    public async Task Other_windows(int width, int height, string language)
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 9, coins: 9_000, width: width, height: height, language: language);
        MenuSamples.Fill(stage);
        // The language belongs in the name: 640x716 and 480x800 each come twice, and the later
        // picture would otherwise replace the earlier.
        Save(stage, $"full-{width}x{height}-{language}");
    }

    [Fact]
    public async Task The_opening_and_a_page_that_turns()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 99, coins: 100);
        MenuSamples.Fill(stage);
        // There is no Settle from here on, because the contact sheets are to catch the menu while
        // it moves.
        stage.Get<InitialMainMenuAnim>().Play();
        ContactSheet.Save(stage, "gallery/menu/opening", seconds: 0.05);
        stage.Touch("NextPage");
        ContactSheet.Save(stage, "gallery/menu/turning", seconds: 0.03);
    }

    private static void Save(OnlineStage stage, string name)
    {
        stage.Settle();
        stage.Save($"gallery/menu/{name}");
        Assert.Empty(stage.Errors);
    }
}
