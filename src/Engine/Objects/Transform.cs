using System.Numerics;

namespace Engine;

/// <summary>
/// Place, turn and size of an object among its parent's children. The axes are left-handed: x right, y up, z away from
/// the viewer. Euler angles are degrees, turned about z, then x, then y.
/// </summary>
public class Transform : Component
{
    private readonly List<Transform> children = [];
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 toWorld = Matrix4x4.Identity;
    private bool worldIsKnown;

    public Transform? Parent { get; private set; }

    public int ChildCount => children.Count;

    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set => Set(ref localPosition, value);
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set => Set(ref localRotation, value);
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set => Set(ref localScale, value);
    }

    public Vector3 LocalEulerAngles
    {
        get => Angles.ToEuler(localRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Vector3.Transform(value, Parent.FromWorld);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    public Vector3 EulerAngles
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The scale as seen from outside; exact as long as no turned ancestor is scaled unevenly.</summary>
    public Vector3 LossyScale => Parent is null ? localScale : Parent.LossyScale * localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>From this object's own space to the world; row vectors, as System.Numerics has them.</summary>
    public Matrix4x4 ToWorld
    {
        get
        {
            if (worldIsKnown) return toWorld;
            var place = LocalPosition;
            // What turns or scales about another point than its origin moves its origin.
            if (HubPoint is var hub && hub != default) place += hub - Vector3.Transform(hub * localScale, localRotation);
            var local = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation) * Matrix4x4.CreateTranslation(place);
            toWorld = Parent is null ? local : local * Parent.ToWorld;
            worldIsKnown = true;
            return toWorld;
        }
    }

    public Matrix4x4 FromWorld => Matrix4x4.Invert(ToWorld, out var inverse) ? inverse : Matrix4x4.Identity;

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent || SiblingIndex == value) return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.ChildrenChanged();
        }
    }

    public Transform GetChild(int index) => children[index];

    /// <summary>This is the other one, or stands somewhere below it.</summary>
    public bool IsWithin(Transform other)
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at == other) return true;
        }
        return false;
    }

    public Vector3 TransformPoint(Vector3 local) => Vector3.Transform(local, ToWorld);

    public Vector3 InverseTransformPoint(Vector3 world) => Vector3.Transform(world, FromWorld);

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling()
    {
        if (Parent is not null) SiblingIndex = Parent.ChildCount - 1;
    }

    /// <summary>Moves the object and all below it under another parent, or to the top of its scene.</summary>
    /// <param name="parent">The new parent; null for the top of the present scene.</param>
    /// <param name="keepWorldPlace">True keeps it where it is seen now; false keeps its local values.</param>
    public void SetParent(Transform? parent, bool keepWorldPlace = true)
    {
        var me = SceneObject;
        if (me.IsDestroyed) return;
        parent ??= SceneRoot;
        if (parent == Parent) return;
        for (var at = parent; at is not null; at = at.Parent)
        {
            if (at == this) throw new InvalidOperationException($"{me.Name} can't become its own descendant.");
        }
        var (position, rotation, scale) = keepWorldPlace ? (Position, Rotation, LossyScale) : default;
        Parent?.children.Remove(this);
        Parent?.ChildrenChanged();
        Parent = parent;
        parent?.children.Add(this);
        Reparented();
        if (keepWorldPlace)
        {
            var outer = parent?.LossyScale ?? Vector3.One;
            Position = position;
            Rotation = rotation;
            LocalScale = new Vector3(Ratio(scale.X, outer.X), Ratio(scale.Y, outer.Y), Ratio(scale.Z, outer.Z));
        }
        me.EnterWorld(parent?.SceneObject.World);
        parent?.ChildrenChanged();
        me.RefreshActivity();
    }

    /// <summary>Turns the forward axis towards a point.</summary>
    public void LookAt(Vector3 point, Vector3? up = null) => Rotation = Angles.Look(point - Position, up ?? Vector3.UnitY);

    internal void Detach()
    {
        Parent?.children.Remove(this);
        Parent?.ChildrenChanged();
        Parent = null;
    }

    /// <summary>The root of the scene in which this object stands: the one just below the world's own.</summary>
    private Transform? SceneRoot
    {
        get
        {
            if (SceneObject.World is null) return null;
            var top = Parent;
            while (top?.Parent?.Parent is not null) top = top.Parent;
            return top;
        }
    }

    /// <summary>This transform, or one above it, changed: what was computed from it holds no longer.</summary>
    protected internal void Moved()
    {
        if (HasOwner && SceneObject.ActiveInHierarchy) SceneObject.World?.Invalidate();
        Forget();
    }

    protected internal virtual void Reparented() => Moved();

    /// <summary>A child came, went, was switched on or off, or changed its place in the order.</summary>
    protected internal virtual void ChildrenChanged() => SceneObject.World?.Invalidate();

    private protected virtual bool IsInSpace => true;

    /// <summary>The point, in its own space, about which it turns and scales.</summary>
    private protected virtual Vector3 HubPoint => default;

    private protected void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        Moved();
    }

    private void Forget()
    {
        // A child's place in the world is only known while its parent's is.
        if (!worldIsKnown) return;
        worldIsKnown = false;
        if (IsInSpace && HasOwner && SceneObject.ActiveInHierarchy) SceneObject.World?.InvalidateSpace();
        foreach (var child in children) child.Forget();
    }

    private static float Ratio(float scale, float outer) => outer == 0 ? 0 : scale / outer;
}
