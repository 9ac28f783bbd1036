/*
 * Opens dialogs directly through DialogManager instead of tapping a way to them, and saves their
 * pictures under gallery/accounts. One test only waits until a named part is visible; the other
 * plays the rating dialog through and checks stars, faces, the moving hand and the store panel.
 * That second test depends on a remote config override, which is static and is therefore cleared
 * in a finally.
 */
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>Saves pictures of the small dialogs around the settings.</summary>
public sealed class SettingsGalleryTests
{
    [Theory]
    [InlineData(LanguageSelectDialog.Path, "Languages", "language")]
    [InlineData(TicketAuthGeneratorDialog.Path, "Digits", "transfer-code")]
    [InlineData(RequestIDFADialog.Path, "Tracking", "tracking")]
    public void The_dialog_can_be_seen(string path, string part, string picture)
    {
        using var stage = new OnlineStage(level: 12);
        stage.Get<DialogManager>().CreateDialog(path);
        stage.RunUntil(() => stage.See(part) is not null, part);
        stage.Settle();
        stage.Save($"gallery/accounts/{picture}");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Sliding_and_the_faces_choose_stars_and_five_lead_to_the_store_panel_in_use(int version)
    {
        using var stage = new OnlineStage(level: 12);
        // Set before the dialog is created, so that the version is in place whenever the dialog
        // reads it.
        FirebaseRemoteConfigOverrideStorage.SetOverride(FirebaseRemoteKeys.RateUsOnStoreDialogVersion, $"{version}");
        try
        {
            stage.Get<DialogManager>().CreateDialog(RateUsDialog.Path);
            stage.Settle();
            var dialog = stage.See("RateUs")!;
            var hand = dialog.GetComponentsInChildren<TutorialHandController>().Single();
            Assert.False(hand.IsPlaying);

            stage.Drag("Star1", "Star3");
            // Choice gives the number of shown stars, then whether the sad and the happy face are
            // moved. Sliding to Star3 moves neither; the sad face means 1 star, the happy one 5,
            // and each puts the other back.
            Assert.Equal((3, false, false), Choice());
            Assert.True(hand.IsPlaying);
            stage.Tap("SadFace");
            Assert.Equal((1, true, false), Choice());
            stage.Save("gallery/accounts/rating-sad");
            stage.Tap("HappyFace");
            Assert.Equal((5, false, true), Choice());
            stage.Save("gallery/accounts/rating-happy");

            stage.Tap(LocText.SUBMIT_BUTTON);
            Assert.False(hand.IsPlaying);
            Assert.NotNull(stage.See($"OnStoreV{version}"));
            // 3 - version is the other panel: 2 for 1, and 1 for 2.
            Assert.Null(stage.See($"OnStoreV{3 - version}"));
            stage.Save($"gallery/accounts/rating-store-{version}");
            stage.Tap(LocText.RATE_US_SKIP_BUTTON_TEXT);
            Assert.Null(stage.See("RateUs"));
            Assert.False(stage.Get<LocalStatsService>().Stats.RateUsAppRated);

            (int Stars, bool Sad, bool Happy) Choice() =>
                (dialog.GetComponentsInChildren<RateUsStar>().Count(static star => star.IsShown), IsMoved("SadFace"), IsMoved("HappyFace"));

            bool IsMoved(string face) => stage.See(face)!.GetComponent<RateUsFace>()!.IsMoved;
        }
        finally
        {
            FirebaseRemoteConfigOverrideStorage.ClearAllOverrides();
        }
    }
}
