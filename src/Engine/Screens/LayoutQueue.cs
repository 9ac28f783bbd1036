namespace Engine;

/// <summary>
/// Runs what has to be laid out, from the outside in: all widths first, then the heights, which may depend on them.
/// </summary>
internal sealed class LayoutQueue
{
    /// <summary>Sizes that depend on each other in a circle would go on for ever.</summary>
    private const int MostVisits = 20;

    private static readonly Action<Component> ArrangeWidth = static controller => ((LayoutController)controller).Arrange(Axis.X);
    private static readonly Action<Component> ArrangeHeight = static controller => ((LayoutController)controller).Arrange(Axis.Y);

    private readonly PriorityQueue<LayoutController, int> widths = new(), heights = new();
    private readonly World world;
    private bool isRunning;
    private Axis axis;
    private int run;

    public LayoutQueue(World world)
    {
        this.world = world;
        world.OnFrame(FramePhase.Layout, Run);
    }

    /// <summary>Something in this rectangle changed: it is laid out anew, and so is whatever depends on its size.</summary>
    public void Changed(RectTransform rect)
    {
        for (var at = rect; at is not null; at = at.Parent as RectTransform)
        {
            foreach (var component in at.SceneObject.ComponentSpan)
            {
                if (component is not LayoutController controller) continue;
                controller.Forget(heightsOnly: false);
                Add(controller);
            }
            if (at.Parent is not RectTransform { LayoutGroup: { IsArranging: false } }) return;
        }
    }

    /// <summary>This one alone must set its sizes and places anew.</summary>
    public void Add(LayoutController controller)
    {
        if (!controller.IsActive || controller.IsArranging) return;
        int order = (Depth(controller.Transform) * 2) + (controller is LayoutGroup ? 1 : 0);
        // Heights that the layout itself sets have no say in the widths.
        if (!isRunning || axis == Axis.X) Add(widths, controller, Axis.X, order);
        Add(heights, controller, Axis.Y, order);
        if (!isRunning) world.Invalidate();
    }

    public void Run()
    {
        if (isRunning || (widths.Count == 0 && heights.Count == 0)) return;
        isRunning = true;
        run++;
        while (widths.Count > 0 || heights.Count > 0)
        {
            Run(widths, Axis.X);
            Run(heights, Axis.Y);
        }
        isRunning = false;
        world.Invalidate();
    }

    private static void Add(PriorityQueue<LayoutController, int> queue, LayoutController controller, Axis axis, int order)
    {
        if (controller.IsQueued(axis)) return;
        controller.SetQueued(axis, true);
        queue.Enqueue(controller, order);
    }

    private void Run(PriorityQueue<LayoutController, int> queue, Axis current)
    {
        axis = current;
        while (queue.TryDequeue(out var controller, out _))
        {
            controller.SetQueued(current, false);
            if (!controller.IsActive || IsRestless(controller)) continue;
            controller.IsArranging = true;
            Lifecycle.Guard(controller, current == Axis.X ? ArrangeWidth : ArrangeHeight);
            controller.IsArranging = false;
            // A rectangle only tells of changes of a size that somebody knows.
            _ = controller.Rect.Size;
        }
    }

    private bool IsRestless(LayoutController controller)
    {
        if (controller.LastRun != run) (controller.LastRun, controller.Visits) = (run, 0);
        if (++controller.Visits < MostVisits) return false;
        if (controller.Visits == MostVisits)
            EngineLog.Warning($"The layout of {controller.Name} never comes to rest: its size depends on itself.");
        return true;
    }

    private static int Depth(Transform transform)
    {
        int depth = 0;
        for (var at = transform.Parent; at is not null; at = at.Parent) depth++;
        return depth;
    }
}
