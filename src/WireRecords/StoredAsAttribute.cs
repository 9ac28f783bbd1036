namespace WireRecords;

/// <summary>
/// The name under which a thing is stored, whatever the code calls it: <c>[StoredAs("Quests.Logbook")]</c>. It never changes, and no
/// other thing ever takes it.
/// </summary>
/// <remarks>
/// Whatever has tables, documents or errands needs one. A property, or a member of an enum, is stored under the name that it has in the
/// code; who renames one keeps its old name here.
/// </remarks>
[AttributeUsage(
    AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Property | AttributeTargets.Field
    | AttributeTargets.Parameter)]
public sealed class StoredAsAttribute(string name) : Attribute
{
    public string Name => name;
}
