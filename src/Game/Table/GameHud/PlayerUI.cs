using Board;
using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The panel of a player at the table: who it is, whose checkers, whether it is their turn, and how much time is left of it.
/// A turn's own time runs first; once it is spent, the ring shows the reserve that must last for the whole game.
/// </summary>
public sealed class PlayerUI : Component
{
    /// <summary>Even the last second can be seen.</summary>
    private const float SmallestFill = 0.01f;

    /// <summary>From here on the reserve is counted, too.</summary>
    private const int LastSeconds = 30;

    /// <summary>Seconds in which the ring falls from full to what is left of the reserve.</summary>
    private const float FallSeconds = 0.18f;

    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly TimeoutMultiClock timeoutMultiClock = null!;
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;
    [Inject] private readonly AvatarPictureRenderManager avatarPictures = null!;
    [Inject] private readonly FlagLoader flagLoader = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    private ControllerBase? assignedController;
    private int displayedSoftTime = -1, displayedReserve = -1;
    private float hardTimeout, fakeAdditionalHardTimeoutSecs;

    public required PlayerCard Card { get; init; }

    /// <summary>A checker of the player's.</summary>
    public required CheckerGraphic Checker { get; init; }

    /// <summary>Whole seconds of the turn's own time.</summary>
    public required Label SoftTimeoutText { get; init; }

    /// <summary>Whole seconds of the reserve, when it runs and little of it is left. Switched off at first.</summary>
    public required Label ReserveText { get; init; }

    public int AssignedControllerId => assignedController?.ControllerId ?? -1;

    public void AssignPlayer(ControllerBase controller, UserRep user)
    {
        assignedController = controller;
        Card.PlayerName = user.GetLocalizationFixedName();
        Card.Level = user.Level;
        Card.Flag = flagLoader.GetFlag(user.CountryCode) ?? "";
        Card.IsFramed = user.AvatarFrameId != CollectableManager.DEFAULT_COLLECTABLE_ID;
        if (Card.IsFramed) Card.Picture.SceneObject.AddComponent(new SetFrameWhenChangingAvatar());
        avatarPictures.SetAvatarImage(Card.Picture, user);
        var checkers = gameSceneSetup.Checker;
        Checker.Skin = controller.CheckerColor == CheckerColor.White ? checkers.WhiteMaterial : checkers.BlackMaterial;
        SoftTimeoutText.SceneObject.Active = false;
        // Those who play on the device have no profile.
        if (gameController is NetworkGameControllerBase)
            SceneObject.AddComponent(new Button { TakesFocus = false }).Clicked += () => OpenProfile(user);
    }

    protected override void OnEnabled()
    {
        gameController.OnControllerTurnAfter += ShowTurn;
        gameController.OnControllerWon += ShowNoTurn;
        timeoutMultiClock.OnTimerStart += OnTimerStart;
        timeoutMultiClock.OnTimerUpdate += OnTimerUpdate;
        timeoutMultiClock.OnTimerUpdate_CalledAfterTimeoutedTimersStopped += OnTimerShown;
        timeoutMultiClock.OnTimerStop += OnTimerStop;
        timeoutMultiClock.OnTimeout += OnTimeout;
    }

    protected override void OnDisabled()
    {
        gameController.OnControllerTurnAfter -= ShowTurn;
        gameController.OnControllerWon -= ShowNoTurn;
        timeoutMultiClock.OnTimerStart -= OnTimerStart;
        timeoutMultiClock.OnTimerUpdate -= OnTimerUpdate;
        timeoutMultiClock.OnTimerUpdate_CalledAfterTimeoutedTimersStopped -= OnTimerShown;
        timeoutMultiClock.OnTimerStop -= OnTimerStop;
        timeoutMultiClock.OnTimeout -= OnTimeout;
    }

    private void OpenProfile(UserRep user)
    {
        bool isOther = user.UserId != userRepStorage.UserRepData?.UserId;
        PlayerProfileUI.Open(dialogManager).SetUserProfile(
            user.UserId, canReport: isOther, canAdd: isOther && gameController is NetworkGameController, canBlock: isOther,
            diceIdToForceAddIntoCollection: assignedController!.GetDiceId());
    }

    private void ShowTurn(int controllerId, bool isStartTurn) => Card.HasTurn = controllerId == AssignedControllerId;

    private void ShowNoTurn(int winner, WinType winType) => Card.HasTurn = false;

    private void OnTimerStart(int id, float soft, float hard)
    {
        if (id != AssignedControllerId) return;
        ShowSoftTime(soft);
        Card.TimeLeft = 1;
    }

    private void OnTimerUpdate(int id, float soft, float hard)
    {
        if (id == AssignedControllerId) ShowSoftTime(soft);
    }

    private void OnTimerShown(int id, float soft, float hard)
    {
        // A clock that has just stopped is told of once more.
        if (id != AssignedControllerId || Card.TimeLeft is null) return;
        hardTimeout = hard;
        Card.IsTimeShort = soft <= 0 && timeoutMultiClock.SoftLimit > 0;
        Card.TimeLeft = soft > 0
            ? Share(soft, timeoutMultiClock.SoftLimit)
            : Share(hard + fakeAdditionalHardTimeoutSecs, timeoutMultiClock.HardLimit);
        ShowReserve(Card.IsTimeShort ? (int)MathF.Ceiling(hard) : int.MaxValue);
    }

    private void OnTimerStop(int id, float soft, float hard)
    {
        if (id != AssignedControllerId) return;
        SoftTimeoutText.SceneObject.Active = false;
        ShowReserve(int.MaxValue);
        Card.TimeLeft = null;
    }

    private void OnTimeout(int id, bool hard)
    {
        if (hard || id != AssignedControllerId) return;
        Tweens.Kill(this);
        Tweens.Value(timeoutMultiClock.HardLimit - hardTimeout, 0, FallSeconds, left => fakeAdditionalHardTimeoutSecs = left).For(this);
    }

    private void ShowSoftTime(float seconds)
    {
        int whole = (int)MathF.Ceiling(seconds);
        SoftTimeoutText.SceneObject.Active = whole > 0;
        if (whole == displayedSoftTime) return;
        displayedSoftTime = whole;
        SoftTimeoutText.Text = whole.ToString();
    }

    private void ShowReserve(int seconds)
    {
        if (seconds == displayedReserve) return;
        displayedReserve = seconds;
        ReserveText.SceneObject.Active = seconds <= LastSeconds;
        ReserveText.Text = seconds.ToString();
    }

    private static float Share(float left, float limit) =>
        left <= 0 ? 0 : SmallestFill + ((1 - SmallestFill) * MathF.Min(left / limit, 1));
}
