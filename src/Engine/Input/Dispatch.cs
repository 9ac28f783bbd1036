namespace Engine;

/// <summary>Finds the components that take an event and calls them, each guarded, without allocating.</summary>
internal static class Dispatch
{
    /// <summary>Calls every component of one object that takes the event.</summary>
    /// <param name="evenAsleep">Also those that don't run at present: for news that ends what has begun.</param>
    public static void Send<T, TArgument>(SceneObject? target, TArgument argument, Action<T, TArgument> call, bool evenAsleep = false)
        where T : class
    {
        if (!target.Exists()) return;
        var components = target.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component is not T handler || !(component.IsActive || evenAsleep)) continue;
            try
            {
                call(handler, argument);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
            if (i < components.Count && components[i] != component) i--;
        }
    }

    /// <summary>The object itself or the nearest one above it with a component that takes the event.</summary>
    public static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (var at = from.OrNull(); at is not null; at = at.Parent)
        {
            foreach (var component in at.ComponentList)
            {
                if (component is T && component.IsActive) return at;
            }
        }
        return null;
    }

    /// <summary>Offers the event upwards until a component takes it.</summary>
    public static bool Offer<T, TArgument>(SceneObject? from, TArgument argument, Func<T, TArgument, bool> call) where T : class
    {
        for (var at = from.OrNull(); at is not null; at = at.Parent)
        {
            var components = at.ComponentList;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is T handler && components[i].IsActive && Ask(handler, argument, call)) return true;
            }
        }
        return false;
    }

    private static bool Ask<T, TArgument>(T handler, TArgument argument, Func<T, TArgument, bool> call)
    {
        try
        {
            return call(handler, argument);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
            return true;
        }
    }
}
