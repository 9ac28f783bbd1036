/*
 * Gathers a six-digit code and joins the game behind it. Keypad, keyboard and clipboard all end in
 * Type, whose sixth digit calls Join. OnAnswer either empties the boxes for another try or swaps
 * the keypad for the accept screen and tells the host the room; Accept then checks the coins and
 * informs the server. The digits are kept only in the boxes, and IsJoining protects them while a
 * request is under way.
 */
using System.Globalization;
using System.Numerics;
using DataMainServer.CustomCodeGameService;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The code is tapped, typed or pasted; its last digit asks the server. Then the player sees whom he would play, and for what.
/// </summary>
public sealed partial class JoinGameWithCode(CodeBasedJoiningDialog host) : Component, ITextEntry, IKeyDown, ISelectable
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly TableEntrance entrance = null!;
    private RoomInfoBet roomInfoBet = new();

    public bool IsJoining { get; private set; }

    private string InputCode { get => inputBoxes.Digits; set => inputBoxes.Digits = value; }

    public void OnTextTyped(string text)
    {
        // Everything but digits is dropped, so a pasted "123 456" works. IsDigit also lets through
        // the digits of other scripts, and GetNumericValue turns them into 0 to 9.
        foreach (char digit in text.Where(char.IsDigit)) Type((int)char.GetNumericValue(digit));
    }

    public void OnTextComposed(string text, (int Start, int Length) marked) { }

    public bool OnKeyDown(KeyPress key)
    {
        // A key counts as handled even if there was nothing to remove.
        if (key.Key == Key.Backspace) RemoveLast();
        else if (key.Key == Key.Delete) Clear();
        else if (key is { Key: Key.V, Shortcut: true }) OnTextTyped(World.Input.Host.ClipboardText ?? "");
        else return false;
        return true;
    }

    public void OnSelected() => World.Input.Host.StartTextInput(SKRect.Empty);

    public void OnDeselected() => World.Input.Host.StopTextInput();

    protected override void OnCreated()
    {
        foreach (var (digit, button) in numberButtons.Index()) button.Clicked += () => Type(digit);
        clearButton.Clicked += Clear;
        removeLastButton.Clicked += RemoveLast;
        // A tap on the keypad gives the selection back to this component, so that typing can go on
        // from the keyboard.
        foreach (var key in (Button[])[.. numberButtons, clearButton, removeLastButton])
            key.Clicked += () => World.Input.Select(SceneObject);
        acceptButton.Clicked += Accept;
    }

    /// <summary>
    /// Each opening starts afresh at the keypad, also after a game that was found but not accepted.
    /// </summary>
    protected override void OnEnabled() =>
        (IsJoining, InputCode, keypadScreen.Active, acceptScreen.Active, acceptButton.Interactable) = (false, "", true, false, true);

    /// <summary>The keys are its own unless the player has put them elsewhere.</summary>
    protected override void OnUpdated()
    {
        if (keypadScreen.Active && World.Input.Selected is null) World.Input.Select(SceneObject);
    }

    protected override void OnDisabled()
    {
        IsJoining = false;
        // Gives up only its own selection, not one that has moved elsewhere.
        if (World.Input.Selected == SceneObject) World.Input.Select(null);
    }

    private void Type(int digit)
    {
        // Digits beyond the sixth are ignored, so a longer paste asks the server once, with its
        // first six.
        if (InputCode.Length >= CodeBoxes.Count) return;
        InputCode += digit.ToString(CultureInfo.InvariantCulture);
        // The code travels as a number: 004217 is sent as 4217, and 000000 is not sent at all.
        if (InputCode.Length == CodeBoxes.Count && int.Parse(InputCode, CultureInfo.InvariantCulture) is > 0 and var code) Join(code);
    }

    private void Clear()
    {
        if (!IsJoining && keypadScreen.Active) InputCode = "";
    }

    private void RemoveLast()
    {
        if (!IsJoining && keypadScreen.Active && InputCode.Length > 0) InputCode = InputCode[..^1];
    }

    private void Join(int code)
    {
        IsJoining = true;
        mainServer.CustomCodeGameService.JoinGame(new() { GameCode = code }).SetTarget(this).OnComplete(OnAnswer).OnFailed(() =>
        {
            LogUtil.LogError("Failed to join the game.");
            SocialToasts.Failed();
            // Must come before Clear, which does nothing while a request is under way.
            IsJoining = false;
            Clear();
        });
    }

    private void OnAnswer(JoinGameRes answer)
    {
        IsJoining = false;
        if (answer.Result != JoinGameResult.SUCCESS)
        {
            Clear();
            // Brings a shake that is still running to its end, so that the next starts from the
            // host's proper place.
            Tweens.Complete(host.Transform);
            host.Transform.ShakePosition(new Vector3(20, 0, 0), 0.3f, jolts: 20);
            if (answer.Result == JoinGameResult.INVALID_CODE) SocialToasts.Show(LocText.NOTIFICATION_INVALIDCODE);
            return;
        }
        var room = roomInfos.FindBetRoomInfo(answer.BetRoomId ?? "");
        // An unknown room gives null; the host is told that too, before it is closed.
        host.SetJoined(room);
        if (room is null)
        {
            SocialToasts.Show(LocText.PRIVATE_GAME_UNKNOWN_ROOM);
            host.OnCloseClick();
            return;
        }
        (roomInfoBet, keypadScreen.Active, acceptScreen.Active) = (room, false, true);
        // The sentence below reads the name from this view, so it has to be filled first.
        creatorView.Show(answer.CreatorUserRep);
        stakeText.Text = GameUtil.FormatChips(room.BetCoins);
        sentence.Text = Translator.T(LocKey.FRIEND_GAME_INVITATION, creatorView.UsernameText!.Text);
        betText.Text = Translator.T(LocKey.PLAYWITHFRIENDS_BET, stakeText.Text);
    }

    private void Accept()
    {
        if (!entrance.CanAfford(roomInfoBet, "JoinGameWithCode_NotEnoughCoinsToAccept")) return;
        // Stays locked after a success; a failure or the next opening frees it.
        acceptButton.Interactable = false;
        mainServer.CustomCodeGameService.AcceptGame(new()).SetTarget(this)
            .OnComplete(static _ => LogUtil.Log("Game accepted"))
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to accept game.");
                SocialToasts.Failed();
                acceptButton.Interactable = true;
            });
    }
}
