/*
 * Writes version and revision on the label beside it, on staging only, and logs the whole build
 * information as JSON when clicked.
 */
using System.Text.Json;
using Engine;
using Externals;

namespace Game;

/// <summary>Beside a label: tells testers which build they have. Players of the real server never see it.</summary>
public sealed class StagingDebugLabel : Component
{
    private const string Unknown = "?";

    public static string TextOf(ZuvoBuildInfoJSON build)
    {
        string path = build.SvnBranchPath;
        // An empty path, one with "?" or one with "trunk" in any case is no branch. Revision 123
        // on "branches/x" ends in "STAGING 123_BRANCH_".
        bool isBranch = path.Length > 0 && !path.Contains(Unknown) && !path.Contains("trunk", StringComparison.OrdinalIgnoreCase);
        return $"v{ApplicationVersion.Name} STAGING {(build.SvnRevisionNo == Unknown ? "" : build.SvnRevisionNo)}{(isBranch ? "_BRANCH_" : "")}";
    }

    protected override void OnStarted()
    {
        if (MainServerConnection.TargetServerKind != ServerKind.STAGING)
        {
            // Removes the label along with this component, as both sit on the same object.
            SceneObject.Destroy();
            return;
        }
        var (build, label) = (ZuvoBuildInfoJSON.Get(), GetComponent<Label>()!);
        (label.Text, label.TakesPointer) = (TextOf(build), true);
        SceneObject.GetOrAddComponent<Button>()!.Clicked += () => LogUtil.Log("{0}", args: [JsonSerializer.Serialize(build)]);
    }
}
