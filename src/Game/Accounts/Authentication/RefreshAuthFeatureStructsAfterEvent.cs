using DataMainServer.User;
using Engine;

namespace Game;

/// <summary>Passes on what the server changes of a feature's state between two sign-ins.</summary>
public sealed class RefreshAuthFeatureStructsAfterEvent(MainServerConnection mainServer, Container project) : IInitializable, IDisposable
{
    public void Initialize() => mainServer.UserService.OnAuthStructModified += Refresh;

    public void Dispose() => mainServer.UserService.OnAuthStructModified -= Refresh;

    private void Refresh(AuthStructModifiedEvt change)
    {
        foreach (var holder in project.ResolveAll<ISettableFromAuthRes>()) holder.SetIfIsset(change.AuthFeatureStructs);
    }
}
