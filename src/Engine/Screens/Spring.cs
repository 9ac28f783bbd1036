namespace Engine;

/// <summary>A spring that comes to rest as fast as it can without swinging over; exact for any length of frame.</summary>
internal static class Spring
{
    /// <param name="distance">From the place of rest.</param>
    /// <param name="speed">Per second.</param>
    /// <param name="time">About how long it takes to arrive; 0 is at once.</param>
    public static void Step(ref float distance, ref float speed, float time, float seconds)
    {
        if (time <= 0)
        {
            distance = speed = 0;
            return;
        }
        float pull = 2 / time;
        float change = (speed + (pull * distance)) * seconds;
        float decay = MathF.Exp(-pull * seconds);
        speed = (speed - (pull * change)) * decay;
        distance = (distance + change) * decay;
    }
}
