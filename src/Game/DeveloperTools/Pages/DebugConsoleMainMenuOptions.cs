/*
 * Gives the menu's debug actions for bonuses, the wheel, preset games, the tutorial and chat load.
 * Bonus and wheel changes are sent to the server through Ask, and the callback then updates the
 * local representation. The scene's container can be disposed before an answer arrives, so those
 * callbacks test Container.IsDisposed before resolving anything. Preset games take another path:
 * Play turns a preset into a serialized position and gives it to the matchmaking dialog.
 */
using Board;
using DataMainServer.GameEvents;
using DataMainServer.HourlyBonus;
using DataMainServer.SpinTheWheelService;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The console's page in the menu.</summary>
public sealed class DebugConsoleMainMenuOptions : GameOptionPage
{
    [Option("Dialogs")] public void ShowNoMoreAdsOffer() => Open(NoMoreAdsOfferDialog.Path);

    /// <summary>
    /// The setter clamps to 0 through 4, so typing 7 stores 4 and -1 stores 0. The initial 2 is
    /// written straight to the backing field and must be in range by itself.
    /// </summary>
    [Option("HourlyBonus")] public int HourlyBonusStage { get; set => field = Math.Clamp(value, 0, 4); } = 2;

    [Option("HourlyBonus")] public void SetHourlyBonusStage() => RipenHourlyBonus(HourlyBonusStage);

    [Option("HourlyBonus")] public void SetStage0() => RipenHourlyBonus(0);

    [Option("CleanFriendList")] public void ShowCleanFriendList() => Open(CleanFriendListDialog.Path);

    [Option("Hypergammon")] public void ShowHypergammon() => Open(HypergammonDialog.Path);

    [Option("Hypergammon")] public int HyperPointsToGive { get; set; } = 5;

    /// <summary>
    /// Managers are registered per event, so the id passed to Get decides which event receives the
    /// points.
    /// </summary>
    [Option("Hypergammon")]
    public void GiveHyperPoints() => Get<UniversalEventManager>(GameEventId.HYPERGAMMON).SendEarnCollectionItemRequest(points: HyperPointsToGive);

    [Option("SpinTheWheel")]
    public void ShowWheels()
    {
        HidePanel();
        SpinTheWheelContainerDialog.Open(Dialogs!, static wheels => wheels.ShowBasicWheel());
    }

    /// <summary>
    /// Clamped like the hourly stage, and starts at 0 as it has no initializer. Both the premium
    /// wheel and the last claimed wheel use it.
    /// </summary>
    [Option("SpinTheWheel")] public int SpinTheWheelTier { get; set => field = Math.Clamp(value, 0, 4); }

    /// <summary>
    /// The lambda captures this page, so the tier is read when the dialog runs it, not when the
    /// action is pressed.
    /// </summary>
    [Option("SpinTheWheel")]
    public void ShowPremiumWheel() => SpinTheWheelContainerDialog.Open(
        Dialogs!, wheels => wheels.ShowPremiumWheel(SpinTheWheelTier, DebugConsole.ConsoleName, WheelOrigin.DEBUG_CONSOLE, autoStartOffer: true));

    [Option("SpinTheWheel")]
    public void SetLastClaimedWheel() =>
        Ask(Server.SpinTheWheelService.DEBUG_SetLastClaimedWheel(new() { Tier = SpinTheWheelTier }), answer => ShowOffer(answer.UserWheelInfo));

    [Option("SpinTheWheel")]
    public void ResetSpinTheWheel() => Ask(Server.SpinTheWheelService.DEBUG_ResetUserWheel(new()), answer => ShowOffer(answer.UserWheelInfo));

    [Option("Reset")] public void ResetHotBoard() => Get<HotBoardMenu>().DEBUG_ResetLocalData();

    /// <summary>
    /// Does nothing while the room list has not been loaded, since each step of the chain stops at
    /// null.
    /// </summary>
    [Option("Reset")]
    public void ResetNewBadgesOnRooms() =>
        Get<RoomInfosRepresentation>().RoomInfos?.BetRooms?.ForEach(room => Get<NewRoomsStorage>().SetBetRoomAsNew(room.GroupId, room.BetId));

    [Option("PresetGames")] public void BearOffBoth() => Play(PresetGames.BearOffBoth);

    [Option("PresetGames")] public void BearOffOpponent() => Play(PresetGames.BearOffOpponent);

    [Option("PresetGames")] public void BearOffPlayer() => Play(PresetGames.BearOffPlayer);

    [Option("PresetGames")] public void Hypergammon() => Play(PresetGames.Hypergammon);

    [Option("Other~Main")]
    public void StartMainMenuTutorial()
    {
        HidePanel();
        Get<FirstTimeUserExperienceStarter>().StartFirstMenuTutorial();
    }

    /// <summary>
    /// Same arguments as the image variant below except for pictureWeight, so change the load in
    /// both to keep them comparable.
    /// </summary>
    [Option("Other~Tech")] public void SpamClubChat_TextOnly() => Get<DEBUG_ChatSpammer>().Spam(100, 0.025f, 10, 2, pictureWeight: 0);

    [Option("Other~Tech")] public void SpamClubChat_TextAndImg() => Get<DEBUG_ChatSpammer>().Spam(100, 0.025f, 10, 2, pictureWeight: 1);

    [Option("Other~Tech")] public void SpamClubChat_ZeroToTwoHundred() => Get<DEBUG_ChatSpammer>().CountFromZero(200, 0.5f);

    /// <summary>
    /// Shared by both wheel requests. The new info has to be stored before ShowOffer runs, or the
    /// offer could be built from the old state.
    /// </summary>
    private void ShowOffer(UserWheelInfo? wheels)
    {
        if (Container.IsDisposed) return;
        Get<SpinTheWheelRepresentation>().SetUserInfo(wheels);
        Get<SpinTheWheelMiniButtonProvider>().ShowOffer();
    }

    /// <summary>
    /// The answer's content is ignored; the callback builds the matching local state itself.
    /// HidePanel comes before the disposed check, so the panel closes even if the scene has gone.
    /// </summary>
    private void RipenHourlyBonus(int stage) => Ask(Server.DebugService.DEBUG_SetHourlyBonus(new() { BonusTier = stage }), _ =>
    {
        HidePanel();
        if (Container.IsDisposed) return;
        var bonus = Get<BonusInfoRepresentation>();
        // The reward amounts are fixed here and not taken from the server. A new object replaces
        // the old one, so FinalStageId is carried over by hand, or becomes 0 when there was no
        // info.
        bonus.SetHourlyBonusInfo(new HourlyBonusInfo
        {
            CanClaimNow = true, CurrentStage = stage, ClaimRewardCoins = 100, ClaimRewardDiceCharges = 5,
            FinalStageId = bonus.HourlyBonusInfo?.FinalStageId ?? 0,
        });
    });

    private void Play(BoardPreset preset)
    {
        // Uses the first bet room. A missing or empty room list ends the method before any dialog
        // is created.
        if (Get<RoomInfosRepresentation>().RoomInfos?.BetRooms is not [var room, ..]) return;
        // Black goes to Seat0 and white to Seat1, which has to match the presets, where the player
        // has black.
        var position = new DataGameServer.BoardPreset
        {
            Seat0 = Seat(preset.BlackBoardCheckers, preset.BlackBarCheckers, preset.BlackHomeCheckers),
            Seat1 = Seat(preset.WhiteBoardCheckers, preset.WhiteBarCheckers, preset.WhiteHomeCheckers),
        };
        // The target takes the position as text, hence the Base64 form of the Thrift bytes.
        Dialogs!.CreateDialog<MatchMakingDialog>(MatchMakingDialog.Path)!
            .SetTarget(room, dataPresetBase64: Convert.ToBase64String(NetworkUtil.SerializeThrift(position)));
        HidePanel();

        // Each point may occur once per side: ToDictionary throws if two elements name the same
        // point, so stacked checkers belong in one element's Count.
        static DataGameServer.BoardPresetPerSeat Seat(IEnumerable<SetupElement> points, int onBar, int atHome) => new()
        {
            CheckersPerPosition = points.ToDictionary(static point => point.Point, static point => point.Count),
            BarCheckers = onBar,
            HomeCheckers = atHome,
        };
    }
}
