using Engine;

namespace Externals;

/// <summary>The maker's games that share this library. The bits 4 to 32 belong to the others.</summary>
[Flags]
public enum ZuvoProjectName { None = 0, ThisGame = 1 }

/// <summary>Shows a part of a shared screen only in some of the games.</summary>
public sealed class SetActiveForProject : ZuvoBehaviour
{
    [Inject] private ZuvoProjectName? thisProject = null;

    public ZuvoProjectName EnableForTheseProjects { get; set; }

    protected override void OnStarted()
    {
        if (thisProject is { } project) SceneObject.Active = (project & ~EnableForTheseProjects) == 0;
        else LogUtil.LogError("Project is not set! Please bind it.");
    }
}
