using System.Numerics;
using DataMainServer;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>Saves pictures of the profile and of all that opens from it.</summary>
public sealed class ProfileGalleryTests
{
    [Fact]
    public async Task The_profile_and_its_dialogs_can_be_seen()
    {
        await Menu.MenuArt.Prepare();
        using var stage = new OnlineStage(level: 27, coins: 128_450, prepare: Furnish);
        var dialogs = stage.Get<DialogManager>();
        string[] trophies = [.. stage.Get<TrophyRenderManager>().GetAllTrophies().Take(8)];
        foreach (string trophy in trophies.Append(trophies[2]))
            stage.Server.Do<Ledger>(ledger => ledger.Give(stage.UserId, new Prize { Trophy = trophy }, CoinChangeReason.QUEST_REWARD));
        var others = stage.Server.Get<LocalServer.Accounts>().Residents().Take(8).ToList();
        foreach (var other in others) stage.Get<PlayLogsStorage>().StorePlayLog(stage.Server.Get<LocalServer.Accounts>().RepOf(other));

        Show("profile", stays: true, "PlayerCard");
        Show("profile-trophies", stays: true, LocText.PROFILE_TROPHIES);
        Show("trophy", stays: false, $"trophy_{trophies[2]}");
        Show("name", stays: false, "ChangeName");
        Show("country", stays: false, LocText.CHANGE_COUNTRY_BUTTON);
        Show("dice-statistics", stays: false, LocText.SETTINGS_DICE_ROLL_STATS);
        Show("recent-opponents", stays: true, LocText.RECENTLY_PLAYED_HEADER);
        Show("profile-other", stays: true, others[0].Name);
        Show("report", stays: false, "ReportPlayer");
        Back();
        Back();

        Show("avatar-editor", stays: true, LocText.CUSTOMIZE_AVATAR_BUTTON, "Faces 6", "Glasses 4", "Frames 3");
        Show("photo-choose", stays: true, "Upload");
        stage.ChoosePhoto(PictureComposer.ToPng(PictureComposer.Compose(new Vector2(900, 600), 1, static canvas =>
        {
            canvas.Clear(Theme.Sea);
            Portraits.All[2].Paint(canvas, 450, 300, 330);
        })));
        Show("photo-crop", stays: true);
        Show("photo-stored", stays: true, "Accept");
        stage.Go(LocText.DONE_BUTTON);
        dialogs.CreateDialog<ProfilePicturePreviewDialog>(ProfilePicturePreviewDialog.Path)!.Set(stage.Get<UserRepStorage>().UserRepData!);
        Show("photo-large", stays: false);
        dialogs.CreateDialog<EquipAvatarFrameDialog>(EquipAvatarFrameDialog.Path)!.Set(5);
        Show("equip-frame", stays: false);
        dialogs.CreateDialog(UploadPhotoAvatarPromoDialog.Path);
        Show("photo-promo", stays: false);
        stage.Server.Do<Shelf<PlayRecord>>(records => records.Put(stage.UserId, new PlayRecord { Rolls = { [12] = 1240 } }));
        Show("dice-statistics-locked", stays: false, LocText.SETTINGS_DICE_ROLL_STATS);
        Assert.Empty(stage.Errors);

        void Show(string name, bool stays, params string[] way)
        {
            stage.Go(way);
            stage.Run(1.2);
            stage.Save($"gallery/accounts/{name}");
            if (!stays) Back();
        }

        void Back()
        {
            dialogs.ForemostDialog!.CloseDialog();
            stage.Run(0.4);
        }
    }

    [Fact]
    public void The_tabs_of_avatar_parts_and_a_sliding_picture_can_be_seen()
    {
        using var stage = new OnlineStage();
        var parts = Enum.GetValues<AvatarDialogTabs.Part>();
        var buttons = parts.Select(part => new GlazedButton { Text = $"{part}" }).ToArray();
        var marks = parts.Select(_ => new SignGraphic { Sign = Signs.Down, Ink = SkiaSharp.SKColors.White }).ToArray();
        var pages = parts.Select(part => new ScreenObject($"{part} page")
        {
            Place = (At.Center, 0, 0, 160, 160),
            Components = [new OffsetMaterial { Texture = Things.Lemon.ToPicture(), OffsetX = (int)part / 10f, OffsetY = 0.25f }],
        }).ToArray();
        var tabs = new AvatarDialogTabs
        {
            Tabs = parts.ToDictionary(
                part => part, part => new AvatarDialogTabs.Tab(buttons[(int)part], marks[(int)part], pages[(int)part])),
            EnabledColor = Theme.Sea, DisabledColor = Theme.Well,
        };
        var panel = Notice.Panel("Parts", 1200, Notice.Buttons(buttons), Notice.Room("Pages", 220, pages));
        panel.AddComponent(tabs);
        foreach (var (button, mark) in buttons.Zip(marks))
            button.Hang(new ScreenObject("Mark") { Place = (At.Bottom, 0, -32, 24, 24), Components = [mark] });
        var dialogs = stage.Get<DialogManager>();
        dialogs.CreateDialogFromPrecreated(
            dialogs.PreCreateDialog(new Template<DialogSimple>(() => DialogScreen.Around(new DialogSimple(), panel))));
        stage.Run(0.6);
        stage.Go("FemaleAccessories");
        tabs.SetGender("M");
        Assert.Equal(["FacialHair page"], pages.Where(page => page.Active).Select(page => page.Name));
        stage.Save("gallery/accounts/avatar-parts");
    }

    private static void Furnish(TestServer server, TestPlayer me)
    {
        server.Do<Collectables>(items =>
        {
            foreach (int id in new[] { 3, 8, 15, 22, 40, 61, 79 }) items.GiveCards(me.Id, new ItemCards("Dice", id));
            foreach (int id in Enumerable.Range(1, 9)) items.GiveCards(me.Id, new ItemCards("AvatarFrames", id));
        });
        var luck = new Random(7);
        server.Do<Shelf<PlayRecord>>(records => records.Change(me.Id, record =>
        {
            (record.Wins, record.Losses, record.Gammons, record.Backgammons) = (112, 87, 23, 2);
            record.History = [true, true, false, true, false, false, true];
            for (int roll = 0; roll < 4800; roll++) record.CountRoll(luck.Next(1, 7), luck.Next(1, 7));
        }));
    }
}
