namespace Game;

public enum AuthenticationState
{
    /// <summary>This socket is signed in, and every store is filled.</summary>
    AUTHENTICATED = 0,

    /// <summary>At first, without a socket, and after a guest account could not be made.</summary>
    NOT_AUTHENTICATED = 1,

    AUTHENTICATED_FROM_ANOTHER_DEVICE = 2,
    AUTHENTICATION_FAILED = 3,
    INPROGRESS_CREATING_NEW_USER = 4,
    INPROGRESS_AUTHENTICATING = 5,
}
