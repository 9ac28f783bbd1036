/*
 * Walks through the start screens and shared dialogs and saves a picture of each state under
 * gallery/shell. The address given to GameProgram.Start decides what the game shows: a pending
 * task holds it at the login screen, and a cancelled one leads to the offline state. Pictures go
 * through Save, which lets the stage settle first and fails on logged errors, so taking a picture
 * is also a check. The last test goes further and compares miniatures and single pixels.
 */
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Tests.Stage;

/// <summary>Saves pictures of the screens before the menu, and of the dialogs that every feature uses.</summary>
public sealed class ShellGalleryTests
{
    [Theory]
    [InlineData(1280, 720), InlineData(1024, 768), InlineData(2560, 1080)]
    public async Task The_login_screen_can_be_seen(int width, int height)
    {
        await Materials.Prepare();
        // Stays unfinished until the login picture is taken, because the game would otherwise move
        // on from that screen.
        var address = new TaskCompletionSource<Uri>();
        using var stage = new Stage(world => GameProgram.Start(world, new ServerAddress(address.Task) { Given = "wss://backgammon.example.org" }), width, height);
        Save(stage, $"consent-{width}x{height}");
        stage.Tap(LocText.OK_BUTTON);
        Save(stage, $"login-{width}x{height}");
        // Cancelling stands for an address that can't be had, and brings up the offline state for
        // the next picture.
        address.SetCanceled();
        stage.Settle();
        Save(stage, $"offline-{width}x{height}");
        // 99 is far above the game's own version, so the comparison leads to the update screen
        // without a request to a server.
        stage.Services.Resolve<VersionCheck>().CompareVersions("99");
        Save(stage, $"update-{width}x{height}");
    }

    [Fact]
    public async Task The_common_dialogs_can_be_seen()
    {
        await Materials.Prepare();
        // Task.FromCanceled demands a token that is already cancelled and throws for any other,
        // hence the token built with canceled: true.
        using var stage = new Stage(world => GameProgram.Start(
            world, new ServerAddress(Task.FromCanceled<Uri>(new(canceled: true))) { Given = "wss://backgammon.example.org" }));
        stage.Settle();
        stage.Tap(LocText.OK_BUTTON);
        Show<ConfirmationDialog>("confirmation", ConfirmationDialog.Path, static dialog => dialog.Set(
            LocText.DOUBLE_REQUEST_TITLE, LocText.DOUBLE_REQUEST_TEXT, null, LocText.RESIGN_BUTTON, null, LocText.RESUME_BUTTON,
            leftButtonColor: ConfirmationDialog.ButtonColor.RED, rightButtonColor: ConfirmationDialog.ButtonColor.GREEN));
        Show<ConfirmationDialog>("confirmation-one", ConfirmationDialog.Path, static dialog => dialog.Set(
            LocText.CONNECTION_LOST_TITLE, LocText.CONNECTION_LOST_TEXT, null, LocText.OK_BUTTON));
        // The dialog unpacks its message from Data, so the text has to be serialized as a
        // notification would carry it.
        Show<AdminMessageDialog>("admin-message", AdminMessageDialog.Path, static dialog => dialog.Set(new()
        {
            Type = PersistentNotificationType.AdminMessage,
            Data = NetworkUtil.SerializeThrift(new NotificationAdminMessage
            {
                MessageType = NotificationAdminMessageType.Warning,
                MessageText = "The harbour closes tonight at ten for a quarter of an hour. Games that are under way will wait for you.",
            }),
        }));
        Show<ClaimCoinsDialog>("claim-coins", ClaimCoinsDialog.Path, static dialog => dialog.Set(
            LocText.CLAIM_COINS_CONGRATULATIONS_TITLE, LocText.CLAIM_COINS_ARENA_COMPLETE,
            new() { ClaimableReward = new() { Coins = 25_000, Trophy = "ring_love" } }));
        Show<PromoCodeDialog>("gift-code", PromoCodeDialog.Path);
        Show<CheckerMovementTipDialog>("checker-tip", CheckerMovementTipDialog.Path);
        Show<UpdateGameDialog>("update-offer", UpdateGameDialog.Path);

        // Creates the dialog, fills it if there is something to fill, saves it and closes it
        // again. T is only known to be a class, so closing goes through the manager's
        // ForemostDialog. The dialog just made has to be the foremost one, and the final Settle
        // keeps it out of the next picture.
        void Show<T>(string name, string path, Action<T>? fill = null) where T : class
        {
            var dialogs = stage.Services.Resolve<DialogManager>();
            var dialog = dialogs.CreateDialog<T>(path)!;
            fill?.Invoke(dialog);
            Save(stage, name);
            dialogs.ForemostDialog!.CloseDialog();
            stage.Settle();
        }
    }

    [Fact]
    public async Task Miniatures_come_in_colour_and_in_grey_and_the_usual_board_stands_in_for_an_unknown_one()
    {
        using var stage = new Stage(world => GameProgram.Start(world, ServerAddress.None), 640, 360);
        var loader = stage.Services.Resolve<BoardMiniatureLoader>();
        // There is no BoardOfTomorrow, so the loader answers with the miniature of BoardA in the
        // same grey variant. It also logs the name it missed, which the next line checks.
        Assert.Equal(loader.Get("BoardA", desaturated: true), loader.Get("BoardOfTomorrow", desaturated: true));
        Assert.Contains(stage.Log, line => line.Text.EndsWith("tournament_miniatures_BoardOfTomorrow_desaturated"));

        // The board's pictures have to be ready before the miniatures are drawn and their pixels
        // read.
        await TablePictures.Of(loader.Get("BoardB").Skin).Prepare();
        new ScreenObject("Miniatures") { Components = [new ScreenCanvas { Depth = 100 }], Children = [Board(false), Board(true)] }
            .Transform.SetParent(stage.World.Root.Transform, keepWorldPlace: false);
        Save(stage, "miniatures");
        using var seen = stage.Capture();
        // The boxes are laid out for 1280 by 720 and the stage is half that size. Pixel (100, 180)
        // is therefore (200, 360) in the layout, inside the left box from 40 to 600, and (420,
        // 180) is (840, 360), inside the right box from 680 to 1240.
        var (coloured, grey) = (seen.GetPixel(100, 180), seen.GetPixel(420, 180));
        // Equal red and blue serve as the sign of grey, so the coloured board needs a tinted spot
        // at the sampled place.
        Assert.Equal((false, true), (coloured.Red == coloured.Blue, grey.Red == grey.Blue));

        ScreenObject Board(bool isGrey) => new("Board")
        {
            Box = (isGrey ? 680 : 40, 160, 560, 400), Components = [new TableGraphic { Miniature = loader.Get("BoardB", isGrey) }],
        };
    }

    /// <summary>
    /// Settling first keeps half-finished animations out of the picture. The error check covers
    /// everything logged on this stage so far, not only this screen.
    /// </summary>
    private static void Save(Stage stage, string name)
    {
        stage.Settle();
        stage.Save($"gallery/shell/{name}");
        Assert.Empty(stage.Errors);
    }
}
