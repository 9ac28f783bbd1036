using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>For a dialog that leads to other computers: a line that stands there when the server can't be reached from any.</summary>
public sealed class ThisComputerNote : Component
{
    [Inject] private readonly ServerAddress server = null!;

    public static ScreenObject Build()
    {
        var row = Notice.Row(Notice.Text(LocText.SERVER_ON_THIS_COMPUTER));
        row.AddComponent(new ThisComputerNote());
        return row;
    }

    protected override void OnStarted() => SceneObject.Active = server.IsOnThisComputer;
}
