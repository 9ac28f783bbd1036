/*
 * Spreads the creation of objects over frames by handing numbered operations to an
 * OperationSmoothouter on the same object. StartInstantiating keeps a record per operation tag;
 * each operation looks it up and creates the object of its index unless that exists already.
 * FinalizeInstantiating runs the same step over the whole range of indices, so it keeps what the
 * frames have made and fills the gaps. The tag ties record and run together, so start, finalize
 * and kill must use the same one.
 */
using System.Runtime.CompilerServices;
using Engine;

namespace Externals;

/// <summary>Creates many copies of a template over several frames.</summary>
public interface IInstantiationSmoothouter
{
    delegate SceneObject InstantiateFunc(Template template, int index);

    /// <param name="target">The creation ends when this is destroyed.</param>
    /// <param name="instantiateFunc">Creates one object; by default the template, with all its parts injected.</param>
    void StartInstantiating(
        int framesN,
        int objectsToInstantiateInTotal,
        Template template,
        EngineObject target,
        string operationTag,
        InstantiateFunc? instantiateFunc = null,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "");

    /// <summary>Creates at once what is still missing, and gives all objects by their index.</summary>
    Dictionary<int, SceneObject> FinalizeInstantiating(string operationTag);

    void KillInstantiating(string operationTag);
}

public sealed class InstantiationSmoothouter : ZuvoBehaviour, IInstantiationSmoothouter
{
    /// <summary>
    /// An entry outlasts a run that ended by itself, so its objects can still be asked for later.
    /// Starting the same tag again replaces it.
    /// </summary>
    private readonly Dictionary<string, InternalDataByType> dataByOperationTag = [];
    private OperationSmoothouter operationSmoothouter = null!;

    [Inject] private readonly Container instantiator = null!;

    public void StartInstantiating(
        int framesN,
        int objectsToInstantiateInTotal,
        Template template,
        EngineObject target,
        string operationTag,
        IInstantiationSmoothouter.InstantiateFunc? instantiateFunc = null,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "")
    {
        instantiateFunc ??= (wanted, _) => instantiator.CreateTree(wanted);
        // The record must be in place before RunOverTime, which runs the first frame's share
        // within the call and needs it there.
        dataByOperationTag[operationTag] = new(
            template, objectsToInstantiateInTotal, new(objectsToInstantiateInTotal), instantiateFunc, target);
        operationSmoothouter.RunOverTime(
            framesN, objectsToInstantiateInTotal, InstantiateIfNeeded, target, operationTag, memberName, lineNumber, sourceFilePath);
    }

    public Dictionary<int, SceneObject> FinalizeInstantiating(string operationTag)
    {
        // Throws KeyNotFoundException for a tag without a record, as after KillInstantiating.
        var data = dataByOperationTag[operationTag];
        if (data.InstantiatedObjByIdx.Count == data.ObjectsToInstantiateInTotal) return data.InstantiatedObjByIdx;
        // With 5 objects over 2 frames the shares are 3 and 2: called after the first, this skips
        // 0 to 2 and creates 3 and 4. Once the target is gone nothing is added, so indices can be
        // missing.
        for (var index = 0; index < data.ObjectsToInstantiateInTotal; index++) InstantiateIfNeeded(index, operationTag);
        KillInstantiating(operationTag);
        return data.InstantiatedObjByIdx;
    }

    /// <summary>
    /// Objects already created stay; only the record and the run go.
    /// </summary>
    public void KillInstantiating(string operationTag)
    {
        dataByOperationTag.Remove(operationTag);
        operationSmoothouter.Stop(operationTag);
    }

    protected override void OnCreated() => operationSmoothouter = SceneObject.GetOrAddComponent<OperationSmoothouter>()!;

    private void InstantiateIfNeeded(int index, string operationTag)
    {
        if (!dataByOperationTag.TryGetValue(operationTag, out var data))
        {
            LogUtil.LogError("Should never occur. ");
            return;
        }
        if (data.Target.Exists() && !data.InstantiatedObjByIdx.ContainsKey(index))
            data.InstantiatedObjByIdx[index] = data.InstantiateFunc(data.Template, index);
    }

    private sealed record InternalDataByType(
        Template Template,
        int ObjectsToInstantiateInTotal,
        Dictionary<int, SceneObject> InstantiatedObjByIdx,
        IInstantiationSmoothouter.InstantiateFunc InstantiateFunc,
        EngineObject Target);
}
