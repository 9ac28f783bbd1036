/*
 * Sets its object's Active from the user data once at the start, then after each OnUserDataChanged
 * until it is destroyed.
 */
using Engine;

namespace Game;

/// <summary>Its object is on while the player shows no photo.</summary>
public sealed class EnableIfLocalUserDoesntUsePictureUrl : Component
{
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    protected override void OnStarted()
    {
        userRepStorage.OnUserDataChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => userRepStorage.OnUserDataChanged -= Refresh;

    /// <summary>
    /// Missing user data counts as no photo: null differs from true.
    /// </summary>
    private void Refresh() => SceneObject.Active = userRepStorage.UserRepData?.IsUsingPictureUrl() != true;
}
