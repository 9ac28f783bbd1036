using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Changes the colours of a finished graphic, point by point, by a small program. One effect may serve several graphics.
/// </summary>
public abstract class Effect
{
    private static readonly ConcurrentDictionary<Type, SKRuntimeEffect> Programs = new();

    private Effect? first;

    /// <summary>A value changed: everything that uses the effect looks different now.</summary>
    public event Action? Changed;

    /// <summary>Another effect, through which the graphic goes before this one.</summary>
    public Effect? First
    {
        get => first;
        set
        {
            if (Exchange(ref first, value, Touch)) Touch();
        }
    }

    internal int Version { get; private set; }

    /// <summary>
    /// The program. <c>picture.eval(p)</c> gives the graphic's colour at a point in its own units, <c>size</c> is the size
    /// of its rectangle; colours are premultiplied.
    /// </summary>
    protected abstract string Program { get; }

    /// <summary>Exchanges the effect of a graphic, which is told of the new one's changes. False when it was the same.</summary>
    internal static bool Exchange(ref Effect? present, Effect? next, Action onChanged)
    {
        if (present == next) return false;
        present?.Changed -= onChanged;
        present = next;
        next?.Changed += onChanged;
        return true;
    }

    /// <summary>A picture as it looks through the effect.</summary>
    public SKShader Shade(SKShader picture, SKSize size)
    {
        var program = Programs.GetOrAdd(GetType(), _ => Compile());
        // Not disposed of as a whole: that would take the shared program with it.
        var values = new SKRuntimeShaderBuilder(program);
        using var uniforms = values.Uniforms;
        using var children = values.Children;
        using var changed = first?.Shade(picture, size);
        values.Children["picture"] = changed ?? picture;
        values.Uniforms["size"] = new[] { size.Width, size.Height };
        Fill(values, size);
        return values.Build();
    }

    /// <summary>Hands the program the values it declares.</summary>
    protected abstract void Fill(SKRuntimeShaderBuilder values, SKSize size);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Touch();
    }

    protected static float[] Premultiplied(SKColor color)
    {
        float alpha = color.Alpha / 255f;
        return [color.Red / 255f * alpha, color.Green / 255f * alpha, color.Blue / 255f * alpha, alpha];
    }

    private void Touch()
    {
        Version++;
        Changed?.Invoke();
    }

    private SKRuntimeEffect Compile()
    {
        var effect = SKRuntimeEffect.CreateShader($"uniform shader picture;\nuniform float2 size;\n{Program}", out string errors);
        return effect ?? throw new InvalidOperationException($"{GetType().Name} does not compile: {errors}");
    }
}
