using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Leads from the club dialog to the club's chat, and tells how many of the others are here.</summary>
public sealed class ClubChatButton : Component
{
    private readonly GlazedButton button = new() { Text = LocText.OPEN_CHAT, Sign = Signs.Chat, Kind = ButtonKind.Sea };
    private readonly Label onlineText = Writing.Line("", Theme.Strong(15, Theme.LeafDeep), At.Center);
    [Inject] private readonly ClubInfoRepresentation model = null!;

    public ScreenObject Build() => new("ClubChat")
    {
        Active = false, Components = [button, this],
        Children = [new ScreenObject("Online") { Place = (At.Top, 0, 21, 156, 20), Components = [onlineText] }],
    };

    protected override void OnEnabled()
    {
        model.OnOnlineMembersCountChange += ShowOnlineCount;
        ShowOnlineCount();
    }

    protected override void OnDisabled() => model.OnOnlineMembersCountChange -= ShowOnlineCount;

    private void ShowOnlineCount()
    {
        int others = model.OnlineClubMembersNow - 1;
        (onlineText.Text, onlineText.SceneObject.Active) = (Translator.T(LocKey.ONLINE_X, others), others > 0);
    }
}
