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

/// <summary>A list of players, a row for each. However many there are, a frame makes as many new rows as can be seen.</summary>
public abstract class UserList<TRow>(Template<TRow> itemTemplate, UserListParts parts) : ZuvoBehaviour where TRow : UserRepListItem
{
    private const int NewRowsInAFrame = 8;

    [Inject] private readonly Container instantiator = null!;
    private readonly Queue<UserRep> coming = [];

    protected RowPool<TRow> Rows => field ??= new(instantiator, itemTemplate, parts.Rows, Wire);

    protected abstract IEnumerable<UserRep> Users { get; }

    public virtual void RefreshList()
    {
        int standing = Rows.Items.Count;
        Rows.ReturnAll();
        coming.Clear();
        foreach (var user in Users) coming.Enqueue(user);
        AddRows(standing + NewRowsInAFrame);
        parts.Nobody?.Active = Rows.Items.Count == 0;
    }

    protected override void OnUpdated() => AddRows(NewRowsInAFrame);

    /// <summary>Once for each row, whomever it will show.</summary>
    protected abstract void Wire(TRow row);

    private void AddRows(int most)
    {
        for (int i = 0; i < most && coming.TryDequeue(out var user); i++) Rows.Take().SetUserRep(user);
    }
}
