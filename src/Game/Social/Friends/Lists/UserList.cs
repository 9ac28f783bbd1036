using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>A row that shows one player.</summary>
public class UserRepListItem : Component
{
    public required UserView UserView { get; init; }

    public UserRep UserRep { get; private set; } = new();

    public string UserId => UserRep.UserId ?? "";

    public void SetUserRep(UserRep userRep)
    {
        UserRep = userRep;
        OnUserRepSet(userRep);
    }

    protected virtual void OnUserRepSet(UserRep userRep) => UserView.Show(userRep);
}

/// <summary>What a list of players needs of its look.</summary>
/// <param name="Rows">Lays them out.</param>
/// <param name="Nobody">Shown while there is none.</param>
public sealed record UserListParts(Transform Rows, SceneObject? Nobody = null);

/// <summary>A list of players, a row for each.</summary>
public abstract class UserList<TRow>(Template<TRow> itemTemplate, UserListParts parts) : ZuvoBehaviour where TRow : UserRepListItem
{
    [Inject] private readonly Container instantiator = null!;

    protected RowPool<TRow> Rows => field ??= new(instantiator, itemTemplate, parts.Rows, Wire);

    protected abstract IEnumerable<UserRep> Users { get; }

    public virtual void RefreshList()
    {
        Rows.ReturnAll();
        foreach (var user in Users) Rows.Take().SetUserRep(user);
        parts.Nobody?.Active = Rows.Items.Count == 0;
    }

    /// <summary>Once for each row, whomever it will show.</summary>
    protected abstract void Wire(TRow row);
}
