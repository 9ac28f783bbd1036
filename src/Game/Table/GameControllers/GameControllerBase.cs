using Engine;
using Externals;

namespace Game;

/// <summary>Hands the turn from seat to seat.</summary>
public abstract class GameControllerBase : ZuvoBehaviour
{
    private readonly List<int> scheduledControllerIds = [];
    [Inject] private readonly ControllerBase[] controllers = null!;
    private int currentTurnControllerId;

    public IReadOnlyList<ControllerBase> Controllers => controllers;
    public int ControllerCount => controllers.Length;

    /// <summary>Both seats are played by the same kind of player.</summary>
    public bool AreAlike => controllers[0].GetType() == controllers[1].GetType();

    public ControllerBase GetController(int controllerId) => controllers[GetControllerIndex(controllerId)];

    public int GetControllerIndex(int controllerId) => Found(Array.FindIndex(controllers, controller => controller.ControllerId == controllerId));

    public ControllerBase GetControllerByIndex(int index) => controllers[index];

    public int GetControllerId(ControllerBase controller) => controllers[Found(Array.IndexOf(controllers, controller))].ControllerId;

    public int GetCurrentControllerId() => currentTurnControllerId;

    public ControllerBase GetCurrentController() => GetController(currentTurnControllerId);

    /// <summary>Out of turn: this one plays next, after those scheduled before.</summary>
    public void ScheduleNextController(int controllerId) => scheduledControllerIds.Add(controllerId);

    public int GetNextControllerId(int controllerId) =>
        scheduledControllerIds is [var next, ..] ? next : controllers[(GetControllerIndex(controllerId) + 1) % controllers.Length].ControllerId;

    /// <summary>A turn that is still being shown then has no next.</summary>
    protected abstract bool IsOver { get; }

    protected abstract void OnGameWon(int controllerId);
    protected abstract void OnTurnDone(int controllerId);
    protected abstract void OnTurnBefore(int controllerId, bool isStartTurn);
    protected abstract void OnTurnAfter(int controllerId, bool isStartTurn);

    protected void PreStartGame(int startControllerId)
    {
        foreach (var controller in controllers) AttachControllerDelegates(controller);
        currentTurnControllerId = startControllerId;
    }

    protected void ExecuteTurn(bool isStartTurn, int[]? initialRoll)
    {
        if (scheduledControllerIds is [var next, ..] && next == currentTurnControllerId) scheduledControllerIds.RemoveAt(0);
        int id = currentTurnControllerId;
        OnTurnBefore(id, isStartTurn);
        var controller = GetController(id);
        if (initialRoll != null) controller.SetPreRolledDice(initialRoll);
        controller.StartThink();
        OnTurnAfter(id, isStartTurn);
    }

    private void AttachControllerDelegates(ControllerBase controller)
    {
        int id = controller.ControllerId;
        controller.TriggerWin = () => OnGameWon(id);
        controller.TriggerTurnDone = () =>
        {
            if (IsOver) return;
            OnTurnDone(id);
            currentTurnControllerId = GetNextControllerId(id);
            ExecuteTurn(isStartTurn: false, initialRoll: null);
        };
    }

    private static int Found(int index) => index >= 0 ? index : throw new ArgumentException("Controller couldn't be found.");
}
