using Engine;

namespace Externals;

/// <summary>
/// Finds out, once in a run, whether the device is inside the developers' office: an address that echoes the caller's
/// public one is asked, and its answer compared with the office's. Without these two settings there is no office.
/// </summary>
public sealed class OfficeIPChecker : IInitializable
{
    private const int ALLOWED_ATTEMPTS = 3;

    private readonly List<Action<bool>> scheduledAfterIPCheckExecs = [];
    private CheckingState state;

    public enum CheckingState { NotChecked = 0, CheckedIsInsideOffice = 1, CheckedIsOutsideOffice = 2 }

    /// <summary>Answers with the caller's public IPv4 address as text.</summary>
    public static string IP_CHECK_URL { get; set; } = "";

    public static string OFFICE_IP_ADDRESS { get; set; } = "";

    public CheckingState State => state;

    public bool IsInsideOffice => state == CheckingState.CheckedIsInsideOffice;

    public bool IsOutsideOffice => state == CheckingState.CheckedIsOutsideOffice;

    public void Initialize()
    {
        if (IP_CHECK_URL.Length > 0 && OFFICE_IP_ADDRESS.Length > 0) StartIpCheck(ALLOWED_ATTEMPTS);
        else SetState(isOfficeIP: false);
    }

    /// <summary>
    /// Tells an action whether the device is inside the office: now, or when that is known. After failed checks it
    /// never is.
    /// </summary>
    public void RunAfterChecked(Action<bool> action)
    {
        if (state == CheckingState.NotChecked) scheduledAfterIPCheckExecs.Add(action);
        else Tell(action);
    }

    private void StartIpCheck(int remainingAllowedRetries)
    {
        if (remainingAllowedRetries <= 0)
        {
            LogUtil.LogError($"Failed to check IP for uri {IP_CHECK_URL} after {ALLOWED_ATTEMPTS} attempts. Will not check anymore.");
            return;
        }
        var limit = TimeSpan.FromSeconds(2);
        var request = new HttpRequest(IP_CHECK_URL) { ConnectTimeout = limit, Timeout = limit, KeepAlive = false, MaxBytes = 1000 };
        request.Send((response, failure) =>
        {
            if (response == null) LogUtil.LogWarning($"The office check got no response: {failure?.Message}");
            if (response is not { IsSuccess: true })
            {
                StartIpCheck(remainingAllowedRetries - 1);
                return;
            }
            LogUtil.Log($"IP check response ({response.Status}) received: {response.Text}");
            SetState(response.Text.Trim() == OFFICE_IP_ADDRESS);
        });
    }

    private void SetState(bool isOfficeIP)
    {
        if (state != CheckingState.NotChecked)
        {
            EngineLog.Error("SetOutsideOfficeState: this should not happen.");
            return;
        }
        state = isOfficeIP ? CheckingState.CheckedIsInsideOffice : CheckingState.CheckedIsOutsideOffice;
        foreach (var action in scheduledAfterIPCheckExecs) Tell(action);
        scheduledAfterIPCheckExecs.Clear();
    }

    private void Tell(Action<bool> action)
    {
        try
        {
            action(IsInsideOffice);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }
}
