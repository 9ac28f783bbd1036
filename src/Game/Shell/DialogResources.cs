using Engine;
using Externals;

namespace Game;

/// <summary>The short way in which a wing lists its dialogs.</summary>
internal static class DialogResources
{
    public static void Dialog(string path, Func<ScreenObject> build) => Resources.Register(path, () => new Template<DialogSimple>(build));
}
