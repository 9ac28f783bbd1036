namespace Engine;

/// <summary>Smooth chance, always the same for the same place: from it materials grow.</summary>
public static class Noise
{
    /// <summary>One hill or dale for each unit, between 0 and 1.</summary>
    public static float At(float x, float y)
    {
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        float across = Ease(x - left), down = Ease(y - top);
        float upper = Mix(Corner(left, top), Corner(left + 1, top), across);
        float lower = Mix(Corner(left, top + 1), Corner(left + 1, top + 1), across);
        return Mix(upper, lower, down);
    }

    /// <summary>Four layers of noise, each half as large and half as strong as the one before.</summary>
    public static float Cloud(float x, float y)
    {
        float sum = 0, strength = 0.5f;
        for (int i = 0; i < 4; i++)
        {
            sum += strength * At(x, y);
            // Turned by the way, so that the grids never lie over each other.
            (x, y) = ((x * 1.6f) - (y * 1.2f) + 17.3f, (x * 1.2f) + (y * 1.6f) + 9.1f);
            strength *= 0.5f;
        }
        return sum;
    }

    /// <summary>A hill in each unit that rises slowly up to <paramref name="crest"/> and then falls fast.</summary>
    public static float Wave(float at, float crest)
    {
        float part = at - MathF.Floor(at);
        return part < crest ? Step(0, crest, part) : 1 - Step(crest, 1, part);
    }

    /// <summary>0 below <paramref name="from"/>, 1 above <paramref name="to"/>, smooth in between.</summary>
    public static float Step(float from, float to, float value)
    {
        float part = Math.Clamp((value - from) / (to - from), 0, 1);
        return part * part * (3 - (2 * part));
    }

    private static float Ease(float t) => t * t * t * ((t * ((t * 6) - 15)) + 10);

    private static float Mix(float a, float b, float part) => a + ((b - a) * part);

    private static float Corner(int x, int y)
    {
        uint hash = unchecked((uint)((x * 374761393) + (y * 668265263)));
        hash = unchecked((hash ^ (hash >> 13)) * 1274126177);
        return ((hash ^ (hash >> 16)) & 0xFFFF) / 65535f;
    }
}
