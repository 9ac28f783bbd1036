/*
 * Shows one player's profile in a dialog and, when it is the player's own, the ways to change it.
 * Open creates the dialog and SetUserProfile must follow, since it stores what is allowed and
 * starts Load. Load decides whose profile it is, switches the buttons and fetches the data, from
 * the server or from a source of made-up profiles. Both ways end in Show, which hands the answer
 * to the club line, friend buttons, statistics and shelves, or in Fail, which closes the dialog.
 * The flag isMyProfile and the active state of AvatarEditorButton, both set in Load, steer later
 * clicks and updates.
 */
using DataMainServer;
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Anybody's profile: who he is, how he has played, what he has won. The own one leads to all that can be changed.</summary>
public sealed partial class PlayerProfileUI : ZuvoBehaviour
{
    public const string Path = "UI/UserProfileDialog";

    private const float ContentSeconds = 0.35f, HandDelay = 0.75f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    /// <summary>
    /// This field and the next two may be null, and their uses allow for it: with no source of
    /// made-up profiles such a load ends in Fail, and with no prompt the frame tour is not
    /// continued.
    /// </summary>
    [Inject] private readonly GameFakeProfileDataStorage? gameFakeProfile = null;
    [Inject] private readonly MainMenuFakeProfile? menuFakeProfile = null;
    [Inject] private readonly ProfileClickPrompt? profileClickPrompt = null;
    /// <summary>
    /// Set by ShowBasicInfo and read by the report and picture buttons when they are clicked, so
    /// both act on the record last shown.
    /// </summary>
    private UserRep? userRep;
    /// <summary>
    /// The last flag is true from the moment ContinueFrameTour takes over the tour until the avatar
    /// editor opens.
    /// </summary>
    private bool isMyProfile, canReportForAllReasons, tryToShowPartThreeFrameTutorial;

    public required UserView UserView { get; init; }

    public required LevelSeal LevelSeal { get; init; }

    public required Price Coins { get; init; }

    public required ProfileClubLine Club { get; init; }

    public required ProfileStatistics Statistics { get; init; }

    public required ProfileShelves Shelves { get; init; }

    public required GroupAlpha Content { get; init; }

    public required SceneObject LoadingSpinner { get; init; }

    public required TutorialHandController FrameTutorialHand { get; init; }

    public required Button AvatarPreviewButton { get; init; }

    /// <summary>A short way to a photo, on the player's own portrait.</summary>
    public required ScreenObject PhotoInvitation { get; init; }

    public required Button AvatarEditorButton { get; init; }

    public required Button NameChangeButton { get; init; }

    public required Button CountryChangeButton { get; init; }

    public required Button DiceRollStatsButton { get; init; }

    public required Button RecentlyPlayedButton { get; init; }

    public required Button ReportButton { get; init; }

    public ProfileFriendButtons FriendButtons { get; } = new();

    public required Button CloseButton { get; init; }

    /// <summary>
    /// Turns true only when a successful answer has been accepted in Show. A failed load leaves it
    /// false and closes the dialog.
    /// </summary>
    public bool IsProfileLoaded { get; private set; }

    /// <summary>What the place from which the profile was opened allows to be done with the player.</summary>
    public (bool AddFriend, bool Block, bool OpenClub) Allows { get; private set; }

    /// <summary>To be followed at once by <c>SetUserProfile</c>.</summary>
    public static PlayerProfileUI Open(DialogManager dialogs) => dialogs.CreateDialog<PlayerProfileUI>(Path)!;

    /// <param name="userId">Empty or all zeros for the made-up opponent of the running game.</param>
    /// <param name="canReport">For how he plays, too; name and picture can always be reported.</param>
    /// <param name="canAdd">As a friend.</param>
    /// <param name="canBlock">From writing and inviting.</param>
    /// <param name="canEditSelfProfile">Counts only in the own profile.</param>
    /// <param name="canOpenClubDialog">Never during a game.</param>
    /// <param name="diceIdToForceAddIntoCollection">The dice that a made-up opponent is seen to roll.</param>
    public void SetUserProfile(
        string? userId, bool canReport = false, bool canAdd = false, bool canBlock = false, bool canEditSelfProfile = false,
        bool canOpenClubDialog = true, int diceIdToForceAddIntoCollection = 0)
    {
        (canReportForAllReasons, Allows) = (canReport, (canAdd, canBlock, canOpenClubDialog));
        // A bare record with just the id is enough, because Show works with the full record from
        // the answer. The function is called only for a made-up player, and a null from it leads
        // to Fail.
        Load(new UserRep { UserId = userId }, canEditSelfProfile, () => gameFakeProfile?.GetProfileData(diceIdToForceAddIntoCollection));
    }

    /// <summary>The same for a record, which also serves for the made-up players of the menu.</summary>
    public void SetUserProfile(
        UserRep user, bool canReport = false, bool canAdd = false, bool canBlock = false, bool canEditSelfProfile = false,
        bool canOpenClubDialog = true, int diceIdToForceAddIntoCollection = 0)
    {
        (canReportForAllReasons, Allows) = (canReport, (canAdd, canBlock, canOpenClubDialog));
        // The running game's source is asked first. The menu's source is asked only if the first
        // is absent or returns null.
        Load(user, canEditSelfProfile,
            () => gameFakeProfile?.GetProfileData(diceIdToForceAddIntoCollection) ?? menuFakeProfile?.GetProfileData(user));
    }

    /// <summary>
    /// ContinueFrameTour, called last, reads whether the avatar button is active. Load decides
    /// that, so SetUserProfile has to come before this.
    /// </summary>
    protected override void OnStarted()
    {
        AvatarPreviewButton.Clicked += OpenPicture;
        AvatarEditorButton.Clicked += OpenAvatarEditor;
        NameChangeButton.Clicked += () => dialogManager.CreateDialog(NameChangeDialog.Path);
        CountryChangeButton.Clicked += () => dialogManager.CreateDialog(CountryChangeDialog.Path);
        DiceRollStatsButton.Clicked += () => dialogManager.CreateDialog(UserDiceRollStatsDialog.Path);
        RecentlyPlayedButton.Clicked += () => dialogManager.CreateDialog(RecentlyPlayed.Path);
        // The record is read at the click, not when the handler is attached, because it arrives
        // only with the loaded profile.
        ReportButton.Clicked += () =>
            dialogManager.CreateDialog<ReportUserDialog>(ReportUserDialog.Path)!.SetUserToReport(userRep!, canReportForAllReasons);
        CloseButton.Clicked += dialog.CloseDialog;
        userRepStorage.OnUserDataChanged += FollowOwnRecord;
        ContinueFrameTour();
    }

    /// <summary>
    /// Undoes the subscription made in OnStarted. Otherwise the storage would hold on to the
    /// destroyed dialog and call it at the next change.
    /// </summary>
    protected override void OnDestroyed() => userRepStorage.OnUserDataChanged -= FollowOwnRecord;

    private void Load(UserRep who, bool canEditSelfProfile, Func<GetProfileInfoRes?> makeUp)
    {
        // The test for a made-up player comes first because he may have no id: a null id would
        // equal the missing id of an own record that is not there yet.
        isMyProfile = !who.IsFakeProfile() && who.UserId == userRepStorage.UserRepData?.UserId;
        // The caller's permission has no effect on anybody else's profile. From here on, an active
        // AvatarEditorButton also stands for "may edit" in ShowBasicInfo and ContinueFrameTour.
        bool edits = canEditSelfProfile && isMyProfile;
        foreach (var button in new[] { AvatarEditorButton, NameChangeButton, CountryChangeButton, RecentlyPlayedButton })
            button.SceneObject.Active = edits;
        PhotoInvitation.Active = edits;
        ReportButton.SceneObject.Active = !isMyProfile;
        DiceRollStatsButton.SceneObject.Active = isMyProfile && FirebaseRemote.Bool(FirebaseRemoteKeys.ShowDiceRollStats, true);

        // A made-up profile needs no request but still waits a frame, so Show runs after
        // SetUserProfile has returned, as it does with an answer from the server.
        if (who.IsFakeProfile()) RunNextFrame(() => Show(makeUp()));
        else mainServer.UserService.GetProfileInfo(new GetProfileInfoReq { UserId = who.UserId }).SetTarget(this)
            .OnComplete(Show).OnFailed(Fail);
    }

    private void Show(GetProfileInfoRes? profile)
    {
        // One pattern turns away a null profile, which a made-up source can give, any result but
        // success, and a success without a record. Past this point user is not null.
        if (profile is not { Result: GetProfileInfoResult.SUCCESS, UserRep: { } user })
        {
            Fail();
            return;
        }
        IsProfileLoaded = true;
        ShowBasicInfo(user);
        Club.Show(user.BasicClubInfo, Allows.OpenClub);
        FriendButtons.Show(user, profile.FrienshipState, Allows.AddFriend, Allows.Block);
        Statistics.Show(profile);
        // The shelves call back some frames later, when the trophies stand. Only then does the
        // content take input and fade in while the spinner goes off. Collection items may still be
        // arriving behind it.
        Shelves.Show(profile, onDone: () =>
        {
            (Content.Interactable, LoadingSpinner.Active) = (true, false);
            Content.FadeTo(1, ContentSeconds).Ease(Ease.OutSine);
        });
    }

    /// <summary>
    /// Reached from a failed request, an unsuccessful answer and a missing made-up profile alike.
    /// Closing the dialog keeps an unfilled profile from staying on screen.
    /// </summary>
    private void Fail()
    {
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        dialog.CloseDialog();
    }

    /// <summary>
    /// The storage reports changes to the player's own record, so somebody else's open profile
    /// ignores them. Only the basic info is redrawn; club, statistics and shelves stay as they were
    /// loaded.
    /// </summary>
    private void FollowOwnRecord()
    {
        if (isMyProfile) ShowBasicInfo(userRepStorage.UserRepData!);
    }

    private void ShowBasicInfo(UserRep user)
    {
        userRep = user;
        UserView.Show(user);
        (LevelSeal.Level, Coins.Amount) = (user.Level, GameUtil.FormatChips(user.Coins));
        // The own portrait can be clicked only where editing is allowed, because it leads to the
        // editor. Another player's can be clicked only if he uses a picture from a URL. So an own
        // profile opened without edit rights has a dead portrait even with a photo.
        AvatarPreviewButton.Interactable = isMyProfile ? AvatarEditorButton.SceneObject.Active : user.IsUsingPictureUrl();
    }

    private void OpenPicture()
    {
        if (isMyProfile) OpenAvatarEditor();
        else dialogManager.CreateDialog<ProfilePicturePreviewDialog>(ProfilePicturePreviewDialog.Path)!.Set(userRep!);
    }

    private void ContinueFrameTour()
    {
        // Both conditions are checked before the prompt's flag is cleared. If another player's
        // profile is opened in between, the flag stays set and the tour waits for a profile that
        // can be edited.
        if (profileClickPrompt is not { ShouldDisplayPartTwoFrameTutorial: true } || !AvatarEditorButton.SceneObject.Active) return;
        (profileClickPrompt.ShouldDisplayPartTwoFrameTutorial, tryToShowPartThreeFrameTutorial) = (false, true);
        // The flag is tested again after the 0.75 seconds. A player who opens the editor after 0.3
        // seconds has already cleared it, and the hand must not start behind the editor.
        RunAfter(HandDelay, () =>
        {
            if (tryToShowPartThreeFrameTutorial) FrameTutorialHand.PlayClick(AvatarEditorButton.Rect);
        });
    }

    /// <summary>
    /// Both the editor button and the own portrait come through here, so the tour goes on whichever
    /// is clicked.
    /// </summary>
    private void OpenAvatarEditor()
    {
        var editor = dialogManager.CreateDialog<AvatarDialog>(AvatarDialog.Path)!;
        if (!tryToShowPartThreeFrameTutorial) return;
        // Cleared before the tour moves on, so a second opening of the editor from this profile
        // shows no tutorial and a hand still waiting for its delay does not start.
        tryToShowPartThreeFrameTutorial = false;
        FrameTutorialHand.Stop();
        editor.ShowAvatarFrameTutorial();
    }
}
