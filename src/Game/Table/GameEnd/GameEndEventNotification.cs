using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>A note beside the end dialog while an event runs. An event that has one registers it below <see cref="Folder"/>.</summary>
public sealed record GameEndEventNotification(GameEventId GameEventId, DeferredAssetAlwaysProxy<Template> NotificationTemplate)
{
    public const string Folder = "UI/Events/GameEndEventNotifications/Data";

    public bool ShowInTutorialWinDialog { get; init; }

    public bool ShowInSinglePlayerWinDialog { get; init; }

    public bool ShowInNetworkWinDialog { get; init; }

    public bool ShowInNetworkSepectaorWinDialog { get; init; }
}
