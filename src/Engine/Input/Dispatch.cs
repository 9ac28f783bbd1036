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
        // The calls may add and remove components: look at the list afresh each time.
        for (int i = 0; i < target.ComponentSpan.Length; i++)
        {
            var component = target.ComponentSpan[i];
            if (component is not T handler || !(component.IsActive || evenAsleep)) continue;
            try
            {
                call(handler, argument);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
            if (target.IsDestroyed) return;
            if (component.IsDestroyed) i--;
        }
    }

    /// <summary>The object itself or the nearest one above it with a component that takes the event.</summary>
    public static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (var at = from.OrNull(); at is not null; at = at.Parent)
        {
            foreach (var component in at.ComponentSpan)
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
            for (int i = 0; i < at.ComponentSpan.Length; i++)
            {
                var component = at.ComponentSpan[i];
                if (component is T handler && component.IsActive && Ask(handler, argument, call)) return true;
            }
        }
        return false;
    }

    /// <summary>A handler that fails counts as having taken the event.</summary>
    public static bool Ask<T, TArgument>(T handler, TArgument argument, Func<T, TArgument, bool> call)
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
