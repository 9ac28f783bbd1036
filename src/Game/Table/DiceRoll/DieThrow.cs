using System.Numerics;
using Engine;

namespace Game;

/// <summary>
/// The motion of one die. It is worked out backwards from where it comes to rest: so the face and the place are those that the
/// game wants, and before it lies the die tumbles as it would after a real throw. Reused from throw to throw.
/// </summary>
public sealed class DieThrow
{
    private const float HandHeight = 6, StandingOnEdge = 0.72f, SlideTurn = 0.16f, SlideWay = 0.16f, TipWay = 0.42f, Half = DieLook.Size / 2;

    private readonly List<Leg> legs = [];

    private enum Pace { Even, Falling, Braking }

    /// <summary>A part of the way. The turn is that at its end; before, the die spins about the axis.</summary>
    private readonly record struct Leg(float Start, float Seconds, Vector3 From, Vector3 To, float Height, Quaternion Turn, Vector3 Axis, float Angle, Pace Pace);

    /// <param name="kind">How it is thrown.</param>
    /// <param name="rest">Where it comes to lie.</param>
    /// <param name="heading">The way over the board on which it comes, one unit long.</param>
    /// <param name="late">Seconds after the throw in which the hand lets go of it.</param>
    public void Plan(DieThrowKind kind, DieRest rest, Vector3 heading, float late)
    {
        legs.Clear();
        float time = late + kind.Seconds;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, rest.Turn);
        var place = rest.Place;

        AddBefore(DieThrowKind.SlideSeconds, heading * SlideWay, 0, Vector3.UnitY, SharedRandom.Range(-SlideTurn, SlideTurn), Pace.Braking);
        AddBefore(DieThrowKind.TipSeconds, heading * TipWay, 0, NearestEdge(turn, Rolling(heading)), StandingOnEdge, Pace.Falling);
        for (int i = kind.Flights.Length - 1; i >= 0; i--)
        {
            var (seconds, height, speed) = kind.Flights[i];
            heading = Vector3.Transform(heading, Quaternion.CreateFromAxisAngle(Vector3.UnitY, SharedRandom.Range(-0.16f, 0.16f)));
            var stray = new Vector3(SharedRandom.Range(-0.4f, 0.4f), SharedRandom.Range(-0.5f, 0.5f), SharedRandom.Range(-0.4f, 0.4f));
            float angle = speed * seconds / (Half * 1.5f) * SharedRandom.Range(0.85f, 1.15f);
            AddBefore(seconds, heading * speed * seconds, height, Vector3.Normalize(Rolling(heading) + stray), angle, Pace.Even);
        }
        legs.Reverse();
        legs[0] = legs[0] with { From = legs[0].From with { Y = HandHeight } };

        void AddBefore(float seconds, Vector3 way, float height, Vector3 axis, float angle, Pace pace)
        {
            time -= seconds;
            var end = place;
            var turnedBefore = Quaternion.CreateFromAxisAngle(axis, -angle) * turn;
            place = (place - way) with { Y = HeightOf(turnedBefore) };
            legs.Add(new Leg(time, seconds, place, end, height, turn, axis, angle, pace));
            turn = turnedBefore;
        }
    }

    public (Vector3 Place, Quaternion Turn) At(float seconds)
    {
        int i = legs.Count - 1;
        while (i > 0 && seconds < legs[i].Start) i--;
        var leg = legs[i];
        float share = Math.Clamp((seconds - leg.Start) / leg.Seconds, 0, 1);
        float done = leg.Pace switch
        {
            Pace.Falling => share * (0.45f + (0.55f * share)),
            Pace.Braking => share * (2 - share),
            _ => share,
        };
        var turn = Quaternion.CreateFromAxisAngle(leg.Axis, -leg.Angle * (1 - done)) * leg.Turn;
        var place = Vector3.Lerp(leg.From, leg.To, done);
        // Whatever it does in the air, no corner dips into the board.
        place.Y = Math.Max(place.Y + (4 * leg.Height * share * (1 - share)), HeightOf(turn));
        return (place, turn);
    }

    /// <summary>Both dice would be in the same place at some time.</summary>
    public bool Meets(DieThrow other, float seconds)
    {
        const int looks = 30;
        const float room = 1.25f;
        for (int i = 0; i <= looks; i++)
        {
            float time = seconds * i / looks;
            if (Vector3.DistanceSquared(At(time).Place, other.At(time).Place) < room * room) return true;
        }
        return false;
    }

    /// <summary>The axis about which something turns that rolls this way.</summary>
    private static Vector3 Rolling(Vector3 heading) => Vector3.Cross(Vector3.UnitY, heading);

    /// <summary>A die that lies flat can only have tipped over one of its own edges.</summary>
    private static Vector3 NearestEdge(Quaternion turn, Vector3 axis)
    {
        Vector3 x = Vector3.Transform(Vector3.UnitX, turn), z = Vector3.Transform(Vector3.UnitZ, turn);
        float alongX = Vector3.Dot(x, axis), alongZ = Vector3.Dot(z, axis);
        return MathF.Abs(alongX) > MathF.Abs(alongZ) ? x * MathF.Sign(alongX) : z * MathF.Sign(alongZ);
    }

    /// <summary>Of its middle while it touches the board.</summary>
    private static float HeightOf(Quaternion turn)
    {
        float upright = MathF.Abs(Vector3.Transform(Vector3.UnitX, turn).Y) + MathF.Abs(Vector3.Transform(Vector3.UnitY, turn).Y)
            + MathF.Abs(Vector3.Transform(Vector3.UnitZ, turn).Y);
        return DieLook.RestHeight + ((upright - 1) * (Half - DieLook.Radius));
    }
}
