using System.Numerics;
using DataMainServer;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using SkiaSharp;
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
        stage.Tap(LocText.DONE_BUTTON);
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
            stage.Tap(way);
            stage.Settle();
            stage.Save($"gallery/accounts/{name}");
            if (!stays) Back();
        }

        void Back()
        {
            dialogs.ForemostDialog!.CloseDialog();
            stage.Settle();
        }
    }

    /// <summary>Any mix of a portrait's parts works: here each can be seen changing while the others stay.</summary>
    [Fact]
    public void The_parts_of_a_portrait_can_be_tried_on()
    {
        using var stage = new OnlineStage();
        var (woman, man) = (Portraits.All[5] with { Extras = PortraitExtras.None }, Portraits.All[6]);
        PortraitExtras[] spectacles =
        [
            PortraitExtras.Glasses, PortraitExtras.Shades, PortraitExtras.HornRims, PortraitExtras.CatEyes, PortraitExtras.Pilots,
            PortraitExtras.HalfMoons, PortraitExtras.SeaRounds, PortraitExtras.Hexagons, PortraitExtras.Hearts, PortraitExtras.Goggles,
        ];
        PortraitHair[] hats = [PortraitHair.Cap, PortraitHair.Straw, PortraitHair.Scarf];
        Dictionary<AvatarDialogTabs.Part, (string Name, Portrait[] Women, Portrait[] Men)> parts = new()
        {
            [AvatarDialogTabs.Part.Head] = ("Skin", WithSkins(woman), WithSkins(man)),
            [AvatarDialogTabs.Part.Hair] = ("Hair", WithHair(woman, Enum.GetValues<PortraitHair>().Except(hats)), WithHair(man, Enum.GetValues<PortraitHair>().Except(hats))),
            [AvatarDialogTabs.Part.Face] = ("Shirt", WithShirts(woman), WithShirts(man)),
            [AvatarDialogTabs.Part.Glasses] = ("Glasses", With(woman, spectacles), With(man, spectacles)),
            [AvatarDialogTabs.Part.FacialHair] = ("Beard", [], With(man, [PortraitExtras.None, PortraitExtras.Moustache, PortraitExtras.Beard])),
            [AvatarDialogTabs.Part.FemaleAccessories] = ("Earrings", With(woman, [PortraitExtras.None, PortraitExtras.Earrings]), []),
            [AvatarDialogTabs.Part.Hats] = ("Hat", WithHair(woman, hats), WithHair(man, hats)),
        };
        var buttons = parts.ToDictionary(static part => part.Key, static part => new GlazedButton { Text = part.Value.Name });
        var wall = new OffsetMaterial { Texture = Awning() };
        List<(Button Button, Graphic Mark)> marks = [];
        var tabs = new AvatarDialogTabs
        {
            Tabs = parts.ToDictionary(static part => part.Key, part =>
            {
                var mark = new SignGraphic { Sign = Signs.Down, Ink = SKColors.White };
                marks.Add((buttons[part.Key], mark));
                return new AvatarDialogTabs.Tab(buttons[part.Key], mark, Row(part.Value.Women, 96), Row(part.Value.Men, -96));
            }),
            EnabledColor = Theme.Sea, DisabledColor = Theme.Well,
        };
        var panels = tabs.Tabs.Values.SelectMany(static tab => tab.Panels).Cast<ScreenObject>();
        var panel = Notice.Panel(
            "Parts", 1120, Notice.Room("Room", 400, [new ScreenObject("Wall") { Fill = new(0), Components = [wall] }, .. panels]),
            Notice.Buttons([.. buttons.Values]));
        panel.AddComponent(tabs);
        foreach (var (button, mark) in marks) button.Hang(new ScreenObject("Mark") { Place = (At.Top, 0, 26, 24, 24), Components = [mark] });
        var dialogs = stage.Get<DialogManager>();
        dialogs.CreateDialogFromPrecreated(
            dialogs.PreCreateDialog(new Template<DialogSimple>(() => DialogScreen.Around(new DialogSimple(), panel))));
        stage.Settle();
        foreach (var (part, (name, _, _)) in parts)
        {
            stage.Tap(name);
            // The awning moves on with each tab.
            wall.OffsetX += 0.03f;
            stage.Save($"gallery/accounts/avatar-{part}".ToLowerInvariant());
        }
        stage.Tap("Earrings");
        tabs.SetGender("M");
        Assert.Equal((AvatarDialogTabs.Part.FacialHair, false), (tabs.Shown, buttons[AvatarDialogTabs.Part.FemaleAccessories].SceneObject.Active));
        Assert.Empty(stage.Errors);

        static Portrait[] WithSkins(Portrait of) =>
            [.. Portraits.All.Select(static one => one.Skin).Distinct().Take(10).Select(skin => of with { Skin = skin })];
        static Portrait[] WithShirts(Portrait of) =>
            [.. Portraits.All.Select(static one => one.Shirt).Distinct().Take(10).Select(shirt => of with { Shirt = shirt })];
        static Portrait[] WithHair(Portrait of, IEnumerable<PortraitHair> styles) =>
            [.. styles.Select(hair => of with { Hair = hair, Hat = Theme.Bloom })];
        static Portrait[] With(Portrait of, PortraitExtras[] extras) => [.. extras.Select(extra => of with { Extras = extra })];
        static ScreenObject Row(Portrait[] portraits, float y) => new("Row")
        {
            Active = false, Place = (At.Center, 0, y, 1040, 96), Components = [new RowLayout { Spacing = 8, Alignment = At.Center }],
            Children =
            [
                .. portraits.Select(static portrait => new ScreenObject("Portrait")
                {
                    Components = [new PlayerPicture { Portrait = portrait, Ring = SKColors.White }, new LayoutElement { PreferredWidth = 94, PreferredHeight = 94 }],
                }),
            ],
        };
        static Picture Awning() => PictureComposer.Compose(new Vector2(1040, 400), 1, static canvas =>
        {
            canvas.Clear(Theme.Sea.Tint(0.6f));
            using var stripes = Shape.Build(static path =>
            {
                for (int stripe = 0; stripe < 10; stripe++) path.AddRect(Shape.Box(stripe * 104, 0, 52, 400));
            });
            canvas.Fill(stripes, Theme.Sea.Tint(0.8f));
        });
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
